import { startTestBackend, type TestBackend } from '../../local-backend/testing.mjs';
import type { RInvoice } from '../models/database';

export interface DeliveryBackend extends TestBackend {
  /** Signs this device in to a new account without any records. */
  newDevice(): Promise<string>;
}

/** Connects the app's modules to a backend. Import what is tested only after this. */
export async function startDeliveryBackend(): Promise<DeliveryBackend> {
  const backend = await startTestBackend();
  process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
  const { openTestDatabase } = await import('../models/database/testing');
  const { setSessionToken, initializeParse } = await import('../backend/session');
  const { keyValueStore } = await import('../config/keyValue');
  const { syncStore } = await import('../backend/sync/syncStore');
  initializeParse();
  (await import('../backend/startupFired')).markStartupFired();
  return {
    ...backend,
    async newDevice() {
      await syncStore.waitForSyncProcess()?.catch(() => undefined);
      await keyValueStore.multiRemove(
        (await keyValueStore.getAllKeys()).filter(key => /push|pull|lastSync/i.test(key)),
      );
      syncStore.forget();
      openTestDatabase();
      const session = await backend.newGuest();
      await setSessionToken(session);
      return session;
    },
  };
}

export async function saveDocument(fields: Partial<RInvoice> = {}): Promise<RInvoice> {
  const { saveInvoice } = await import('../models/documents/record');
  return saveInvoice({
    remoteId: crypto.randomUUID(),
    invoiceNo: 'INV0042',
    docType: 0,
    createDate: new Date(),
    updated: new Date(),
    deleted: false,
    items: [],
    photos: [],
    payments: [],
    ...fields,
  });
}
