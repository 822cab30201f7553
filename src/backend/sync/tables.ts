import { layDocumentChanges, putFiguresRight } from '../../models/documents/layDocumentChanges';
import { layChanges } from '../../models/layChanges';
import { layMessageChanges } from '../../models/messageStates';
import { noteWritten, writtenIn } from '../records/writtenFields';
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
  // Each may upload its image first.
  pushGroup: 5,
  problemType: 'photo',
};

const documents: Partial<SyncedTable> = {
  lay: layDocumentChanges as unknown as SyncedTable['lay'],
  reconcile: putFiguresRight as unknown as SyncedTable['reconcile'],
  writtenIn,
  noteWritten,
};

/** In this order a pulled message finds the document that it is about. */
export const syncedTables = [
  settingModel,
  { ...photoModel, ...photos },
  { ...invoiceModel, ...documents },
  { ...itemModel, lay: layChanges },
  { ...clientModel, lay: layChanges },
  { ...msgModel, lay: layMessageChanges },
  { ...expenseModel, lay: layChanges },
] as unknown as readonly SyncedTable[];
