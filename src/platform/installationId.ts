import { AsyncStorageKeys } from '../config/keys';
import { keyValueStore } from './keyValue';
import { uuid } from './uuid';

let pending: Promise<string> | undefined;

async function readOrCreate(): Promise<string> {
  const stored = await keyValueStore.getItem(AsyncStorageKeys.INSTALLATION_ID);
  if (stored) return stored;
  const created = uuid();
  await keyValueStore.setItem(AsyncStorageKeys.INSTALLATION_ID, created);
  return created;
}

/** The same text for this installation until it is cleared, also for calls made at once. */
export function getInstallationId(): Promise<string> {
  if (!pending) {
    const reading = readOrCreate();
    pending = reading;
    reading.catch(() => {
      if (pending === reading) pending = undefined;
    });
  }
  return pending;
}

export async function clearInstallationId(): Promise<void> {
  pending = undefined;
  await keyValueStore.removeItem(AsyncStorageKeys.INSTALLATION_ID);
}
