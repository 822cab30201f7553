/*
 * Shows the key facts at the head of a document: number, dates, purchase order number and amount.
 * A table maps field names to components, and useHeaderFields reduces those names to the ones
 * worth printing for the current invoice. TermsList and HeaderFieldsTable both start from that
 * list and render each name through HeaderField, as one list or as two columns, and HeaderFields
 * picks between them by width.
 */
import { DocTypes } from '../../domain/docTypes';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import type { Dictionary } from '../dictionary';
import { useCurrencyCode, useDictionary, useInvoice, useTheme } from '../drawing';
import { CurrencyAmount } from '../fields/CurrencyAmount';
import { DueDateField, InvoiceDateField, isDueDateHidden } from '../fields/dates';
import { useFigures } from '../fields/figures';
import { LabelledField } from '../fields/LabelledField';
import { useBalanceLabel } from '../fields/payments';
import { getLabel, labels, useLabels } from '../labels';
import { ListComponent, ListItemComponent } from '../primitives/lists';
import { CellComponent, RowComponent, TableComponent } from '../primitives/tables';
import { ShowOnLarge, ShowOnMedium, ShowOnSmall } from '../primitives/widths';

export const isEstimate = ({ meta }: UniversalInvoice) =>
  meta.docType === DocTypes.DOCTYPE_ESTIMATE;

/** The document's own title, else what its kind is called. */
export const getDocumentTitle = (invoice: UniversalInvoice, dictionary: Dictionary): string =>
  invoice.title ||
  getLabel(invoice, dictionary, isEstimate(invoice) ? labels.estimate.title : labels.invoice.title);

const useDocumentTitle = () => getDocumentTitle(useInvoice(), useDictionary());

/**
 * The document's title serves as the label, so the number stands beside the invoice's own title if
 * it has one.
 */
export const InvoiceNumberField = () => (
  <LabelledField name="invoice-number" label={useDocumentTitle()}>
    {useInvoice().invoiceNo}
  </LabelledField>
);

/**
 * String() allows for a number that isn't stored as text. Spaces alone count as blank, and so does
 * a numeric 0, while the text "0" does not.
 */
export const isPoNumberBlank = ({ poNumber }: UniversalInvoice): boolean =>
  !poNumber || !String(poNumber).trim();

/**
 * Checks for itself too, so it can be used outside the filtered list without leaving an empty
 * label.
 */
export function PoNumberField() {
  const invoice = useInvoice();
  const { getLabel, labels } = useLabels();
  if (isPoNumberBlank(invoice)) return null;
  return (
    <LabelledField name="invoice-po-number" label={getLabel(labels.invoice.poNumber)}>
      {invoice.poNumber}
    </LabelledField>
  );
}

export const BalanceDueField = () => (
  <LabelledField name="invoice-balance" label={useBalanceLabel()}>
    <CurrencyAmount prefix={useCurrencyCode()} amount={useFigures().balance} />
  </LabelledField>
);

export function TotalField() {
  const { getLabel, labels } = useLabels();
  return (
    <LabelledField name="invoice-total" label={getLabel(labels.invoice.total)}>
      <CurrencyAmount prefix={useCurrencyCode()} amount={useFigures().total} />
    </LabelledField>
  );
}

/**
 * An estimate shows its total; everything else shows the balance. Each choice is a component, so
 * only the hooks of the one rendered are run.
 */
export const BalanceOrTotalField = () =>
  isEstimate(useInvoice()) ? <TotalField /> : <BalanceDueField />;

export const useFieldColor = () => ({ color: useTheme().colors.invoiceTerms });

/**
 * The order of the keys is the order in which TermsList shows the fields.
 */
const fields = {
  number: InvoiceNumberField,
  date: InvoiceDateField,
  due: DueDateField,
  poNumber: PoNumberField,
  amount: BalanceOrTotalField,
};
export type HeaderFieldName = keyof typeof fields;

/** The names of the fields that say something, in their order. */
export function useHeaderFields(): HeaderFieldName[] {
  const invoice = useInvoice();
  // Number and amount have no entry, so they are never filtered out. A new field that can be empty
  // needs its condition here, or its list item stays.
  const isLeftOut: { [name in HeaderFieldName]?: boolean } = {
    date: !invoice.setting.invoiceDate,
    due: isDueDateHidden(invoice),
    poNumber: isPoNumberBlank(invoice),
  };
  return (Object.keys(fields) as HeaderFieldName[]).filter(name => !isLeftOut[name]);
}

export function HeaderField({ name }: { name: HeaderFieldName }) {
  // Capitalised so that JSX treats it as a component and not as an HTML tag.
  const Field = fields[name];
  return <Field />;
}

const FieldItems = ({ names }: { names: readonly HeaderFieldName[] }) =>
  names.map(name => (
    <ListItemComponent key={name}>
      <HeaderField name={name} />
    </ListItemComponent>
  ));

export const TermsList = () => (
  <ListComponent data-selector="invoice-terms" style={useFieldColor()}>
    <FieldItems names={useHeaderFields()} />
  </ListComponent>
);

/**
 * Sets the order in the right column as well: amount before due, the reverse of the order in
 * fields.
 */
const toTheRight: readonly HeaderFieldName[] = ['amount', 'due'];

/**
 * The left column filters names and the right one filters toTheRight, so each keeps its own order.
 * From number, date, due and amount, the left gets number and date, the right amount and due.
 */
export function HeaderFieldsTable() {
  const names = useHeaderFields();
  return (
    <TableComponent width="100%">
      <tbody>
        <RowComponent style={useFieldColor()}>
          <CellComponent textAlign="left" verticalAlign="top">
            <ListComponent>
              <FieldItems names={names.filter(name => !toTheRight.includes(name))} />
            </ListComponent>
          </CellComponent>
          <CellComponent textAlign="right" verticalAlign="top">
            <ListComponent>
              <FieldItems names={toTheRight.filter(name => names.includes(name))} />
            </ListComponent>
          </CellComponent>
        </RowComponent>
      </tbody>
    </TableComponent>
  );
}

/**
 * Small widths get the two-column table, medium and large ones the single list.
 */
export const HeaderFields = () => (
  <>
    <ShowOnSmall>
      <HeaderFieldsTable />
    </ShowOnSmall>
    <ShowOnMedium>
      <TermsList />
    </ShowOnMedium>
    <ShowOnLarge>
      <TermsList />
    </ShowOnLarge>
  </>
);
