import { startTestBackend, type TestBackend } from '../../local-backend/testing.mjs';

export interface AppBackend extends TestBackend {
  /** Empties this device: no records, nothing remembered of earlier syncs. */
  forgetDevice(): Promise<void>;
  /** Signs this device, emptied, in to a new account. */
  newDevice(): Promise<string>;
}

/** Connects the app's modules to a backend. Import what is tested only after this. */
export async function startAppBackend(options?: { own?: boolean }): Promise<AppBackend> {
  const backend = await startTestBackend(options);
  process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
  const { openTestDatabase } = await import('../models/database/testing');
  const { setSessionToken, initializeParse } = await import('./session');
  const { keyValueStore } = await import('../platform/keyValue');
  const { syncStore } = await import('./sync/syncStore');
  initializeParse();
  (await import('../diagnostics/trackEvent')).postEventSeam.bind((await import('./event')).event);
  (await import('../seams/startupFired')).markStartupFired();
  const { sessionStateSeam } = await import('../seams/session');

  async function forgetDevice() {
    await syncStore.waitForSyncProcess()?.catch(() => undefined);
    await keyValueStore.multiRemove(
      (await keyValueStore.getAllKeys()).filter(key => /push|pull|lastSync/i.test(key)),
    );
    syncStore.forget();
    openTestDatabase();
  }
  return {
    ...backend,
    forgetDevice,
    async newDevice() {
      await forgetDevice();
      const session = await backend.newGuest();
      await setSessionToken(session);
      sessionStateSeam.bind(() => ({ sessionToken: session }));
      return session;
    },
  };
}
