import type { TableName } from '../../models/database';
import { isPaidUnawares, mergeDocuments } from '../../models/documents/layDocumentChanges';
import { merge } from '../../models/merging/merge';
import { mergeMessages } from '../../models/messageStates';
import { noteWritten, notesIn } from '../records/writtenFields';
import { photoModel } from './photoTransfers';
import {
  clientModel,
  expenseModel,
  invoiceModel,
  itemModel,
  msgModel,
  settingModel,
} from './syncedModels';
import type { SyncedTable } from './syncTable';

const photos: Partial<SyncedTable> = {
  isSlow: true,
  problemType: 'photo',
};

const byPlace: Partial<SyncedTable> = {
  merge: (mine, stored, isMine) => merge(mine, stored, isMine) as typeof stored,
};

const documents: Partial<SyncedTable> = {
  merge: mergeDocuments as unknown as SyncedTable['merge'],
  isNeeded: isPaidUnawares as unknown as SyncedTable['isNeeded'],
  notesIn,
  noteWritten,
};

export type SyncedTableName = Exclude<TableName, typeof TableName.PAYMENT>;

/** In this order a pulled message finds the document that it is about. */
const tables = {
  RSetting: settingModel,
  RPhoto: { ...photoModel, ...photos },
  RInvoice: { ...invoiceModel, ...documents },
  RItem: { ...itemModel, ...byPlace },
  RClient: { ...clientModel, ...byPlace },
  RMsg: { ...msgModel, merge: mergeMessages },
  RExpense: { ...expenseModel, ...byPlace },
} satisfies Record<SyncedTableName, object>;

export const syncedTables = Object.values(tables) as unknown as readonly SyncedTable[];
