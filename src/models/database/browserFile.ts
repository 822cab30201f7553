import { isConnectionLost, isStorageForbidden, openDatabase } from '../../platform/browserDatabase';
import { uuid } from '../../platform/uuid';
import type { OutsideChange, StoredRow } from './driver';

/** One commit as other tabs learn of it. */
interface LogEntry {
  tab: string;
  /** The tab's own number for it. */
  commit?: number;
  ids: string[];
  wasReset: boolean;
}

/** Cache of the whole database, complete up to a place in the log. Opening it is far quicker than reading rows. */
interface Image {
  /** Not the bytes themselves: reading a hundred megabytes of them would stop the page. */
  file: Blob;
  log: number;
  schemaVersion: number;
}

/** A commit that isn't on disk yet. */
interface Batch {
  commit: number;
  rows: Map<string, StoredRow>;
  wasReset: boolean;
  /** It goes along with the next one. */
  isRefused: boolean;
  done: Promise<void>;
}

export interface LoadedFile {
  rows: StoredRow[];
  rowsVersion: number | null;
  image?: Uint8Array<ArrayBuffer>;
  /** Without an image the records themselves come in slices, so that the page stays alive. */
  slices?: AsyncIterable<StoredRow[]>;
}

/** So many in a row, without anything stored in between, are no accident. */
const MOST_LOSSES = 5;

/** As many rows as are taken over within one frame or two, on a slow phone too. */
const SLICE = 200;

const STORES = ['rows', 'log', 'about'];
const idOf = ({ table, key }: StoredRow) => `${table}/${key}`;

function toRow(id: string, json: string | undefined): StoredRow {
  const slash = id.indexOf('/');
  return { table: id.slice(0, slash), key: id.slice(slash + 1), json: json ?? null };
}

const answer = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = event => {
      // Otherwise one failed reading ends the whole transaction.
      event.preventDefault();
      reject(request.error);
    };
  });

/** What is stored under an id, `undefined` if nothing is, null if the browser can't read it. */
type Value = string | null | undefined;

const read = (store: IDBObjectStore, id: IDBValidKey): Promise<Value> =>
  answer(store.get(id)).catch((error: DOMException) => {
    // Then it isn't this value that is broken: nothing can be read.
    if (error.name === 'AbortError') throw error;
    return null;
  });

/** One value that the browser can't read mustn't hide the others. */
async function readAll(store: IDBObjectStore, range?: IDBKeyRange, count?: number) {
  const [ids, values] = await Promise.all([
    answer(store.getAllKeys(range, count)) as Promise<string[]>,
    (answer(store.getAll(range, count)) as Promise<Value[]>).catch(() => null),
  ]);
  return { ids, values: values ?? (await Promise.all(ids.map(id => read(store, id)))) };
}

function isRecord(json: string): boolean {
  try {
    return JSON.parse(json) instanceof Object;
  } catch {
    return false;
  }
}

function createStores(database: IDBDatabase) {
  database.createObjectStore('rows');
  database.createObjectStore('log', { autoIncrement: true });
  database.createObjectStore('about').put(uuid(), 'id');
}

/** Browsers that keep nothing: by the user's choice, or in some private windows. */
const refusesStorage = (error: unknown) =>
  isStorageForbidden() ||
  (error instanceof Error && ['SecurityError', 'InvalidStateError'].includes(error.name));

const finished = (transaction: IDBTransaction) =>
  new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () =>
      reject(transaction.error ?? new Error('The browser stored nothing'));
  });

/**
 * The durable copy of a database in the browser. Every record is one row in IndexedDB, written behind each commit;
 * a log of the changed rows lets other tabs follow. The last writer of a record wins.
 */
export class BrowserFile {
  /** Everything up to here in the log is in this tab's memory. */
  private seenLog = 0;
  private commits = 0;
  private readonly tab = Math.random().toString(36).slice(2);
  /** In the order of the commits. */
  private readonly unstored = new Set<Batch>();
  private catchingUp: Promise<void> | null = null;
  private reconnecting: Promise<void> | null = null;
  private losses = 0;
  /** Tells this database from one that was made after the user cleared the browser's data. */
  private id: string | undefined;
  private schemaVersion = 0;
  private isClosed = false;
  private hasNews = false;
  /** This tab's memory no longer holds the records. */
  private isMemoryLost = false;
  /** What could not be read, with its text if there is one. It stays where it is. */
  private readonly unreadable = new Map<string, string | null>();
  private listener: ((change: OutsideChange) => void) | null = null;
  /** Rows written since the last image. */
  changedRows = 0;

  private constructor(
    private database: IDBDatabase,
    private readonly channel: BroadcastChannel,
    private readonly onRefused: (error: unknown) => void,
  ) {
    this.use(database);
    channel.onmessage = () => this.catchUp();
  }

