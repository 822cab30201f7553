import { isSame, layChanges, withSent } from '../layChanges';
import {
  isBuiltUpon,
  isUndone,
  lastOfEach,
  VERSION,
  type WrittenField,
  writtenFields,
} from '../writtenFields';
import { mergeRecord } from './codec';
import type { Driver, OpenedFile, StoredRow } from './driver';
import { Listeners } from './listeners';
import { RPullPosition, type TableName } from './records';
import { LiveResults } from './results';
import type { RecordType } from './schema';
import { editTime, nextVersion, type Stamps } from './stamps';
import { type Entry, type Save, type StoredRecord, Table } from './table';
import type { Draft, Received, RecordStore, Results, Sent, Weighing, Writer } from './types';

export interface StoreOptions {
  tables: readonly unknown[];
  schemaVersion: number;
  /** Rewrites the stored records of an older version; tells which it changed. */
  migrate?: (fromVersion: number, records: MigrationRecords) => void;
  /** Told of every commit, for engines that keep the durable copy elsewhere. */
  onCommit?: (rows: StoredRow[], wasReset: boolean) => void;
  flushed: () => Promise<void>;
}

/** What a migration sees: the records as they were written, old fields included. */
export interface MigrationRecords {
  /** Calls back with each record of a type; returning a record replaces it. */
  rewrite(table: TableName, change: (old: StoredRecord) => StoredRecord | undefined): void;
}

interface Synced extends Stamps {
  remoteId: string;
}

/** How many versions of a record are remembered that may still reach the server. */
const SENT_VERSIONS = 3;

const RECENT_SAVES = 50;
/** A save takes no longer to reach the server. */
const ON_ITS_WAY = 60_000;

/** An edit made in the very moment that the stored version is stamped with gets a time of its own. */
function withOwnTime<T extends object>(draft: T, stored?: object): T {
  const { updated } = draft as Partial<Synced>;
  const known = (stored as Synced | undefined)?.updated;
  const isAnother = updated && known && updated !== known && updated.getTime() === known.getTime();
  return isAnother ? { ...draft, updated: new Date(updated.getTime() + 1) } : draft;
}

const hasSameEdit = (one: object, other: object) =>
  (one as Synced).updated.getTime() === (other as Synced).updated.getTime();

/** What one transaction has done so far. */
interface Changes {
  touched: Map<Table, Set<number>>;
  rows: Map<string, StoredRow>;
  wasReset: boolean;
}

/** When the entry's edit was truly made: in any case after the copy that it was made from. */
function trueTime({ record, base }: Entry, timeOf: (updated: Date) => Date) {
  const time = timeOf((record as Synced).updated);
  const before = base ? editTime(base as Synced) : 0;
  return time.getTime() > before ? time : nextVersion(new Date(before));
}

/** The entry's record and fields with the true times of their edits. */
const inTime = (entry: Entry, timeOf: (updated: Date) => Date) => ({
  record: entry.isTimed ? entry.record : { ...entry.record, updated: trueTime(entry, timeOf) },
  written: (entry.written ?? []).map(field =>
    field.isTimed ? field : { ...field, at: timeOf(new Date(field.at)).getTime(), isTimed: true },
  ),
});

/** The times of all that was written into a record here, with those of the edit that makes it `record`. */
function typedFields({ record: before, written = [] }: Entry, record: object) {
  const at = (record as Synced).updated.getTime();
  const typed = writtenFields({ ...before, updated: null }, { ...record, updated: null }, at);
  return lastOfEach([...written, ...typed]);
}

const versionIn = (written: readonly WrittenField[]) =>
  written.find(({ place }) => place === VERSION)?.at;

/** Not so a copy that the backend changed since, or took back to an older version together with its notes. */
const isNotedBy = (written: readonly WrittenField[], copy: object) =>
  versionIn(written) === (copy as Synced).updated.getTime();

/** Whether a device made the copy since `base`, though a client may have paid after that. */
const isMadeSince = (base: object, written: readonly WrittenField[], copy: object) =>
  isNotedBy(written, copy) || (versionIn(written) ?? 0) > editTime(base as Synced);

