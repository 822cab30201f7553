import { isStorageForbidden } from '../../platform/browserDatabase';
import { browserStorage } from './browserStorage';
import type { Storage } from './driver';

async function loadSqlite() {
  // The engine would look into the storage as it starts, and fail. It needs none.
  if (isStorageForbidden()) Reflect.deleteProperty(globalThis, 'Storage');
  const [{ default: init }, { Asset }] = await Promise.all([
    import('@sqlite.org/sqlite-wasm'),
    import('expo-asset'),
  ]);
  const wasm = Asset.fromModule(require('@sqlite.org/sqlite-wasm/sqlite3.wasm')).uri;
  // The library's types leave out the options that its loader takes.
  const start = init as unknown as (options: {
    locateFile: () => string;
  }) => ReturnType<typeof init>;
  return start({ locateFile: () => wasm });
}

// Asks the browser not to clear the records when it runs short of space.
globalThis.navigator?.storage?.persist?.().catch(() => undefined);

export const storage: Storage = browserStorage(loadSqlite);
