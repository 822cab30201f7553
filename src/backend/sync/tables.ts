import {
  clientModel,
  expenseModel,
  invoiceModel,
  itemModel,
  msgModel,
  settingModel,
} from './syncedModels';
import { photoModel } from './photoTransfers';
import type { SyncedTable } from './syncTable';

const photos: Partial<SyncedTable> = {
  // Each may upload its image first.
  pushGroup: 5,
  problemType: 'photo',
};

/** In this order a pulled message finds the document that it is about. */
export const syncedTables = [
  settingModel,
  { ...photoModel, ...photos },
  invoiceModel,
  itemModel,
  clientModel,
  msgModel,
  expenseModel,
] as unknown as readonly SyncedTable[];