/**
 * The server can't refuse a save that was made from an older copy. When another device's has run over the last one
 * from here, that is an edit again which the server doesn't have.
 */
function withLostSave(
  entry: Entry | null,
  saved: Save | undefined,
  there: object,
  written?: readonly WrittenField[],
) {
  if (!entry || !saved || hasSameEdit(saved.version, there)) return entry;
  const { base, version } = saved;
  const [before, after] = [version, there] as [Synced, Synced];
  const isSoonAfter =
    (after.updatedAt?.getTime() ?? 0) - (before.updatedAt?.getTime() ?? 0) < ON_ITS_WAY;
  const isLost = written
    ? base &&
      isMadeSince(base, written, there) &&
      (!isBuiltUpon(written, saved.written) ||
        isUndone(base, version, saved.written, there, written))
    : // Without notes only the time tells: whoever had known of our edit would have made his after it.
      isSoonAfter && editTime(after) < editTime(before);
  if (!isLost) return entry;
  return {
    ...entry,
    isUnpushed: true,
    isTimed: entry.isUnpushed ? entry.isTimed : true,
    written: lastOfEach([...saved.written, ...(entry.written ?? [])]),
    base,
    // Nobody can have made a copy of a new record.
    sent: [...(base ? [version] : []), ...(entry.sent ?? [])],
    saved,
  };
}

/** Another device's save may run over several from here at once: the last one then stands for all of them. */
function withEarlier(earlier: Save | undefined, { base, version, written }: Save): Save {
  const [before, after] = [earlier?.version, version] as [Synced | undefined, Synced];
  const isSoonAfter =
    (after.updatedAt?.getTime() ?? 0) - (before?.updatedAt?.getTime() ?? 0) < ON_ITS_WAY;
  if (!earlier?.base || !base || !isSoonAfter) return { base, version, written };
  return {
    // Without what the earlier ones had changed.
    base: layChanges(earlier.version, earlier.base, base),
    version,
    written: lastOfEach([...earlier.written, ...written]),
  };
}

type Plain = Record<string, unknown>;

const noChanges = (): Changes => ({ touched: new Map(), rows: new Map(), wasReset: false });

export class Store implements RecordStore {
  generation = 0;
  private readonly tables = new Map<string, Table>();
  private readonly listeners = new Listeners();
  private changes: Changes | null = null;
  /** Another device's save may still be on its way when ours has been looked at once. */
  private readonly recentSaves = new Map<string, Save>();
  private readonly file: { driver: Driver };

  constructor(
    opened: OpenedFile,
    private readonly options: StoreOptions,
  ) {
    this.file = { driver: opened.driver };
    for (const type of options.tables as RecordType<object, string>[]) {
      const table = new Table(this.file, type, (...stored) => this.record(...stored));
      this.tables.set(type.name, table);
    }
    this.setUp(opened);
  }

  all<T extends object, C extends string>(type: RecordType<T, C>): Results<T, C> {
    const results = new LiveResults(this.table(type.name), this.listeners.add);
    return results as unknown as Results<T, C>;
  }

  get<T extends object, C extends string>(type: RecordType<T, C>, remoteId: string): T | null {
    return (this.table(type.name).find(remoteId)?.record as T) ?? null;
  }

  write<R>(change: (writer: Writer) => R): R {
    // A write within a write belongs to the outer one.
    if (this.changes) return change(this.writer);
    return this.transaction(() => change(this.writer));
  }

  greatest(name: TableName, column: 'updated' | 'updatedAt'): Date | null {
    const value = new LiveResults(this.table(name), this.listeners.add).max(column);
    return value === null ? null : new Date(value);
  }

  unpushed(name: TableName): string[] {
    const rows = this.table(name).ask(`SELECT remoteId FROM ${name} WHERE unpushed = 1`, []);
    return rows.map(row => row[0] as string);
  }

  hasUnpushed(): boolean {
    return [...this.tables.keys()].some(name => this.unpushed(name as TableName).length > 0);
  }

