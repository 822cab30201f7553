import { contains, type Group, ne } from '../../../models/database';
import {
  type Documents,
  getSortedInvoicesWithDueDate,
  getSortedInvoicesWithoutDueDate,
  InvoiceSortOrders,
} from '../../../models/documents/queries';
import { InvoiceListTabs, type ListTab } from './tabs';

export interface SectionHeader {
  type: 'sectionHeader';
  /** The year. */
  title: number;
  total: number;
}

/**
 * A year's header, or the key of a document. The rows read the documents when they are drawn: a list of
 * thousands then opens as fast as a short one.
 */
export type ListItem = SectionHeader | string;

export interface Section {
  title: number;
  total: number;
  data: readonly string[];
}

const summed = ['total', 'surcharges', 'balanceDue'] as const;
type Year = Group<(typeof summed)[number]>;

/** The section of one year with its documents' keys. What it adds up depends on the tab. */
export function calculateInvoiceListSection(
  { value, sums: { total, surcharges, balanceDue } }: Year,
  data: readonly string[],
  tab: ListTab,
): Section {
  const billed = total + surcharges;
  const shown: Partial<Record<ListTab, number>> = {
    [InvoiceListTabs.OUTSTANDING]: balanceDue,
    [InvoiceListTabs.PAID]: billed - balanceDue,
  };
  return { title: Number(value), total: shown[tab] ?? billed, data };
}

const isYear = ({ value }: Year) => /^\d{4}$/.test(String(value));

/** Newest first. In that order the documents of one year follow each other. */
function sectionsByDate(documents: Documents, years: readonly Year[], tab: ListTab): Section[] {
  const keys = documents.sorted(...InvoiceSortOrders.DEFAULT).keys();
  let start = 0;
  return years.toReversed().flatMap(year => {
    const end = start + year.count;
    const data = keys.slice(start, end);
    start = end;
    return isYear(year) ? calculateInvoiceListSection(year, data, tab) : [];
  });
}

/** What has waited longest for its money first. */
function sectionsByDueDate(documents: Documents, years: readonly Year[], tab: ListTab): Section[] {
  const keysOf = new Map(years.filter(isYear).map(({ value }) => [value, [] as string[]]));
  const order = InvoiceSortOrders.OUTSTANDING;
  for (const ordered of [
    getSortedInvoicesWithDueDate(documents, order),
    getSortedInvoicesWithoutDueDate(documents, order),
  ]) {
    const dates = ordered.valuesOf('invoiceDate');
    ordered.keys().forEach((key, i) => keysOf.get(String(dates[i]).slice(0, 4))?.push(key));
  }
  return years.flatMap(year => {
    const data = keysOf.get(year.value);
    return data ? calculateInvoiceListSection(year, data, tab) : [];
  });
}

function matching(documents: Documents, query = ''): Documents {
  const text = query.trim();
  return text ? documents.filtered(contains('clientName', text)) : documents;
}

export function getInvoiceSections(
  documents: Documents,
  query: string | undefined,
  tab: ListTab,
): Section[] {
  const found = matching(documents, query);
  const years = found.groupedBy('invoiceDate', summed, 4);
  const sections = tab === InvoiceListTabs.OUTSTANDING ? sectionsByDueDate : sectionsByDate;
  return sections(found, years, tab);
}

/** Everything that a tab lists, from top to bottom. */
export const getInvoiceListData = (
  documents: Documents,
  query: string | undefined,
  tab: ListTab,
): ListItem[] =>
  getInvoiceSections(documents, query, tab).flatMap(({ title, total, data }): ListItem[] => [
    { type: 'sectionHeader', title, total },
    ...data,
  ]);

/** How many documents each client has, by the name as it stands on them. */
export const createInvoiceClientMap = (documents: Documents): Map<string, number> =>
  new Map(
    documents
      .filtered(ne('clientLabel', null))
      .groupedBy('clientLabel')
      .map(({ value, count }) => [String(value), count]),
  );
