import { AsyncStorageKeys } from '../config/keys';
import { keyValueStore } from '../platform/keyValue';

/** The stored token: null on a fresh installation, empty after signing out. */
export const getSessionToken = (): Promise<string | null> =>
  keyValueStore.getItem(AsyncStorageKeys.SESSION_TOKEN);

export async function storeSessionToken(token: string): Promise<void> {
  // A new session answers the question that the marker asks.
  if (token) await keyValueStore.removeItem(AsyncStorageKeys.SESSION_EXPIRED);
  await keyValueStore.setItem(AsyncStorageKeys.SESSION_TOKEN, token);
}

export const markSessionExpired = (): Promise<void> =>
  keyValueStore.setItem(AsyncStorageKeys.SESSION_EXPIRED, 'true');
