import type { Edit, EditState } from '../merging/edits';
import { fromOlder, type OlderEdit } from '../merging/olderEdits';
import { fromStoredRecord, mergeRecord, toStoredRecord } from './codec';
import { toSqlValue } from './compileFilter';
import type { Driver, SqlValue, StoredRow } from './driver';
import type { RecordType } from './schema';

/** Raise this when a column keeps its name but holds something else, so that stored columns are worked out anew. */
const COLUMNS_VERSION = 4;

/** A record with what only the store needs to know of it. */
export interface Entry extends Edit {
  rid: number;
  key: string;
}

/** A record as its JSON holds it: dates as milliseconds, empty fields absent. */
export type StoredRecord = Record<string, unknown>;

/** As many records as are worked out anew within one frame or two, on a slow phone too. */
const STEP = 200;
/** How many decoded records a table keeps at hand. */
const CACHE_SIZE = 5000;
/** What the column `unpushed` says. A watched record was sent, but another device's save may still run over it. */
export const [UNPUSHED, WATCHED] = [1, 2];
/** Names that no field can have, beside the record's own in its JSON. */
const KEY = '~key';
const UNPUSHED_EDIT = '~unpushed';
const TIMED = '~timed';
const WRITES = '~writes';
const KNOWN = '~known';
const VERSIONS = '~versions';
const SENT_VERSION = '~sentVersion';
/** Only in files of older versions. */
const [BASE, SENT, WRITTEN] = ['~base', '~sent', '~written'];

let linesMade = 0;
/** Key for records that have none of their own; unique also between browser tabs. */
const makeKey = () => `${Date.now()}-${linesMade++}-${Math.random().toString(36).slice(2)}`;

/**
 * One record type in two SQL tables: a narrow one with the columns that queries look at, and one with the whole
 * records as JSON. Lists thus never drag all the documents' text through memory.
 */
export class Table {
  readonly name: string;
  readonly columns: ReadonlySet<string>;
  /** Rises with every change, so that results know when to look again. */
  version = 0;
  private readonly entries = new Map<string, Entry>();
  private readonly byRid = new Map<number, Entry>();
  private readonly answers = new Map<string, { version: number; answer: unknown }>();
  private readonly columnNames: string[];
  private readonly upsertSql: string;

  constructor(
    /** The open file; a damaged one is replaced while the app runs. */
    private readonly file: { driver: Driver },
    readonly type: RecordType<object, string>,
    private readonly onStored: (table: Table, entry: Entry, json: string) => void,
  ) {
    this.name = type.name;
    this.columnNames = Object.keys(type.columns);
    this.columns = new Set(['remoteId', 'unpushed', ...this.columnNames]);
    const names = [...this.columns].map(name => `"${name}"`);
    this.upsertSql =
      `INSERT INTO ${this.name}(rid, ${names}) VALUES(?, ${names.map(() => '?')}) ` +
      `ON CONFLICT(rid) DO UPDATE SET ${names.map(name => `${name}=excluded.${name}`)} RETURNING rid`;
  }

  private get driver(): Driver {
    return this.file.driver;
  }

  /** Tells whether stored columns still mean what the code expects. */
  get signature(): string {
    return `${COLUMNS_VERSION}${this.type.columnsVariant ?? ''}:${this.columnNames}:${this.type.indexes.join(';')}`;
  }

  create() {
    this.createTables();
    this.createIndexes();
  }

  createTables() {
    const columns = this.columnNames.map(name => `, "${name}"`).join('');
    this.driver.exec(
      `CREATE TABLE IF NOT EXISTS ${this.name}_j(rid INTEGER PRIMARY KEY, j TEXT NOT NULL)`,
    );
    this.driver.exec(
      `CREATE TABLE IF NOT EXISTS ${this.name}(rid INTEGER PRIMARY KEY, remoteId TEXT UNIQUE NOT NULL, unpushed INTEGER${columns})`,
    );
  }

  private createIndexes() {
    for (const createIndex of this.indexes()) this.driver.exec(createIndex);
  }

