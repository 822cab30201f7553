import {
  clientModel,
  expenseModel,
  invoiceModel,
  itemModel,
  msgModel,
  settingModel,
} from '../../models/syncedModels';
import { photoModel } from '../../models/photos';
import { logError } from '../../diagnostics/logError';
import { isNetworkError, isSessionExpiredError } from '../errors';
import type { SyncedTable } from './syncTable';

const photos: Partial<SyncedTable> = {
  // Each may upload its image first.
  pushGroup: 5,
  canSkip(error, { remoteId }) {
    if (isNetworkError(error) || isSessionExpiredError(error)) return false;
    // A missing image must not keep documents and clients from the server.
    logError(error, 'photo', { remoteId });
    return true;
  },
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
