import { Env } from '../../config/env';
import { logError } from '../../diagnostics/logError';
import {
  type Driver,
  isDamagedFile,
  type OpenedFile,
  type Storage,
  type StoredRow,
} from './driver';
import { fillTables, refreshTables } from './fillTables';
import { onMigration } from './migrations';
import { RDebugLog, RPullPosition, storedTypes } from './records';
import type { RecordType } from './schema';
import { storage as deviceStorage } from './storage';
import { Store, type StoreOptions } from './store';
import { Table } from './table';
import { reportTrouble } from './trouble';
import type { RecordStore } from './types';

export const REALM_DELETE_ERROR = 'REALM_DELETE_ERROR';

type FileOptions = Pick<StoreOptions, 'tables' | 'schemaVersion' | 'migrate'>;

const photoHosts = {
  oldDevelopmentPrefix: Env.OLD_PHOTO_HOST_DEVELOPMENT,
  oldProductionPrefix: Env.OLD_PHOTO_HOST_PRODUCTION,
  stagingOrigin: Env.PHOTO_ORIGIN_STAGING,
  productionOrigin: Env.PHOTO_ORIGIN_PRODUCTION,
};

const files: Record<string, FileOptions> = {
  'db.realm': {
    tables: storedTypes,
    schemaVersion: 49,
    migrate: (from, records) => onMigration(from, records, photoHosts),
  },
  'db.debugRealm': { tables: [RDebugLog], schemaVersion: 1 },
};

const MAIN = 'db.realm';
const DEBUG = 'db.debugRealm';

let storage: Storage = deviceStorage;
const stores = new Map<string, Store>();

/** Tells when the engine finds the file broken, which may be long after it was opened. */
function watchForDamage(driver: Driver, onDamage: () => void): Driver {
  const watched =
    <A extends unknown[], R>(call: (...args: A) => R) =>
    (...args: A): R => {
      try {
        return call(...args);
      } catch (error) {
        if (isDamagedFile(error)) onDamage();
        throw error;
      }
    };
  return {
    exec: watched(driver.exec),
    run: watched(driver.run),
    all: watched(driver.all),
    close: driver.close,
  };
}

function openWatched(file: string): OpenedFile {
  const opened = storage.open(file);
  let isDamaged = false;
  const driver = watchForDamage(opened.driver, () => {
    const store = stores.get(file);
    if (isDamaged || !store) return;
    isDamaged = true;
    // Not in the middle of the call that found it.
    queueMicrotask(() => replaceDamaged(file, store));
  });
  return { ...opened, driver };
}

/** Edits that the server doesn't have yet, as far as they can still be read. */
function rescueUnpushed(file: string): StoredRow[] {
  let driver: Driver | undefined;
  try {
    const damaged = storage.open(file);
    driver = damaged.driver;
    const tables = files[file]!.tables as RecordType<object, string>[];
    return tables.flatMap(type => new Table(damaged, type, () => undefined).rescueUnpushed());
  } catch {
    return [];
  } finally {
    driver?.close();
  }
}

/** What could not be read stays beside the new file; nothing of it is ever overwritten. */
function openInPlaceOfDamaged(file: string): OpenedFile {
  const rescued = rescueUnpushed(file);
  if (storage.setAside(file) && file === MAIN) reportTrouble('damaged');
  const opened = openWatched(file);
  return { ...opened, rows: [...opened.rows, ...rescued] };
}

function replaceDamaged(file: string, store: Store) {
  try {
    store.reopen(() => openInPlaceOfDamaged(file));
  } catch (error) {
    stores.delete(file);
    void logError(error, 'realm', { file });
  }
}

function createStore(file: string, opened: OpenedFile): Store {
  const options = files[file]!;
  const { committed } = storage;
  try {
    return new Store(opened, {
      ...options,
      onCommit: committed && ((rows, wasReset) => committed(file, rows, wasReset)),
      flushed: () => storage.flushed(file),
    });
  } catch (error) {
    opened.driver.close();
    throw error;
  }
}

function openFile(file: string): Store {
  try {
    return createStore(file, openWatched(file));
  } catch (error) {
    if (!isDamagedFile(error)) throw error;
    const store = createStore(file, openInPlaceOfDamaged(file));
    void logError(error, 'realm', { file, setAside: true });
    return store;
  }
}

function sharedStore(file: string): Store {
  const known = stores.get(file);
  if (known) return known;
  try {
    const store = openFile(file);
    stores.set(file, store);
    storage.watch?.(file, ({ rows, wasReset }) => store.applyOutside(rows, wasReset));
    return store;
  } catch (error) {
    void logError(error, 'realm');
    throw error;
  }
}

/** Has to be done before the first `realm()`: the browser loads its records here. */
export async function prepareDatabase(): Promise<void> {
  const prepare = (file: string) => {
    const { schemaVersion, tables } = files[file]!;
    return storage.prepare(
      file,
      schemaVersion,
      (driver, slices) => fillTables(driver, tables, slices),
      driver => refreshTables(driver, tables, schemaVersion),
    );
  };
  const [trouble] = await Promise.all([
    prepare(MAIN),
    prepare(DEBUG).catch((error: unknown) => {
      // The user can do without it.
      void logError(error, 'realm', { file: DEBUG });
      storage.remove(DEBUG);
    }),
  ]);
  // Some records can't be read: the next sync has to bring everything again, whoever starts it.
  if (trouble === 'damaged') {
    realm().write(writer => writer.remove(realm().all(RPullPosition)));
    // A browser that refuses this says so itself.
    await realm()
      .flushed()
      .catch(() => undefined);
  }
  if (trouble) reportTrouble(trouble);
}

/** The user's records. */
export const realm = (): RecordStore => sharedStore(MAIN);

/** The debug log, which outlives a reset of the user's records, but not their account on this device. */
export const realmDebug = (): RecordStore => sharedStore(DEBUG);

export const isRealmEmpty = (): boolean => realm().isEmpty();

const resetListeners = new Set<() => void>();

/** Called just before the user's records are removed, so that work on them can stop. */
export function onRealmReset(listener: () => void): () => void {
  resetListeners.add(listener);
  return () => void resetListeners.delete(listener);
}

/** With a new file in place of the old one: deleted rows stay readable in theirs, and a broken one can't be emptied. */
async function erase(file: string): Promise<void> {
  const store = sharedStore(file);
  store.reopen(() => {
    storage.remove(file);
    return openWatched(file);
  });
  // In a browser the lasting copy is not in that file.
  store.reset();
  await store.flushed();
}

/** Removes the debug log, which tells of documents and clients by their ids. */
export const deleteRealmDebug = (): Promise<void> => erase(DEBUG);

/** Removes the user's records, for good and only on this device. */
export async function deleteRealm(): Promise<void> {
  try {
    for (const listener of resetListeners) listener();
    await erase(MAIN);
  } catch (error) {
    void logError(error, 'realm');
    throw REALM_DELETE_ERROR;
  }
}

/** Puts the files somewhere else and forgets those that are open. For tests. */
export function replaceStorage(other: Storage) {
  for (const store of stores.values()) store.close();
  stores.clear();
  storage = other;
}