  /** Gives nothing in a browser that has no storage. Fails when there is one that can't be opened. */
  static async open(
    name: string,
    onRefused: (error: unknown) => void,
  ): Promise<BrowserFile | null> {
    try {
      return globalThis.indexedDB ? await BrowserFile.openStored(name, onRefused) : null;
    } catch (error) {
      if (refusesStorage(error)) return null;
      throw error;
    }
  }

  private static async openStored(name: string, onRefused: (error: unknown) => void) {
    const database = await openDatabase(name, createStores);
    return new BrowserFile(database, new BroadcastChannel(name), onRefused);
  }

  get isLost() {
    return isConnectionLost(this.database);
  }

  async load(schemaVersion: number, mayUseImage = true): Promise<LoadedFile> {
    this.schemaVersion = schemaVersion;
    const transaction = this.database.transaction(STORES);
    const about = transaction.objectStore('about');
    const log = transaction.objectStore('log');
    const [id, rowsVersion, image, lastEntry] = await Promise.all([
      answer(about.get('id')) as Promise<string | undefined>,
      answer(about.get('schemaVersion')) as Promise<number | undefined>,
      (answer(about.get('image')) as Promise<Image | undefined>).catch(() => undefined),
      answer(log.openKeyCursor(null, 'prev')),
    ]);
    this.id = id;
    this.seenLog = Math.max((lastEntry?.key as number) ?? 0, image?.log ?? 0);

    if (rowsVersion !== undefined && rowsVersion !== schemaVersion) {
      const rows = await this.allRows(transaction.objectStore('rows'));
      this.changedRows = rows.length;
      return { rows, rowsVersion };
    }
    if (mayUseImage && image?.schemaVersion === schemaVersion) {
      const rows = await this.rowsSince(transaction, image.log);
      try {
        const bytes = new Uint8Array(await image.file.arrayBuffer());
        this.changedRows = rows.length;
        return { rows, rowsVersion: schemaVersion, image: bytes };
      } catch (error) {
        console.warn('Cannot read the image of the records:', error);
        await this.forgetImage();
      }
    }
    return { rows: [], rowsVersion: rowsVersion ?? null, slices: this.slices() };
  }

  /** The next start reads the records themselves, and a new image can be stored. */
  async forgetImage() {
    try {
      const transaction = this.database.transaction('about', 'readwrite');
      transaction.objectStore('about').delete('image');
      transaction.objectStore('about').delete('imageLog');
      await finished(transaction);
    } catch (error) {
      console.warn('Cannot remove the image of the records:', error);
    }
  }

  /** Gives all the records anew to whoever watches. */
  restore() {
    this.isMemoryLost = true;
    void this.forgetImage();
    void this.catchUp();
  }

  /** Tells whether anything has turned out unreadable that wasn't known before. */
  async noteUnreadable(rows: readonly StoredRow[]): Promise<boolean> {
    for (const row of rows) this.unreadable.set(idOf(row), row.json);
    if (this.unreadable.size === 0) return false;
    const transaction = this.database.transaction('about', 'readwrite');
    const about = transaction.objectStore('about');
    const known = (await answer(about.get('unreadable')).catch(() => undefined)) as
      | Map<string, string | null>
      | undefined;
    const isNew = [...this.unreadable].some(([id, text]) => known?.get(id) !== text);
    // The server's copy may take a broken text's place.
    if (isNew) about.put(new Map([...(known ?? []), ...this.unreadable]), 'unreadable');
    await finished(transaction).catch(() => undefined);
    return isNew;
  }

  /** Every request is made in this very turn: a page that is closed right after a save keeps the save. */
  commit(rows: readonly StoredRow[], wasReset: boolean) {
    // What was refused may have been stored all the same: it mustn't go along before the log is read.
    if (this.hasRefused() && this.isLost) void this.reconnect();
    const batch: Batch = {
      commit: ++this.commits,
      rows: new Map(),
      wasReset,
      isRefused: this.reconnecting !== null,
      done: Promise.resolve(),
    };
    this.changedRows += rows.length;
    if (!batch.isRefused) {
      for (const earlier of this.unstored) {
        if (!earlier.isRefused) continue;
        this.unstored.delete(earlier);
        if (wasReset) continue;
        if (earlier.wasReset) batch.rows.clear();
        batch.wasReset ||= earlier.wasReset;
        for (const [id, row] of earlier.rows) batch.rows.set(id, row);
      }
    }
    for (const row of rows) batch.rows.set(idOf(row), row);
    this.unstored.add(batch);
    if (batch.isRefused) return;

    batch.done = this.send(batch).then(
      () => {
        this.unstored.delete(batch);
        this.losses = 0;
        if (!this.isClosed) this.channel.postMessage('grew');
      },
      (error: unknown) => this.keepRefused(batch, error),
    );
  }

