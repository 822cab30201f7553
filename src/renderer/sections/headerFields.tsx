import type { ReactNode } from 'react';
import { DocTypes } from '../../domain/docTypes';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import { useCurrencyCode, useInvoice, useTheme } from '../drawing';
import { CurrencyAmount } from '../fields/CurrencyAmount';
import { DueDateField, InvoiceDateField, isDueDateHidden } from '../fields/dates';
import { useFigures } from '../fields/figures';
import { LabelledField } from '../fields/LabelledField';
import { useBalanceLabel } from '../fields/payments';
import { useLabels } from '../labels';
import { ListComponent, ListItemComponent } from '../primitives/lists';
import { CellComponent, RowComponent, TableComponent } from '../primitives/tables';
import { ShowOnLarge, ShowOnMedium, ShowOnSmall } from '../primitives/widths';

export const isEstimate = ({ meta }: UniversalInvoice) =>
  meta.docType === DocTypes.DOCTYPE_ESTIMATE;

/** The document's own title, else what its kind is called. */
function useDocumentTitle(): string {
  const invoice = useInvoice();
  const { getLabel, labels } = useLabels();
  return (
    invoice.title || getLabel(isEstimate(invoice) ? labels.estimate.title : labels.invoice.title)
  );
}

export const InvoiceNumberField = () => (
  <LabelledField name="invoice-number" label={useDocumentTitle()}>
    {useInvoice().invoiceNo}
  </LabelledField>
);

export const isPoNumberBlank = ({ poNumber }: UniversalInvoice): boolean =>
  !poNumber || !String(poNumber).trim();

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

export const BalanceOrTotalField = () =>
  isEstimate(useInvoice()) ? <TotalField /> : <BalanceDueField />;

const useFieldColor = () => ({ color: useTheme().colors.invoiceTerms });

const Entry = ({ children }: { children: ReactNode }) => (
  <ListItemComponent>{children}</ListItemComponent>
);

export function TermsList() {
  const invoice = useInvoice();
  return (
    <ListComponent data-selector="invoice-terms" style={useFieldColor()}>
      <Entry>
        <InvoiceNumberField />
      </Entry>
      <Entry>
        <InvoiceDateField />
      </Entry>
      {isDueDateHidden(invoice) ? null : (
        <Entry>
          <DueDateField />
        </Entry>
      )}
      {isPoNumberBlank(invoice) ? null : (
        <Entry>
          <PoNumberField />
        </Entry>
      )}
      <Entry>
        <BalanceOrTotalField />
      </Entry>
    </ListComponent>
  );
}

export function HeaderFieldsTable() {
  const invoice = useInvoice();
  return (
    <TableComponent width="100%">
      <tbody>
        <RowComponent style={useFieldColor()}>
          <CellComponent textAlign="left" verticalAlign="top">
            <ListComponent>
              <Entry>
                <InvoiceNumberField />
              </Entry>
              <Entry>
                <InvoiceDateField />
              </Entry>
              {isPoNumberBlank(invoice) ? null : (
                <Entry>
                  <PoNumberField />
                </Entry>
              )}
            </ListComponent>
          </CellComponent>
          <CellComponent textAlign="right" verticalAlign="top">
            <ListComponent>
              <Entry>
                <BalanceOrTotalField />
              </Entry>
              {isDueDateHidden(invoice) ? null : (
                <Entry>
                  <DueDateField />
                </Entry>
              )}
            </ListComponent>
          </CellComponent>
        </RowComponent>
      </tbody>
    </TableComponent>
  );
}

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
