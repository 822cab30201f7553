import type { Sqlite3Static } from '@sqlite.org/sqlite-wasm';
import { BrowserFile, type LoadedFile } from './browserFile';
import type { Storage } from './driver';
import { reportTrouble } from './trouble';
import { type MemoryDatabase, openMemoryDatabase } from './wasmDriver';

/** From this many changed rows on, the next start is quicker with a new image. */
const IMAGE_AFTER_ROWS = 2000;
/** Taking an image stops the page for a moment: only when nothing has been saved for this long. */
const IMAGE_AFTER_MS = 60_000;

interface Prepared {
  disk: BrowserFile | null;
  loaded: LoadedFile;
  schemaVersion: number;
  memory?: MemoryDatabase;
  /** Filled from the rows while it was prepared; until other tabs are followed. */
  filled?: MemoryDatabase;
  timer?: ReturnType<typeof setTimeout>;
}

/** SQLite in memory for the queries, IndexedDB for what has to last. */
export function browserStorage(
  loadSqlite: () => Promise<Sqlite3Static>,
): Storage & { close(): void } {
  const files = new Map<string, Prepared>();
  let loadingEngine: Promise<Sqlite3Static> | undefined;
  let sqlite3: Sqlite3Static;

  const fileOf = (name: string) => {
    const file = files.get(name);
    if (!file) throw new Error(`${name} is opened before it was prepared`);
    return file;
  };

  const planImage = (file: Prepared, delay = IMAGE_AFTER_MS) => {
    clearTimeout(file.timer);
    if (!file.disk || file.disk.changedRows < IMAGE_AFTER_ROWS) return;
    file.timer = setTimeout(() => {
      // Only a cache: without it the next start takes longer.
      file.disk?.saveImage(() => file.memory!.toBytes(), file.schemaVersion).catch(() => undefined);
    }, delay);
  };

  return {
    async prepare(name, schemaVersion, fill) {
      if (files.has(name)) return;
      loadingEngine ??= loadSqlite();
      let file: Prepared;
      try {
        const disk = await BrowserFile.open(`fennimar/${name}`, () => reportTrouble('unsaved'));
        file = { disk, loaded: await disk.load(schemaVersion), schemaVersion };
        if (file.loaded.slices) {
          file.filled = openMemoryDatabase(await loadingEngine);
          await fill(file.filled.driver, file.loaded.slices);
        }
      } catch (error) {
        // Some private windows have no storage: the app works, but only until the page is closed.
        console.warn('No storage in this browser:', error);
        file = { disk: null, loaded: { rows: [], rowsVersion: null }, schemaVersion };
      }
      sqlite3 = await loadingEngine;
      files.set(name, file);
    },

    open(name) {
      const file = fileOf(name);
      const { image, rows, rowsVersion } = file.loaded;
      file.memory = file.filled ?? openMemoryDatabase(sqlite3, image);
      // Held by the open database from now on.
      file.loaded = { rows: [], rowsVersion };
      return { driver: file.memory.driver, rows, rowsVersion };
    },

    committed(name, rows, wasReset, schemaVersion) {
      const file = fileOf(name);
      if (!file.disk) return reportTrouble('unsaved');
      file.disk.commit(rows, wasReset, schemaVersion);
      planImage(file);
    },

    flushed: async name => {
      const { disk, schemaVersion } = fileOf(name);
      await disk?.flushed(schemaVersion);
    },

    watch(name, listener) {
      const file = fileOf(name);
      file.disk?.watch(listener);
      // After a slow start at once, while the first screen still loads: the next start shall be quick.
      planImage(file, file.filled ? 0 : IMAGE_AFTER_MS);
      file.filled = undefined;
    },

    // The rows in IndexedDB are the truth; what lies in memory can't be damaged on its own.
    setAside: () => undefined,
    remove: () => undefined,

    close() {
      for (const { disk, timer } of files.values()) {
        clearTimeout(timer);
        disk?.close();
      }
    },
  };
}