  isEmpty(): boolean {
    return [...this.tables.values()].every(
      table =>
        table.name === RPullPosition.name ||
        table.ask(`SELECT 1 FROM ${table.name} LIMIT 1`, []).length === 0,
    );
  }

  flushed(): Promise<void> {
    return this.options.flushed();
  }

  /** Removes every record of every type. */
  reset() {
    this.generation++;
    this.transaction(() => this.clear());
  }

  /** Takes over what another tab committed. */
  applyOutside(rows: readonly StoredRow[], wasReset: boolean) {
    if (wasReset) this.generation++;
    const overtaken = wasReset ? [] : rows.filter(row => this.hasNewerEdit(row));
    this.transaction(() => {
      if (wasReset) this.clear();
      this.take(rows.filter(row => !overtaken.includes(row)));
    }, false);
    // The other tabs have to hear of the edit again, after this.
    if (overtaken.length > 0) {
      this.write(() => {
        for (const { table, key } of overtaken)
          this.table(table).store(this.table(table).find(key)!);
      });
    }
  }

  /** Another tab may confirm or replace a record before it hears of the edit just made here. */
  private hasNewerEdit({ table, key, json }: StoredRow): boolean {
    const own = json === null ? null : this.tables.get(table)?.find(key);
    if (!json || !own?.isUnpushed) return false;
    return (own.record as Synced).updated.getTime() > JSON.parse(json).updated;
  }

  /** Goes on with a fresh file in place of a damaged one. Whoever watches results keeps watching. */
  reopen(openFresh: () => OpenedFile) {
    this.generation++;
    this.close();
    const opened = openFresh();
    this.file.driver = opened.driver;
    for (const table of this.tables.values()) table.forget();
    this.setUp(opened);
    this.listeners.announce(new Map([...this.tables.values()].map(table => [table, new Set()])));
  }

  close() {
    this.file.driver.close();
  }