  /** What creates the indexes, one by one. */
  indexes(): string[] {
    return [
      `CREATE INDEX IF NOT EXISTS ${this.name}_unpushed ON ${this.name}(unpushed) WHERE unpushed = 1`,
      ...this.type.indexes.map((index, i) => {
        const names = index.map(name => `"${name}"`);
        return `CREATE INDEX IF NOT EXISTS ${this.name}_${i} ON ${this.name}(${names})`;
      }),
    ];
  }

  /** Works the narrow table out anew from the records. */
  rebuild() {
    for (const _step of this.rebuildInSteps());
  }

  /** Brings a table that was made for another signature up to date. Between two steps others may have their turn. */
  *refresh(stored = ''): Generator<void> {
    if (stored === this.signature) return;
    const columnsOf = (signature: string) => signature.slice(0, signature.lastIndexOf(':'));
    if (columnsOf(stored) === columnsOf(this.signature)) yield* this.replaceIndexes();
    else yield* this.rebuildInSteps();
  }

  private *rebuildInSteps(): Generator<void> {
    this.driver.exec(`DROP TABLE IF EXISTS ${this.name}`);
    this.createTables();
    let done = 0;
    for (const [rid] of this.driver.all(`SELECT rid FROM ${this.name}_j`, [])) {
      const [row] = this.driver.all(`SELECT j FROM ${this.name}_j WHERE rid = ?`, [rid!]);
      this.writeColumns(this.decode(rid as number, row![0] as string));
      done += 1;
      if (done % STEP === 0) yield;
    }
    yield* this.replaceIndexes();
    this.forget();
  }

  private *replaceIndexes(): Generator<void> {
    const old = this.driver.all(
      `SELECT name FROM sqlite_master WHERE type = 'index' AND tbl_name = ? AND sql IS NOT NULL`,
      [this.name],
    );
    for (const [name] of old) this.driver.exec(`DROP INDEX "${name}"`);
    for (const createIndex of this.indexes()) {
      yield;
      this.driver.exec(createIndex);
    }
  }

  /** Creates the table with these records in it. The indexes come last: that is far quicker. */
  createFrom(rows: readonly StoredRow[]) {
    this.createTables();
    for (const { table, json } of rows) {
      if (table === this.name && json) this.insertStored(json);
    }
    this.createIndexes();
  }

  /** Adds a record that isn't there yet. */
  insertStored(json: string) {
    const rid = this.writeColumns(this.decode(0, json));
    this.driver.run(`INSERT INTO ${this.name}_j(rid, j) VALUES(?, ?)`, [rid, json]);
  }

  /** Takes over records of an older version as they are; `rebuild` has to follow. */
  takeOld(rows: readonly StoredRow[]) {
    this.driver.exec(
      `CREATE TABLE IF NOT EXISTS ${this.name}_j(rid INTEGER PRIMARY KEY, j TEXT NOT NULL)`,
    );
    for (const { table, json } of rows) {
      if (table === this.name && json)
        this.driver.run(`INSERT INTO ${this.name}_j(j) VALUES(?)`, [json]);
    }
  }

  /** Changes records as they were written, old fields included. Gives the rewritten ones. */
  rewriteOld(change: (old: StoredRecord) => StoredRecord | undefined): StoredRow[] {
    const rewritten: StoredRow[] = [];
    for (const [rid] of this.driver.all(`SELECT rid FROM ${this.name}_j`, [])) {
      const [row] = this.driver.all(`SELECT j FROM ${this.name}_j WHERE rid = ?`, [rid!]);
      const old = JSON.parse(row![0] as string) as StoredRecord;
      const changed = change(old);
      if (!changed) continue;
      const isEdit = this.type.synced && changed.updated !== old.updated;
      const edit = { [UNPUSHED_EDIT]: 1, [WRITES]: undefined, [BASE]: undefined };
      const json = JSON.stringify(isEdit ? { ...changed, ...edit } : changed);
      this.driver.run(`UPDATE ${this.name}_j SET j = ? WHERE rid = ?`, [json, rid!]);
      rewritten.push({ table: this.name, key: (old[KEY] ?? old.remoteId) as string, json });
    }
    return rewritten;
  }

