import type { ReactNode } from 'react';
import { Big, ZERO } from '../../domain/decimal';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import type { Dictionary } from '../dictionary';
import { admitDocument } from '../document/admitDocument';
import { DrawingProvider, useCurrencyCode, useDictionary, useStyleSheet } from '../drawing';
import { CurrencyAmount } from '../fields/CurrencyAmount';
import { DateText } from '../fields/DateText';
import { DocumentRoot, PageContent } from '../page/DocumentRoot';
import { Divider, SectionBox } from '../primitives/boxes';
import { Header2, Header3, Header4 } from '../primitives/headings';
import { ListComponent, ListItemComponent } from '../primitives/lists';
import { CellComponent, RowComponent, TableComponent } from '../primitives/tables';
import { LinkComponent, TextComponent } from '../primitives/text';
import { ShowOnLarge } from '../primitives/widths';
import { ClientAndShippingColumns } from '../sections/client';
import { LogoAndCompany } from '../sections/company';
import { Cell, HeaderCell, tableRules, useRow } from '../sections/items/ItemTable';
import { mergeTheme, type PartialTheme } from '../theme/defaultTheme';
import type { ViewType } from '../viewTypes';

export interface StatementOptions {
  invoiceFilter: string;
  /** Days, "yyyy-MM-dd" */
  dateRange: { startDate: string; endDate: string };
  /** Only in a PDF do the documents' numbers lead to their pages. */
  isPdf: boolean;
  /** Where the documents' public pages are. */
  site: string;
}

export interface StatementProps {
  /** The documents of one client, chosen and ordered by the caller */
  invoices: readonly UniversalInvoice[];
  options: StatementOptions;
  dictionary?: Dictionary;
  theme?: PartialTheme;
  viewType?: ViewType;
}

const filterKeys: Record<string, string> = {
  'all-invoices': 'statementAllInvoices',
  'outstanding-invoices': 'statementOutstandingInvoices',
  'paid-invoices': 'statementPaidInvoices',
};

const paidOf = ({ total, balanceDue }: UniversalInvoice) =>
  new Big(total || 0).minus(balanceDue || 0);
const dueOf = ({ balanceDue }: UniversalInvoice) => new Big(balanceDue || 0);
const sumOf = (invoices: readonly UniversalInvoice[], amount: (one: UniversalInvoice) => Big) =>
  invoices.reduce((sum, invoice) => sum.plus(amount(invoice)), ZERO);

/** Two parts side by side, the right one at the page's edge. */
const SideBySide = ({
  top,
  left,
  right,
}: {
  top?: 'xxLarge';
  left: ReactNode;
  right: ReactNode;
}) => (
  <TableComponent width="100%">
    <tbody>
      <RowComponent verticalAlign="top">
        <CellComponent width="70%" paddingRight="xLarge" paddingTop={top}>
          {left}
        </CellComponent>
        <CellComponent width="30%" textAlign="right" paddingTop={top}>
          {right}
        </CellComponent>
      </RowComponent>
    </tbody>
  </TableComponent>
);

type PartProps = Pick<StatementProps, 'options'> & {
  invoices: readonly [UniversalInvoice, ...UniversalInvoice[]];
};

function StatementTitle({ invoices, options }: PartProps) {
  const text = useDictionary();
  const [{ meta }] = invoices;
  const { startDate, endDate } = options.dateRange;
  const filterKey = Object.hasOwn(filterKeys, options.invoiceFilter)
    ? filterKeys[options.invoiceFilter]
    : undefined;
  return (
    <>
      <Divider />
      <SideBySide
        left={
          <ListComponent>
            <ListItemComponent size="xxSmall">
              <Header2>{text.pdfStatementTitle}</Header2>
            </ListItemComponent>
            <ListItemComponent data-selector="invoice-filter">
              {filterKey ? text[filterKey] : null}
            </ListItemComponent>
            <ListItemComponent>
              <TableComponent width="35%" minWidth="180px">
                <tbody>
                  <RowComponent verticalAlign="top">
                    <CellComponent>
                      <Header4>{text.from}</Header4>
                    </CellComponent>
                    <CellComponent>
                      <Header4>{text.pdfDateTo}</Header4>
                    </CellComponent>
                  </RowComponent>
                  <RowComponent verticalAlign="top">
                    <CellComponent>
                      <DateText data-selector="start-date" dateString={startDate} meta={meta} />
                    </CellComponent>
                    <CellComponent>
                      <DateText data-selector="end-date" dateString={endDate} meta={meta} />
                    </CellComponent>
                  </RowComponent>
                </tbody>
              </TableComponent>
            </ListItemComponent>
          </ListComponent>
        }
        right={
          <ListComponent>
            <ListItemComponent size="xxSmall">
              <Header4>{text.pdfTotalPaid}</Header4>
            </ListItemComponent>
            <ListItemComponent>
              <CurrencyAmount amount={sumOf(invoices, paidOf)} prefix={useCurrencyCode()} />
            </ListItemComponent>
          </ListComponent>
        }
      />
    </>
  );
}

