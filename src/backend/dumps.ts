import { uploadAppStateDump, uploadBackup } from './diagnosticUploads';
import { flushDebugLog } from './sync/debugLog';
import type { SyncedTableName } from './sync/tables';
import { legacyInstallation } from '../platform/legacyInstallation';
import { keyValueStore } from '../platform/keyValue';
import { isSecretKey } from '../config/keys';
import { SettingKeys } from '../domain/settingKeys';
import {
  RClient,
  RDebugLog,
  RExpense,
  RInvoice,
  RItem,
  RMsg,
  RPhoto,
  RSetting,
  realm,
  realmDebug,
} from '../models/database';

/** Enough to tell two secrets apart, and no more. */
export const masked = (secret: string) =>
  secret.length > 12 ? `${secret.slice(0, 3)}***${secret.slice(-3)}` : '***';

/** The backend client's stored user holds the session token among harmless details. */
function maskedUser(text: string): string {
  try {
    const user = JSON.parse(text) as { sessionToken?: string };
    return JSON.stringify({ ...user, sessionToken: masked(user.sessionToken ?? '') });
  } catch {
    return 'invalid json value';
  }
}

/** An entry of the key-value store as others than its owner may see it. */
export function maskedEntry([key, value]: readonly [string, string | null]) {
  // Libraries keep tokens of their own there.
  if (!value || !(isSecretKey(key) || /token/i.test(key))) return { key, value };
  return { key, value: key.endsWith('currentUser') ? maskedUser(value) : masked(value) };
}

export async function dumpAsyncStorage(): Promise<{ key: string; value: string | null }[]> {
  return (await keyValueStore.multiGet(await keyValueStore.getAllKeys())).map(maskedEntry);
}

const withoutSecret = (setting: RSetting): RSetting =>
  setting.remoteId === SettingKeys.StripeAccessToken && setting.valStr
    ? { ...setting, valStr: masked(setting.valStr) }
    : setting;

/** Every synced record, deleted ones too, by table. */
export const dumpRealm = (): Record<SyncedTableName, object[]> => ({
  RSetting: [...realm().all(RSetting)].map(withoutSecret),
  RPhoto: [...realm().all(RPhoto)],
  RInvoice: [...realm().all(RInvoice)],
  RItem: [...realm().all(RItem)],
  RClient: [...realm().all(RClient)],
  RMsg: [...realm().all(RMsg)],
  RExpense: [...realm().all(RExpense)],
});

export async function dumpDebugLog() {
  await flushDebugLog();
  return [...realmDebug().all(RDebugLog)].map(line => ({
    ...line,
    meta: JSON.parse(line.meta) as unknown,
  }));
}

/** Sends the state of the app to support. Stops at the first upload that fails. */
export async function saveDump(sessionToken: string): Promise<void> {
  await uploadAppStateDump(sessionToken, await dumpAsyncStorage(), 'async_storage');
  await uploadAppStateDump(sessionToken, dumpRealm(), 'realm');
  await uploadAppStateDump(sessionToken, await dumpDebugLog(), 'debug_log');
  const legacyDatabases = await legacyInstallation.getDatabases();
  if (legacyDatabases) await uploadBackup(legacyDatabases, sessionToken);
}