  find(key: string): Entry | null {
    const known = this.entries.get(key);
    if (known) return known;
    const [row] = this.driver.all(
      `SELECT rid, (SELECT j FROM ${this.name}_j WHERE rid = n.rid) FROM ${this.name} n WHERE remoteId = ?`,
      [key],
    );
    return row ? this.remember(this.decode(row[0] as number, row[1] as string)) : null;
  }

  /** The records with these row ids, in their order. */
  read(rids: readonly number[]): object[] {
    const missing = rids.filter(rid => !this.byRid.has(rid));
    const found = new Map<number, Entry>();
    if (missing.length) {
      const rows = this.driver.all(
        `SELECT rid, j FROM ${this.name}_j WHERE rid IN (SELECT value FROM json_each(?))`,
        [JSON.stringify(missing)],
      );
      for (const [rid, json] of rows)
        found.set(rid as number, this.decode(rid as number, json as string));
    }
    const records = rids.map(rid => (found.get(rid) ?? this.byRid.get(rid))!.record);
    for (const entry of found.values()) this.remember(entry);
    return records;
  }

  /** Stores the draft over what is there. Gives the new entry; the caller announces it. */
  put(draft: object, editState: (before: Entry | null, record: object) => EditState): Entry {
    const key = this.type.primaryKey ? (draft as { remoteId?: unknown }).remoteId : makeKey();
    const before = typeof key === 'string' ? this.find(key) : null;
    const record = mergeRecord(
      this.type.fields,
      before?.record as Record<string, unknown> | null,
      draft as Record<string, unknown>,
      this.name,
    );
    return this.store({
      rid: before?.rid ?? 0,
      key: key as string,
      record,
      ...editState(before, record),
    });
  }

  store(entry: Entry): Entry {
    const stored = { ...entry, rid: this.writeColumns(entry) };
    const json = this.encode(stored);
    this.driver.run(`INSERT OR REPLACE INTO ${this.name}_j(rid, j) VALUES(?, ?)`, [
      stored.rid,
      json,
    ]);
    this.version++;
    this.onStored(this, stored, json);
    return this.remember(stored);
  }

  /** What a row says that was written elsewhere. */
  entryIn(json: string): Entry {
    return this.decode(0, json);
  }

  /** Takes over a row that was written elsewhere. */
  putJson(key: string, json: string): Entry {
    return this.store({ ...this.decode(this.find(key)?.rid ?? 0, json), key });
  }

  removeAll(rids: readonly number[]) {
    const list = [JSON.stringify(rids)];
    this.driver.run(`DELETE FROM ${this.name} WHERE rid IN (SELECT value FROM json_each(?))`, list);
    this.driver.run(
      `DELETE FROM ${this.name}_j WHERE rid IN (SELECT value FROM json_each(?))`,
      list,
    );
    this.forget();
  }

  /** The records that exist nowhere else, as far as they can still be read. */
  rescueUnpushed(): StoredRow[] {
    const attempt = <Found>(read: () => Found[]): Found[] => {
      try {
        return read();
      } catch {
        return [];
      }
    };
    const rids = attempt(() =>
      this.driver.all(`SELECT rid FROM ${this.name} WHERE unpushed = 1`, []),
    );
    // One by one: a damaged page takes only its own records along.
    return rids.flatMap(([rid]) =>
      attempt(() => {
        const [row] = this.driver.all(`SELECT j FROM ${this.name}_j WHERE rid = ?`, [rid!]);
        const json = row![0] as string;
        return [{ table: this.name, key: this.decode(0, json).key, json }];
      }),
    );
  }

  clear() {
    this.driver.exec(`DELETE FROM ${this.name}`);
    this.driver.exec(`DELETE FROM ${this.name}_j`);
    this.forget();
  }

  /** Rows of a query over the narrow table. Equal questions between two changes are asked once. */
  ask(sql: string, values: SqlValue[]): SqlValue[][] {
    return this.answer(sql, values, () => this.driver.all(sql, values));
  }