function StatementDocumentNumber({
  document: { invoiceNo, objectId },
  options: { isPdf, site },
}: {
  document: UniversalInvoice;
  options: StatementOptions;
}) {
  return (
    <TextComponent pre bold>
      <LinkComponent href={`${site}/v/${encodeURIComponent(objectId ?? '')}`} disabled={!isPdf}>
        {invoiceNo}
      </LinkComponent>
    </TextComponent>
  );
}

function StatementInvoiceTable({ invoices, options }: PartProps) {
  const text = useDictionary();
  const sheet = useStyleSheet();
  const rowClass = sheet.classFor(useRow());
  const headings = ['pdfInvoiceNo', 'pdfInvoiceDate', 'pdfTotalTotal', 'pdfTotalPaid', 'pdfDue'];
  return (
    <table className={sheet.classFor(tableRules)}>
      <thead>
        <tr>
          {headings.map(key => (
            <HeaderCell key={key}>{text[key] ?? ''}</HeaderCell>
          ))}
        </tr>
      </thead>
      <tbody>
        {invoices.map((document, index) => (
          <tr className={rowClass} key={document.objectId || index}>
            <Cell>
              <StatementDocumentNumber document={document} options={options} />
            </Cell>
            <Cell>
              <DateText dateString={document.invoiceDate} meta={document.meta} />
            </Cell>
            <Cell>
              <CurrencyAmount amount={document.total || 0} />
            </Cell>
            <Cell>
              <CurrencyAmount amount={paidOf(document)} />
            </Cell>
            <Cell>
              <CurrencyAmount amount={dueOf(document)} />
            </Cell>
          </tr>
        ))}
      </tbody>
    </table>
  );
}

const StatementBalance = ({ invoices }: PartProps) => (
  <TableComponent width="50%" margin="20px 0 auto auto">
    <tbody>
      <RowComponent verticalAlign="top">
        <CellComponent textAlign="right">
          <ListComponent>
            <ListItemComponent size="xxSmall">
              <Header4>{useDictionary().pdfTotalBalanceDue}</Header4>
            </ListItemComponent>
            <ListItemComponent>
              <Header3>
                <CurrencyAmount amount={sumOf(invoices, dueOf)} prefix={useCurrencyCode()} />
              </Header3>
            </ListItemComponent>
          </ListComponent>
        </CellComponent>
      </RowComponent>
    </tbody>
  </TableComponent>
);

/** What a client was asked for, paid and still owes, under the business's letterhead. Draw it with `drawMarkup`. */
export function ClientStatement({
  invoices: given,
  options,
  dictionary,
  theme,
  viewType,
}: StatementProps) {
  const [first, ...others] = Array.isArray(given) ? given.map(admitDocument) : [];
  if (!first) return null;
  const part: PartProps = { invoices: [first, ...others], options };
  const { client, company, logo, meta } = first;
  return (
    <DrawingProvider
      // The letterhead alone: a statement has no settings, and nobody's renamed labels.
      invoice={admitDocument({ company, logo, meta })}
      theme={mergeTheme(theme)}
      localeCode={meta.localeCode}
      currencyCode={meta.currencyCode}
      dictionary={dictionary}
      viewType={viewType}
    >
      <DocumentRoot>
        <PageContent>
          <ShowOnLarge>
            <SectionBox>
              <SideBySide
                top="xxLarge"
                left={<LogoAndCompany />}
                right={<ClientAndShippingColumns client={client} meta={meta} isStatement />}
              />
              <StatementTitle {...part} />
            </SectionBox>
            <StatementInvoiceTable {...part} />
            <StatementBalance {...part} />
          </ShowOnLarge>
        </PageContent>
      </DocumentRoot>
    </DrawingProvider>
  );
}