  private readonly writer: Writer = {
    upsert: <T extends object, C extends string>(
      type: RecordType<T, C>,
      draft: Draft<T>,
      isInTime = false,
    ): T => {
      const table = this.table(type.name);
      const key = type.synced && (draft as Partial<Synced>).remoteId;
      const own = key ? withOwnTime(draft, table.find(key)?.record) : draft;
      const entry = table.put(own, (before, record) => {
        if (!type.synced) return { isUnpushed: false };
        const isEdit = !before || !hasSameEdit(before.record, record);
        const written = before && isEdit ? typedFields(before, record) : before?.written;
        const { base, sent, saved, isTimed, isUnpushed } = before ?? {};
        if (isUnpushed) {
          return { isUnpushed, base, sent, saved, written, isTimed: isEdit ? isInTime : isTimed };
        }
        const isOnServer = Boolean((before?.record as Synced | undefined)?.updatedAt);
        return isEdit
          ? {
              isUnpushed: true,
              isTimed: isInTime,
              saved,
              written,
              base: isOnServer ? before!.record : undefined,
            }
          : { isUnpushed: false, saved };
      });
      return entry.record as T;
    },

    receive: <T extends object, C extends string>(
      type: RecordType<T, C>,
      { record, madeFrom, written: notes }: Received<T>,
      weighing?: Weighing<T>,
    ): boolean => {
      const table = this.table(type.name);
      const stored = table.find((record as Partial<Synced>).remoteId ?? '');
      const over = (madeFrom === undefined ? stored?.record : madeFrom) as Plain | null | undefined;
      const there = mergeRecord(type.fields, over ?? null, record as Plain, type.name);
      const place = `${type.name}/${there.remoteId}`;
      const saved = stored?.saved ?? this.recentSaves.get(place);
      const entry = withLostSave(stored, saved, there, notes);
      const writtenThere = notes ?? [];
      const isLost = entry !== stored;
      const isOver = notes && saved && !isMadeSince(saved.base ?? saved.version, notes, there);
      if (isLost || isOver) this.recentSaves.delete(place);
      if (entry?.isUnpushed && !weighing) {
        if (isLost) table.store(entry);
        return false;
      }
      const { rid, key } = entry ?? { rid: 0, key: there.remoteId as string };
      if (!entry?.isUnpushed) {
        const isFollowed = !entry || !over || entry.record === over;
        const next = isFollowed ? there : layChanges(over, there, entry.record as Plain);
        if (!entry || entry.saved || !isSame(entry.record, next)) {
          table.store({ rid, key, record: Object.freeze(next), isUnpushed: false });
        }
        return true;
      }
      const { record: here, written } = inTime(entry, weighing!.timeOf);
      const versions = entry.sent ?? [];
      const sent = versions.findLast(version => hasSameEdit(version, there));
      const base = sent ?? entry.base ?? versions[0];
      if (sent) {
        // As good as the answer that got lost.
        const inIt = written.filter(field => isBuiltUpon(writtenThere, [field]));
        const found = { base: entry.base, version: there, written: inIt };
        this.noteSave(place, withEarlier(saved, found));
      }
      const stamps = { updatedAt: there.updatedAt };
      const both = {
        ...weighing!.weigh({
          base: base && (withSent(base, versions, there) as T),
          here: here as T,
          there: there as T,
          isKnown: Boolean(sent) || isSame((here as Synced).updatedAt, there.updatedAt),
          wasSent: versions.length > 0,
          writtenHere: written,
          writtenThere,
        }),
        ...stamps,
      };
      // Another device's save may have left an edit from here, but not the note of when it was made.
      const isNoted =
        !isMadeSince(base ?? there, writtenThere, there) || isBuiltUpon(writtenThere, written);
      const isThere = isNoted && isSame({ ...both, updated: null }, { ...there, updated: null });
      table.store(
        isThere
          ? { rid, key, record: there, isUnpushed: false }
          : {
              rid,
              key,
              record: Object.freeze(both),
              isUnpushed: true,
              isTimed: true,
              written,
              base: there,
            },
      );
      return true;
    },

    send: <T extends object, C extends string>(
      type: RecordType<T, C>,
      remoteId: string,
      timeOf: Weighing<T>['timeOf'] = updated => updated,
    ): Sent<T> => {
      const table = this.table(type.name);
      const entry = table.find(remoteId)!;
      // Checked once more: it may have been stored before the server's rules were known.
      const timed = inTime(entry, timeOf);
      const record = mergeRecord(type.fields, null, timed.record as Plain, type.name);
      const sent = [...(entry.sent ?? []), record].slice(-SENT_VERSIONS);
      const state = { isUnpushed: true, isTimed: true, written: timed.written, sent };
      const stored = table.store({ ...entry, record, ...state });
      return { version: stored.record as T, written: timed.written };
    },

    confirm: <T extends object, C extends string>(
      type: RecordType<T, C>,
      sent: T,
      updatedAt?: Date,
    ) => {
      const table = this.table(type.name);
      const entry = table.find((sent as unknown as Synced).remoteId);
      if (!entry?.isUnpushed) return;
      const stamp = updatedAt ? { updatedAt } : {};
      const { rid, key, base, written } = entry;
      const record = Object.freeze({ ...entry.record, ...stamp });
      const version = { ...sent, ...stamp };
      const latest = updatedAt?.getTime() ?? Number.POSITIVE_INFINITY;
      const inIt = (written ?? [])
        .filter(({ isTimed }) => isTimed)
        .map(field => ({ ...field, at: Math.min(field.at, latest) }));
      const place = `${type.name}/${key}`;
      const saved = withEarlier(entry.saved ?? this.recentSaves.get(place), {
        base,
        version,
        written: inIt,
      });
      this.noteSave(place, saved);
      table.store(
        hasSameEdit(entry.record, sent)
          ? { rid, key, record, isUnpushed: false, saved }
          : { rid, key, record, isUnpushed: true, written, base: version, saved },
      );
    },

    remove: <T extends object, C extends string>(results: Results<T, C>) => {
      const { table, rids } = results as unknown as LiveResults;
      for (const key of results.keys())
        this.changes!.rows.set(`${table.name}/${key}`, { table: table.name, key, json: null });
      table.removeAll(rids);
      this.touch(table, rids);
    },
  };

