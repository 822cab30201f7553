import { forgetDebugLog } from '../backend/sync/debugLog';
import { keyValueStore } from '../platform/keyValue';
import { AsyncStorageKeys } from '../config/keys';
import { deleteRealm } from '../models/database';
import { files } from '../platform/files';

/**
 * Removes the previous account's records and files, and what else is to go with them. A mark stands until that is
 * done, so that nothing left behind by a failure or a killed app reaches the next account.
 */
export async function wipeRecords(removeRest?: () => Promise<void>): Promise<void> {
  await keyValueStore.setItem(AsyncStorageKeys.WIPE_PENDING, 'true');
  await deleteRealm();
  await forgetDebugLog();
  // Pictures, documents and exports that belonged to them.
  await files.removeAll();
  await removeRest?.();
  await keyValueStore.removeItem(AsyncStorageKeys.WIPE_PENDING);
}

/** Whether records of an earlier account still have to go before anybody may sign in or sync. */
export const isWipePending = async (): Promise<boolean> =>
  Boolean(await keyValueStore.getItem(AsyncStorageKeys.WIPE_PENDING));
