import { contains, gt, gte, ne, startsWith } from '../../../models/database';
import {
  type Documents,
  getSortedInvoicesWithDueDate,
  getSortedInvoicesWithoutDueDate,
  getTotalDefault,
  getTotalOutstanding,
  getTotalPaid,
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

const totals: Partial<Record<ListTab, (documents: Documents) => number>> = {
  [InvoiceListTabs.OUTSTANDING]: getTotalOutstanding,
  [InvoiceListTabs.PAID]: getTotalPaid,
};

function inOrder(documents: Documents, tab: ListTab): readonly string[] {
  if (tab !== InvoiceListTabs.OUTSTANDING) {
    return documents.sorted(...InvoiceSortOrders.DEFAULT).keys();
  }
  const order = InvoiceSortOrders.OUTSTANDING;
  return [
    ...getSortedInvoicesWithDueDate(documents, order).keys(),
    ...getSortedInvoicesWithoutDueDate(documents, order).keys(),
  ];
}

/** The section of one year, given as documents' dates begin. */
export function calculateInvoiceListSection(
  year: string,
  documents: Documents,
  tab: ListTab,
): Section | undefined {
  const ofYear = documents.filtered(startsWith('invoiceDate', year));
  const data = inOrder(ofYear, tab);
  if (data.length === 0) return undefined;
  return { title: Number(year), total: (totals[tab] ?? getTotalDefault)(ofYear), data };
}

/**
 * The years that documents are dated in, oldest first. Goes from one to the next that exists, since a
 * mistyped year may lie centuries back.
 */
function yearsOf(documents: Documents): string[] {
  const years: string[] = [];
  let date = documents.filtered(gte('invoiceDate', '0')).min('invoiceDate');
  while (typeof date === 'string') {
    const [year] = /^\d{4}/.exec(date) ?? [];
    if (year) years.push(year);
    date = documents.filtered(gt('invoiceDate', year ? `${year}\uffff` : date)).min('invoiceDate');
  }
  return years;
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
  const years = yearsOf(found);
  // What has waited longest for its money comes first.
  if (tab !== InvoiceListTabs.OUTSTANDING) years.reverse();
  return years.flatMap(year => calculateInvoiceListSection(year, found, tab) ?? []);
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
export function createInvoiceClientMap(documents: Documents): Map<string, number> {
  const counts = new Map<string, number>();
  for (const name of documents.filtered(ne('clientLabel', null)).valuesOf('clientLabel')) {
    counts.set(name as string, (counts.get(name as string) ?? 0) + 1);
  }
  return counts;
}
