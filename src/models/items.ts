import { uuid } from '../platform/uuid';
import { requestSync } from '../seams/sync';
import {
  contains,
  type Draft,
  eq,
  type RInvoiceItem,
  RItem,
  realm,
  removeObjectPrototype,
} from './database';

/** A new item; the editor supplies `code`, `rate`, `unit` and `description`. */
export const defaultItem = () => ({
  remoteId: uuid(),
  deleted: false,
  taxable: true,
  updated: new Date(),
});

/** The caller stamps `updated`. */
export async function saveItem(item: Draft<RItem>): Promise<RItem> {
  const stored = realm().write(writer => writer.upsert(RItem, item));
  requestSync();
  return stored;
}

/** The line as an item of the catalogue. How the document taxed it stays behind. */
export const createItemFromInvoiceItem = (line: RInvoiceItem): RItem => ({
  ...defaultItem(),
  updatedAt: null,
  description: line.description,
  unit: line.unit,
  rate: line.rate ?? 0,
  taxable: line.taxable ?? false,
  code: line.code ?? '',
});

/** An editable copy, of deleted items too. */
export function getItemByRemoteId(remoteId: string | null | undefined): RItem | undefined {
  const item = remoteId ? realm().get(RItem, remoteId) : null;
  return item ? removeObjectPrototype(item) : undefined;
}

export const getAllItems = () =>
  realm().all(RItem).filtered(eq('deleted', false)).sorted(['codeOrder', 'asc']);

/** Items whose name holds the text, in any letter case. */
export const getFilteredItems = (search: string, limit: number): RItem[] =>
  getAllItems().filtered(contains('code', search)).slice(0, limit);
