import type { DatabaseTrouble } from './trouble';

export type SqlValue = string | number | null;

/** A synchronous SQL engine. Statements are prepared once for each text. */
export interface Driver {
  exec(sql: string): void;
  run(sql: string, values: SqlValue[]): void;
  all(sql: string, values: SqlValue[]): SqlValue[][];
  close(): void;
}

/** A record as it is kept: `json` is null once the record is gone. */
export interface StoredRow {
  table: string;
  key: string;
  json: string | null;
}

/** What another tab did to the same file. */
export interface OutsideChange {
  rows: StoredRow[];
  /** Everything was removed before these rows were written. */
  wasReset: boolean;
}

export interface OpenedFile {
  driver: Driver;
  /** Schema version at which `rows` were written; null for a file without any. */
  rowsVersion: number | null;
  /** Records that the driver's file doesn't hold yet. */
  rows: StoredRow[];
}

/** Puts records that are kept elsewhere into a fresh file. Gives those that it could not read. */
export type Fill = (
  driver: Driver,
  slices: AsyncIterable<readonly StoredRow[]>,
) => Promise<StoredRow[]>;

/** Brings the tables of a stored file up to date with this version of the app. Tells whether they were not. */
export type Refresh = (driver: Driver) => Promise<boolean>;

/** Where database files live on this platform. */
export interface Storage {
  /**
   * Does what takes long, so that `open` doesn't. Tells what the user has to know, and fails when there are records
   * that can't be reached.
   */
  prepare(
    file: string,
    schemaVersion: number,
    fill: Fill,
    refresh: Refresh,
  ): Promise<DatabaseTrouble | undefined>;
  open(file: string): OpenedFile;
  /**
   * Moves a damaged file out of the way, so that nothing of it is ever overwritten. Tells whether records may be
   * missing from now on.
   */
  setAside(file: string): boolean;
  /** The next `open` finds nothing, and what was set aside goes too. */
  remove(file: string): void;
  /** Told of each commit, for engines that keep the durable copy elsewhere. */
  committed?(file: string, rows: StoredRow[], wasReset: boolean): void;
  /** Resolves when every commit so far is safe; rejects while one could not be stored. */
  flushed(file: string): Promise<void>;
  /** Calls back with what other tabs commit. */
  watch?(file: string, listener: (change: OutsideChange) => void): void;
}

/** Whether an error of the engine means that the file itself is broken. */
export function isDamagedFile(error: unknown): boolean {
  return error instanceof Error && /not a database|malformed/i.test(error.message);
}