  private noteSave(place: string, save: Save) {
    this.recentSaves.delete(place);
    this.recentSaves.set(place, save);
    const [oldest] = this.recentSaves.keys();
    if (this.recentSaves.size > RECENT_SAVES) this.recentSaves.delete(oldest!);
  }

  private table(name: string): Table {
    const table = this.tables.get(name);
    if (!table) throw new Error(`No such table: ${name}`);
    return table;
  }

  private record(table: Table, { rid, key }: { rid: number; key: string }, json: string) {
    this.touch(table, [rid]);
    if (this.options.onCommit)
      this.changes?.rows.set(`${table.name}/${key}`, { table: table.name, key, json });
  }

  private touch(table: Table, rids: readonly number[]) {
    const touched = this.changes?.touched;
    const known = touched?.get(table) ?? new Set();
    for (const rid of rids) known.add(rid);
    touched?.set(table, known);
  }

  private clear() {
    this.recentSaves.clear();
    for (const table of this.tables.values()) {
      table.clear();
      this.touch(table, []);
    }
    this.changes!.rows.clear();
    this.changes!.wasReset = true;
  }

  private take(rows: readonly StoredRow[]) {
    for (const { table: name, key, json } of rows) {
      const table = this.tables.get(name);
      if (!table) continue;
      const entry = json === null ? table.find(key) : table.putJson(key, json);
      if (json === null && entry) {
        table.removeAll([entry.rid]);
        this.touch(table, [entry.rid]);
      }
    }
  }

  private transaction<R>(change: () => R, isOwn = true): R {
    const { driver } = this.file;
    const changes = noChanges();
    driver.exec('BEGIN IMMEDIATE');
    this.changes = changes;
    let result: R;
    try {
      result = change();
      driver.exec('COMMIT');
    } catch (error) {
      this.undo();
      throw error;
    } finally {
      this.changes = null;
    }
    if (isOwn && (changes.rows.size > 0 || changes.wasReset)) {
      this.options.onCommit?.([...changes.rows.values()], changes.wasReset);
    }
    this.listeners.announce(changes.touched);
    return result;
  }

  private undo() {
    try {
      this.file.driver.exec('ROLLBACK');
    } catch {
      // A full disk makes the engine roll back by itself.
    }
    for (const table of this.tables.values()) table.forget();
  }

  /** Creates the tables, takes over the records kept elsewhere and brings older ones up to date. */
  private setUp({ driver, rows, rowsVersion }: OpenedFile) {
    const { schemaVersion, migrate } = this.options;
    const fileVersion = driver.all('PRAGMA user_version', [])[0]![0] as number;
    const version = rowsVersion ?? (fileVersion || schemaVersion);
    const signature = [...this.tables.values()].map(table => table.signature).join('|');

    this.transaction(() => {
      driver.exec('CREATE TABLE IF NOT EXISTS about(signature TEXT)');
      const [about] = driver.all('SELECT signature FROM about', []);
      const tables = [...this.tables.values()];
      if (version < schemaVersion) {
        for (const table of tables) table.takeOld(rows);
        migrate?.(version, this.migrationRecords());
        for (const table of tables) table.rebuild();
      } else if (!about) {
        for (const table of tables) table.createFrom(rows);
      } else {
        // An earlier preparation has done this, unless it was cut short.
        const stored = String(about[0]).split('|');
        tables.forEach((table, i) => {
          for (const _step of table.refresh(stored[i]));
        });
        this.take(rows);
      }
      if (about?.[0] !== signature) {
        driver.exec('DELETE FROM about');
        driver.run('INSERT INTO about VALUES(?)', [signature]);
      }
      driver.exec(`PRAGMA user_version = ${schemaVersion}`);
    }, version < schemaVersion);
  }

  private migrationRecords(): MigrationRecords {
    return {
      rewrite: (name, change) => {
        for (const row of this.table(name).rewriteOld(change))
          this.changes!.rows.set(`${name}/${row.key}`, row);
      },
    };
  }
}