  async flushed(): Promise<void> {
    await this.settled();
    if (!this.hasRefused()) return;
    this.commit([], false);
    await this.settled();
    if (this.hasRefused()) throw new Error('The browser refuses to store changes');
  }

  watch(listener: (change: OutsideChange) => void) {
    this.listener = listener;
    void this.catchUp();
  }

  /** Stores what `takeImage` gives once this tab has seen the whole log. */
  async saveImage(takeImage: () => Uint8Array<ArrayBuffer>) {
    await this.catchUp();
    if (this.isMemoryLost) return;
    const { schemaVersion, seenLog } = this;
    const image: Image = { file: new Blob([takeImage()]), log: seenLog, schemaVersion };
    this.changedRows = 0;
    const transaction = this.database.transaction(STORES, 'readwrite');
    const about = transaction.objectStore('about');
    const imageLog: IDBRequest<number | undefined> = about.get('imageLog');
    const forgottenLog: IDBRequest<number | undefined> = about.get('forgottenLog');
    forgottenLog.onsuccess = () => {
      const last = imageLog.result;
      if (last !== undefined && last >= image.log) return;
      const known = last ?? forgottenLog.result ?? 0;
      about.put(image, 'image');
      about.put(image.log, 'imageLog');
      // Other tabs may still be reading the latest entries.
      about.put(known, 'forgottenLog');
      transaction.objectStore('log').delete(IDBKeyRange.upperBound(known));
    };
    await finished(transaction);
  }

  close() {
    this.isClosed = true;
    this.channel.close();
    this.database.close();
  }

  private async send({ commit, rows, wasReset }: Batch) {
    const transaction = this.database.transaction(STORES, 'readwrite');
    const store = transaction.objectStore('rows');
    const about = transaction.objectStore('about');
    if (wasReset) {
      store.clear();
      about.delete('image');
      about.delete('imageLog');
      about.delete('unreadable');
    }
    for (const [id, { json }] of rows) {
      if (json === null) store.delete(id);
      else store.put(json, id);
    }
    about.put(this.schemaVersion, 'schemaVersion');
    const entry: LogEntry = { tab: this.tab, commit, ids: [...rows.keys()], wasReset };
    transaction.objectStore('log').add(entry);
    transaction.commit();
    await finished(transaction);
  }

  private keepRefused(batch: Batch, error: unknown) {
    const all = [...this.unstored];
    for (const { rows, wasReset } of all.slice(all.indexOf(batch) + 1)) {
      if (wasReset) {
        batch.rows.clear();
        batch.wasReset = false;
      }
      for (const id of rows.keys()) batch.rows.delete(id);
    }
    batch.isRefused = true;
    if (!this.isClosed && this.isLost && this.losses < MOST_LOSSES) {
      void this.reconnect();
    } else {
      this.losses = 0;
      this.onRefused(error);
    }
  }

  private hasRefused() {
    return [...this.unstored].some(({ isRefused }) => isRefused);
  }

  /** Resolves when each commit so far is stored or refused. */
  private async settled() {
    do {
      await this.reconnecting;
      await Promise.all([...this.unstored].map(({ done }) => done));
    } while (this.reconnecting);
  }

  private use(database: IDBDatabase) {
    this.database = database;
    // At once, not with the next save: the page may be closed right after that.
    database.onclose = () => this.catchUp();
  }

  private reconnect(): Promise<void> {
    this.reconnecting ??= this.replaceConnection();
    return this.reconnecting;
  }

  /** Goes on with a new connection, and stores what the old one may have lost. */
  private async replaceConnection() {
    this.losses++;
    try {
      const database = await openDatabase(this.database.name);
      const about = database.transaction('about').objectStore('about');
      if (this.isClosed || (await answer(about.get('id'))) !== this.id) {
        database.close();
        throw new Error('These are no longer the same records');
      }
      // Whatever was on its way has to have ended, or it would be taken for newer than what is stored next.
      await Promise.all([this.catchingUp, ...[...this.unstored].map(({ done }) => done)]);
      this.use(database);
      await this.catchUp();
      this.reconnecting = null;
      if (this.hasRefused()) this.commit([], false);
    } catch (error) {
      this.reconnecting = null;
      if (this.isClosed) return;
      if (this.hasRefused()) this.onRefused(error);
      else console.warn('Cannot reach the stored records:', error);
    }
  }

