import { DocTypes } from '../../../domain/docTypes';
import type { RInvoiceItem, RItem } from '../../../models/database';
import { foldText } from '../../../models/database/foldText';
import { getEstimatesWithItem, getInvoicesWithItem } from '../../../models/documents/queries';
import { getFilteredItems } from '../../../models/items';

/** What a suggestion fills a line with. */
export type Suggestion = Pick<
  RInvoiceItem | RItem,
  'remoteId' | 'code' | 'rate' | 'unit' | 'taxable' | 'description'
>;

const mostRecent = 3;

/** Lines of the latest documents of the same kind whose text holds what was typed. */
export function getRecentItems(text: string, docType: number): Suggestion[] {
  if (!text) return [];
  const wanted = foldText(text);
  const documents =
    docType === DocTypes.DOCTYPE_ESTIMATE ? getEstimatesWithItem(text) : getInvoicesWithItem(text);
  const found: RInvoiceItem[] = [];
  // One by one: the first letter is on thousands of documents, and the latest of them will do.
  for (let index = 0; index < documents.length && found.length < mostRecent; index += 1) {
    const { items } = documents.at(index)!;
    found.push(...items.filter(({ code }) => code && foldText(code).includes(wanted)));
  }
  const byContent = new Map<string, RInvoiceItem>();
  for (const item of found) {
    const content = JSON.stringify([item.code, item.rate ?? 0]);
    if (!byContent.has(content)) byContent.set(content, item);
  }
  return [...byContent.values()].slice(0, mostRecent);
}

/** 1 for items that begin exactly with the text, 2 for the others. */
export const getItemSortOrder = ({ code }: Pick<RItem, 'code'>, text: string): 1 | 2 =>
  code.startsWith(text) ? 1 : 2;

export function getSavedItems(text: string): Suggestion[] {
  if (!text) return [];
  const items = getFilteredItems(text, 50);
  // With a second word the user is after one item; a single one is still a search.
  return text.includes(' ')
    ? [...items].sort((one, other) => getItemSortOrder(one, text) - getItemSortOrder(other, text))
    : items;
}