  /**
   * One column of a query's rows. They come as a single text, because fetching thousands of rows one by one takes
   * the browser's engine many times as long.
   */
  askColumn(column: string, query: string, values: SqlValue[]): readonly SqlValue[] {
    const sql = `SELECT json_group_array(${column}) FROM (SELECT ${column} FROM ${query})`;
    return this.answer(sql, values, () =>
      JSON.parse(this.driver.all(sql, values)[0]![0] as string),
    );
  }

  private answer<Answer>(sql: string, values: SqlValue[], find: () => Answer): Answer {
    const question = values.length ? `${sql}\n${JSON.stringify(values)}` : sql;
    const known = this.answers.get(question);
    if (known?.version === this.version) return known.answer as Answer;
    const answer = find();
    // What was typed into a search is not asked again; don't let it pile up.
    if (this.answers.size > 200) this.answers.clear();
    this.answers.set(question, { version: this.version, answer });
    return answer;
  }

  /** After a rollback nothing remembered can be trusted. */
  forget() {
    this.version++;
    this.entries.clear();
    this.byRid.clear();
    this.answers.clear();
  }

  private encode(entry: Entry): string {
    const { fields } = this.type;
    const stored = toStoredRecord(fields, entry.record as StoredRecord);
    if (entry.isUnpushed) stored[UNPUSHED_EDIT] = 1;
    if (entry.isTimed) stored[TIMED] = 1;
    // A save that changed nothing has an empty list. Left out, it would pass for an edit by an older version of the app.
    if (entry.isUnpushed || entry.writes?.length) stored[WRITES] = entry.writes ?? [];
    if (entry.knownAt) stored[KNOWN] = entry.knownAt;
    if (entry.versions?.length) stored[VERSIONS] = entry.versions;
    if (entry.sentVersion) stored[SENT_VERSION] = entry.sentVersion;
    if (!this.type.primaryKey) stored[KEY] = entry.key;
    return JSON.stringify(stored);
  }

  private decode(rid: number, json: string): Entry {
    const stored = JSON.parse(json) as StoredRecord;
    const read = (record: unknown) => fromStoredRecord(this.type.fields, record as StoredRecord);
    const entry: Entry = {
      rid,
      key: (stored[KEY] ?? stored.remoteId) as string,
      record: read(stored),
      isUnpushed: stored[UNPUSHED_EDIT] === 1,
    };
    if (this.type.synced && entry.isUnpushed && !stored[WRITES]) {
      const older: OlderEdit = {
        base: stored[BASE] ? read(stored[BASE]) : undefined,
        sent: (stored[SENT] as unknown[] | undefined)?.map(read),
        written: stored[WRITTEN] as OlderEdit['written'],
        isTimed: Boolean(stored[TIMED]),
      };
      return { ...entry, ...fromOlder(entry.record, older) };
    }
    if (stored[TIMED]) entry.isTimed = true;
    if (stored[WRITES]) entry.writes = stored[WRITES] as EditState['writes'];
    if (stored[KNOWN]) entry.knownAt = stored[KNOWN] as number;
    if (stored[VERSIONS]) entry.versions = stored[VERSIONS] as number[];
    if (stored[SENT_VERSION]) entry.sentVersion = stored[SENT_VERSION] as number;
    return entry;
  }

  private writeColumns({ rid, key, record, isUnpushed, writes }: Entry): number {
    const values = this.columnNames.map(name => toSqlValue(this.type.columns[name]!(record)));
    const [row] = this.driver.all(this.upsertSql, [
      rid || null,
      key,
      isUnpushed ? UNPUSHED : writes?.length ? WATCHED : 0,
      ...values,
    ]);
    return row![0] as number;
  }

  private remember(entry: Entry): Entry {
    // Lines of the debug log are written once and hardly ever read.
    if (!this.type.primaryKey) return entry;
    if (this.entries.size >= CACHE_SIZE) {
      this.entries.clear();
      this.byRid.clear();
    }
    this.entries.set(entry.key, entry);
    this.byRid.set(entry.rid, entry);
    return entry;
  }
}
