import {
  afterEdit,
  afterLook,
  afterSave,
  beforeSave,
  hasNewsFor,
  isSettled,
  type Rules,
} from '../merging/edits';
import { layChanges } from '../merging/merge';
import type { Stamps } from '../merging/stamps';
import { isSame } from '../merging/values';
import { ALL, writeOfAll } from '../merging/writes';
import { mergeRecord } from './codec';
import type { Driver, OpenedFile, StoredRow } from './driver';
import { Listeners } from './listeners';
import { RPullPosition, type TableName } from './records';
import { LiveResults } from './results';
import type { RecordType } from './schema';
import { type StoredRecord, Table, UNPUSHED, WATCHED } from './table';
import type { Draft, Received, RecordStore, Results, Sent, Writer } from './types';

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

/** An edit made in the very moment that the stored version is stamped with gets a time of its own. */
function withOwnTime<T extends object>(draft: T, stored?: object): T {
  const { updated } = draft as Partial<Synced>;
  const known = (stored as Synced | undefined)?.updated;
  const isAnother = updated && known && updated !== known && updated.getTime() === known.getTime();
  return isAnother ? { ...draft, updated: new Date(updated.getTime() + 1) } : draft;
}

/** What one transaction has done so far. */
interface Changes {
  touched: Map<Table, Set<number>>;
  rows: Map<string, StoredRow>;
  wasReset: boolean;
}

type Plain = Record<string, unknown>;

const noChanges = (): Changes => ({ touched: new Map(), rows: new Map(), wasReset: false });

export class Store implements RecordStore {
  generation = 0;
  private readonly tables = new Map<string, Table>();
  private readonly listeners = new Listeners();
  private changes: Changes | null = null;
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
    return this.keysWith(name, UNPUSHED);
  }

  watched(name: TableName): string[] {
    return this.keysWith(name, WATCHED);
  }

  private keysWith(name: TableName, state: number): string[] {
    const rows = this.table(name).ask(`SELECT remoteId FROM ${name} WHERE unpushed = ${state}`, []);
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
    const other = this.table(table).entryIn(json);
    const isLater = (own.record as Synced).updated > (other.record as Synced).updated;
    return hasNewsFor(own, other) && (isLater || !hasNewsFor(other, own));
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
    upsert: <T extends object, C extends string>(type: RecordType<T, C>, draft: Draft<T>): T => {
      const table = this.table(type.name);
      const key = type.synced && (draft as Partial<Synced>).remoteId;
      const own = key ? withOwnTime(draft, table.find(key)?.record) : draft;
      const entry = table.put(own, (before, record) =>
        type.synced ? afterEdit(before, record, type.derived) : { isUnpushed: false },
      );
      return entry.record as T;
    },

    receive: <T extends object, C extends string>(
      type: RecordType<T, C>,
      { record, madeFrom, notes }: Received<T>,
      rules: Rules<T> = { timeOf: updated => updated },
      isAboutToGo = false,
    ) => {
      const table = this.table(type.name);
      const entry = table.find((record as Partial<Synced>).remoteId ?? '');
      if (entry?.isUnpushed && !isAboutToGo) return;
      const over = (madeFrom === undefined ? entry?.record : madeFrom) as Plain | null | undefined;
      const copy = mergeRecord(type.fields, over ?? null, record as Plain, type.name);
      const now = entry?.record as Plain | undefined;
      const isEdit = entry?.isUnpushed && now!.updated !== over?.updated;
      // What was noted here since, and is nobody else's business, stays.
      const there = now && over && now !== over && !isEdit ? layChanges(over, copy, now) : copy;
      const { rid, key } = entry ?? { rid: 0, key: there.remoteId as string };
      const known = entry ?? { record: there, isUnpushed: false };
      const next = { rid, key, ...afterLook(known, there as T, notes, rules) };
      if (!isSame(entry, next)) table.store({ ...next, record: Object.freeze(next.record) });
    },

    send: <T extends object, C extends string>(
      type: RecordType<T, C>,
      remoteId: string,
      timeOf: Rules<T>['timeOf'] = updated => updated,
    ): Sent<T> => {
      const table = this.table(type.name);
      const entry = beforeSave(table.find(remoteId)!, timeOf);
      // Checked once more: it may have been stored before the server's rules were known.
      const record = mergeRecord(type.fields, null, entry.record as Plain, type.name);
      table.store({ ...entry, record, isUnpushed: true });
      return { version: record as T, written: entry.writes ?? [] };
    },

    confirm: <T extends object, C extends string>(
      type: RecordType<T, C>,
      sent: T,
      updatedAt?: Date,
    ) => {
      const table = this.table(type.name);
      const entry = table.find((sent as unknown as Synced).remoteId);
      if (!entry?.isUnpushed) return;
      const saved = afterSave(entry, sent, updatedAt);
      table.store({ ...saved, record: Object.freeze(saved.record) });
    },

    settle: <T extends object, C extends string>(
      type: RecordType<T, C>,
      remoteIds: readonly string[],
      lookedAt: number,
    ) => {
      const table = this.table(type.name);
      for (const key of remoteIds) {
        const entry = table.find(key);
        if (entry && isSettled(entry, lookedAt)) table.store({ ...entry, writes: undefined });
      }
    },

    giveWay: <T extends object, C extends string>(type: RecordType<T, C>, remoteId: string) => {
      const table = this.table(type.name);
      const entry = table.find(remoteId);
      const writes = entry?.writes?.filter(({ savedAt }) => !savedAt);
      if (entry) table.store({ ...entry, writes, versions: undefined });
    },

    claim: <T extends object, C extends string>(type: RecordType<T, C>, remoteId: string) => {
      const table = this.table(type.name);
      if (!table.find(remoteId)) return;
      const updated = new Date();
      this.writer.upsert(type, { remoteId, updated } as unknown as Draft<T>);
      const entry = table.find(remoteId)!;
      const writes = [...(entry.writes ?? []), writeOfAll(updated.getTime(), ALL)];
      table.store({ ...entry, writes });
    },

    remove: <T extends object, C extends string>(results: Results<T, C>) => {
      const { table, rids } = results as unknown as LiveResults;
      for (const key of results.keys())
        this.changes!.rows.set(`${table.name}/${key}`, { table: table.name, key, json: null });
      table.removeAll(rids);
      this.touch(table, rids);
    },
  };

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
