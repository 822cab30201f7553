import type { Sqlite3Static } from '@sqlite.org/sqlite-wasm';
import { BrowserFile, type LoadedFile } from './browserFile';
import type { Fill, Refresh, Storage, StoredRow } from './driver';
import { reportTrouble } from './trouble';
import { type MemoryDatabase, openMemoryDatabase } from './wasmDriver';

/** From this many changed rows on, the next start is quicker with a new image. */
const IMAGE_AFTER_ROWS = 2000;
/** Taking an image stops the page for a moment: only when nothing has been saved for this long. */
const IMAGE_AFTER_MS = 60_000;
/** After a first sync the next start would take seconds without one. */
const MANY_ROWS = 10_000;
const IMAGE_OF_MANY_AFTER_MS = 3000;

/** The browser may cut the connection while the records are read. */
const ATTEMPTS = 3;

interface Prepared extends Pick<LoadedFile, 'rows' | 'rowsVersion'> {
  /** Null in a browser that has no storage. */
  disk: BrowserFile | null;
  /** Holds the records already, but for `rows`. */
  filled?: MemoryDatabase;
  memory?: MemoryDatabase;
  /** There was no image to start from, or an outdated one. */
  wasSlow: boolean;
  timer?: ReturnType<typeof setTimeout>;
}

/** Nothing when the image is broken. Reading all of it would take as long as a start without one. */
function openImage(sqlite3: Sqlite3Static, image: Uint8Array): MemoryDatabase | undefined {
  let memory: MemoryDatabase | undefined;
  try {
    memory = openMemoryDatabase(sqlite3, image);
    const ask = (sql: string) => memory!.driver.all(sql, [])[0]?.[0];
    const size = Number(ask('PRAGMA page_count')) * Number(ask('PRAGMA page_size'));
    if (size === image.byteLength && ask('SELECT signature FROM about')) return memory;
  } catch (error) {
    console.warn('The image of the records is broken:', error);
  }
  memory?.driver.close();
  return undefined;
}

async function loadFile(
  disk: BrowserFile,
  loadingEngine: Promise<Sqlite3Static>,
  schemaVersion: number,
  fill: Fill,
  refresh: Refresh,
): Promise<{ file: Prepared; isDamaged: boolean }> {
  let loaded = await disk.load(schemaVersion);
  const sqlite3 = await loadingEngine;
  let filled = loaded.image && openImage(sqlite3, loaded.image);
  let isOutdated = false;
  try {
    if (filled) isOutdated = await refresh(filled.driver);
  } catch (error) {
    console.warn('The image of the records is broken:', error);
    filled?.driver.close();
    filled = undefined;
  }
  if (loaded.image && !filled) {
    await disk.forgetImage();
    loaded = await disk.load(schemaVersion, false);
  }
  let unreadable: StoredRow[] = [];
  if (loaded.slices) {
    filled = openMemoryDatabase(sqlite3);
    unreadable = await fill(filled.driver, loaded.slices);
  }
  // Else each start would work them out anew, until as much as this had been saved.
  if (isOutdated) disk.changedRows = Math.max(disk.changedRows, IMAGE_AFTER_ROWS);
  const { rows, rowsVersion } = loaded;
  return {
    file: {
      disk,
      rows,
      rowsVersion,
      filled,
      wasSlow: isOutdated || Boolean(loaded.slices),
    },
    isDamaged: await disk.noteUnreadable(unreadable),
  };
}

const withoutDisk = (): Prepared => ({ disk: null, rows: [], rowsVersion: null, wasSlow: false });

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

  const planImage = (file: Prepared, isUrgent = false) => {
    clearTimeout(file.timer);
    const changed = file.disk?.changedRows ?? 0;
    if (changed < IMAGE_AFTER_ROWS) return;
    const usual = changed > MANY_ROWS ? IMAGE_OF_MANY_AFTER_MS : IMAGE_AFTER_MS;
    file.timer = setTimeout(
      () => {
        // Only a cache: without it the next start takes longer.
        file.disk?.saveImage(() => file.memory!.toBytes()).catch(() => undefined);
      },
      isUrgent ? 0 : usual,
    );
  };

  return {
    async prepare(name, schemaVersion, fill, refresh) {
      if (files.has(name)) return undefined;
      loadingEngine ??= loadSqlite();
      for (let attempt = 1; ; attempt++) {
        const disk = await BrowserFile.open(`fennimar/${name}`, () => reportTrouble('unsaved'));
        if (!disk) {
          sqlite3 = await loadingEngine;
          files.set(name, withoutDisk());
          return 'unstored';
        }
        try {
          const { file, isDamaged } = await loadFile(
            disk,
            loadingEngine,
            schemaVersion,
            fill,
            refresh,
          );
          sqlite3 = await loadingEngine;
          files.set(name, file);
          return isDamaged ? 'damaged' : undefined;
        } catch (error) {
          const mayTryAgain = disk.isLost && attempt < ATTEMPTS;
          disk.close();
          // The records are still there: going on without them would look like an empty account.
          if (!mayTryAgain) throw error;
        }
      }
    },

    open(name) {
      const file = fileOf(name);
      const { rows, rowsVersion } = file;
      file.memory = file.filled ?? openMemoryDatabase(sqlite3);
      // Held by the open database from now on.
      file.filled = undefined;
      file.rows = [];
      return { driver: file.memory.driver, rows, rowsVersion };
    },

    committed(name, rows, wasReset) {
      const file = fileOf(name);
      file.disk?.commit(rows, wasReset);
      planImage(file);
    },

    flushed: async name => fileOf(name).disk?.flushed(),

    watch(name, listener) {
      const file = fileOf(name);
      file.disk?.watch(listener);
      // After a slow start at once, while the first screen still loads: the next start shall be quick.
      planImage(file, file.wasSlow);
    },

    // What broke is only the copy in memory. The records come back from IndexedDB in a moment.
    setAside(name) {
      const { disk } = fileOf(name);
      disk?.restore();
      return !disk;
    },

    remove(name) {
      if (!files.has(name)) files.set(name, withoutDisk());
    },

    close() {
      for (const { disk, timer } of files.values()) {
        clearTimeout(timer);
        disk?.close();
      }
    },
  };
}