  /**
   * Compares what was refused here with the log. A commit may have been stored though the browser didn't say so. What
   * other tabs have written since takes the place of the others; where this tab's edit is newer, the store commits it
   * again.
   */
  private reviseRefused(entries: readonly LogEntry[]) {
    const own = entries.filter(({ tab }) => tab === this.tab);
    const foreign = entries.filter(({ tab }) => tab !== this.tab);
    for (const batch of this.unstored) {
      if (!batch.isRefused) continue;
      if (own.some(({ commit }) => commit === batch.commit)) {
        this.unstored.delete(batch);
        continue;
      }
      // All that was there before goes anyway.
      if (batch.wasReset) return;
      if (foreign.some(({ wasReset }) => wasReset)) batch.rows.clear();
      for (const id of foreign.flatMap(({ ids }) => ids)) batch.rows.delete(id);
    }
  }

  /** What other tabs write meanwhile is in the log, which is followed from where it stood before. */
  private async *slices(): AsyncGenerator<StoredRow[]> {
    const readAfter = (id?: string) => {
      const store = this.database.transaction('rows').objectStore('rows');
      const range = id === undefined ? undefined : IDBKeyRange.lowerBound(id, true);
      return readAll(store, range, SLICE);
    };
    for (let reading = readAfter(); ; ) {
      const { ids, values } = await reading;
      if (ids.length === 0) return;
      // The browser fetches the next ones while these are worked on.
      reading = readAfter(ids.at(-1));
      this.changedRows += ids.length;
      // Whoever takes them over parses them; doing so here too would slow the start down.
      yield this.readable(ids, values, () => true);
    }
  }

  private readable(
    ids: readonly string[],
    values: readonly Value[],
    isSound = isRecord,
  ): StoredRow[] {
    return ids.flatMap((id, i) => {
      const value = values[i];
      if (value === undefined || (typeof value === 'string' && isSound(value)))
        return [toRow(id, value)];
      this.unreadable.set(id, value);
      return [];
    });
  }

  private async allRows(store: IDBObjectStore): Promise<StoredRow[]> {
    const { ids, values } = await readAll(store);
    return this.readable(ids, values);
  }

  private async rowsSince(transaction: IDBTransaction, log: number): Promise<StoredRow[]> {
    const entries = (await answer(
      transaction.objectStore('log').getAll(IDBKeyRange.lowerBound(log, true)),
    )) as LogEntry[];
    return this.rowsOf(transaction, entries);
  }

  private async rowsOf(
    transaction: IDBTransaction,
    entries: readonly LogEntry[],
  ): Promise<StoredRow[]> {
    const store = transaction.objectStore('rows');
    const ids = [...new Set(entries.flatMap(entry => entry.ids))];
    return this.readable(ids, await Promise.all(ids.map(id => read(store, id))));
  }

  /** Takes over what other tabs have committed. Resolves once this tab has seen the whole log. */
  private async catchUp(): Promise<void> {
    // Whoever starts to watch asks for everything since the records were loaded.
    if (!this.listener) return;
    this.hasNews = true;
    this.catchingUp ??= this.followLog().finally(() => {
      this.catchingUp = null;
    });
    await this.catchingUp;
  }

  private async followLog() {
    try {
      while (this.hasNews) {
        this.hasNews = false;
        await this.readLog();
      }
    } catch (error) {
      if (this.isClosed) return;
      if (this.isLost) void this.reconnect();
      else console.warn('Cannot follow other tabs:', error);
    }
  }

  private async readLog() {
    const transaction = this.database.transaction(STORES);
    const log = transaction.objectStore('log');
    const news = IDBKeyRange.lowerBound(this.seenLog, true);
    const [keys, entries, forgotten] = await Promise.all([
      answer(log.getAllKeys(news)),
      answer(log.getAll(news)) as Promise<LogEntry[]>,
      answer(transaction.objectStore('about').get('forgottenLog')) as Promise<number | undefined>,
    ]);
    this.reviseRefused(entries);
    const wasLeftBehind = this.isMemoryLost || (forgotten ?? 0) > this.seenLog;
    const lastEntry = Math.max((keys.at(-1) as number) ?? 0, this.seenLog);
    const isForeign = (entry: LogEntry) => entry.tab !== this.tab;
    if (!wasLeftBehind && !entries.some(isForeign)) {
      this.seenLog = lastEntry;
      return;
    }

    const wasReset = wasLeftBehind || entries.some(entry => isForeign(entry) && entry.wasReset);
    const rows = wasReset
      ? await this.allRows(transaction.objectStore('rows'))
      : await this.rowsOf(transaction, entries);
    // What this tab has committed since is newer than what was just read.
    const current = new Map(rows.map(row => [idOf(row), row]));
    for (const batch of this.unstored) {
      if (batch.wasReset) for (const [id, row] of current) current.set(id, { ...row, json: null });
      for (const [id, row] of batch.rows) current.set(id, row);
    }
    this.seenLog = lastEntry;
    if (this.isClosed) return;
    this.listener?.({ rows: [...current.values()], wasReset });
    this.isMemoryLost = false;
  }
}
