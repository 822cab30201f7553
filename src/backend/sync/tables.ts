import { mergeDocuments } from '../../models/documents/layDocumentChanges';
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
  notesIn,
  noteWritten,
};

/** In this order a pulled message finds the document that it is about. */
export const syncedTables = [
  settingModel,
  { ...photoModel, ...photos },
  { ...invoiceModel, ...documents },
  { ...itemModel, ...byPlace },
  { ...clientModel, ...byPlace },
  { ...msgModel, merge: mergeMessages },
  { ...expenseModel, ...byPlace },
] as unknown as readonly SyncedTable[];
