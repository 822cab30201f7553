import type { Rules } from '../merging/edits';
import type { Note, Write } from '../merging/writes';
import type { Filter } from './filters';
import type { TableName, TableRecords } from './records';
import type { RecordType } from './schema';

export interface Group<C extends string> {
  value: string | number | null;
  count: number;
  sums: Record<C, number>;
}

export type SortOrder<C extends string> = readonly [column: C, direction: 'asc' | 'desc'];

/**
 * A live set of records: every reading reflects the commits so far. Records handed out are frozen snapshots;
 * copy them (`removeObjectPrototype`) to edit, and save the copy.
 */
export interface Results<T extends object, C extends string = string> extends Iterable<T> {
  readonly length: number;
  at(index: number): T | undefined;
  slice(start?: number, end?: number): T[];
  toArray(): T[];
  map<R>(fn: (record: T, index: number) => R): R[];
  /** Sum of a column; empty fields are left out. */
  sum(column: C): number;
  /**
   * The values of a column, or their beginnings of so many letters, in order; each with how many records share it
   * and the sums of other columns over them.
   */
  groupedBy<S extends C>(column: C, sums?: readonly S[], beginning?: number): readonly Group<S>[];
  max(column: C): number | string | null;
  min(column: C): number | string | null;
  filtered(filter: Filter<C | 'remoteId'>): Results<T, C>;
  /** Replaces the order; empty values come first when ascending. */
  sorted(...order: SortOrder<C>[]): Results<T, C>;
  /** Keys of the records, without reading the records themselves. */
  keys(): readonly string[];
  /** One column of all records, without reading the records themselves. */
  valuesOf(column: C): readonly (number | string | null)[];
  /**
   * Called once after the commits of a turn that changed this set: a record came, went, moved or changed.
   * Gives back the function that ends it.
   */
  listen(listener: () => void): () => void;
}

/** A record to store: absent fields keep what is stored, null clears. */
export type Draft<T extends object> = Partial<T>;

/** A record that came from the server. */
export interface Received<T extends object> {
  record: Draft<T>;
  /** The copy here that `record` was made from. What was noted in it since stays. */
  madeFrom?: T | null;
  /** What the server's copy tells of when its fields were written; nothing for records without room for that. */
  notes?: readonly Note[];
}

/** A record on its way to the server, with the times of the edits in it. */
export interface Sent<T extends object> {
  version: T;
  written: readonly Write[];
}

/** Changes within one transaction. They are kept or lost together. */
export interface Writer {
  /**
   * Stores a record and gives it back. When this changes `updated` of a synced record, the record joins the
   * unpushed set; a change that leaves `updated` alone is nobody else's business.
   */
  upsert<T extends object, C extends string>(type: RecordType<T, C>, record: Draft<T>): T;
  /**
   * Stores what came from the server, together with what was written here. The record is unpushed if that isn't what
   * the server has. One with an edit that the server doesn't have is left alone, unless it `isAboutToGo` there.
   */
  receive<T extends object, C extends string>(
    type: RecordType<T, C>,
    received: Received<T>,
    rules?: Rules<T>,
    isAboutToGo?: boolean,
  ): void;
  /** Notes that a record is about to be sent, and gives the version that is. */
  send<T extends object, C extends string>(
    type: RecordType<T, C>,
    remoteId: string,
    timeOf?: Rules<T>['timeOf'],
  ): Sent<T>;
  /** The server has this version, saved at `updatedAt`. What was typed since still has to go there. */
  confirm<T extends object, C extends string>(
    type: RecordType<T, C>,
    sent: T,
    updatedAt?: Date,
  ): void;
  /** All that the server had by then has been seen here: older saves need no more looking after. */
  settle<T extends object, C extends string>(
    type: RecordType<T, C>,
    remoteIds: readonly string[],
    lookedAt: number,
  ): void;
  /** The backend brings an older version back: nothing that was written here before stands against it. */
  giveWay<T extends object, C extends string>(type: RecordType<T, C>, remoteId: string): void;
  /** All of the record counts as written now, so that no device's older edit of it comes back. */
  claim<T extends object, C extends string>(type: RecordType<T, C>, remoteId: string): void;
  /** Removes records for good. User records are never removed, only marked `deleted`. */
  remove<T extends object, C extends string>(results: Results<T, C>): void;
}

export interface RecordStore {
  all<T extends object, C extends string>(type: RecordType<T, C>): Results<T, C>;
  /** The frozen record with this key, deleted or not. */
  get<T extends object, C extends string>(type: RecordType<T, C>, remoteId: string): T | null;
  /** Runs `change` in one transaction; if it throws, nothing of it stays. */
  write<R>(change: (writer: Writer) => R): R;
  /** Greatest `updated` or `updatedAt` of a table, deleted records included. */
  greatest(table: TableName, column: 'updated' | 'updatedAt'): Date | null;
  /** Keys of the records whose last edit the server hasn't confirmed. */
  unpushed(table: TableName): string[];
  /** Keys of those that were sent, while another device's save may still run over them. */
  watched(table: TableName): string[];
  hasUnpushed(): boolean;
  /** Rises with every reset. Work that began under another generation must not write any more. */
  readonly generation: number;
  isEmpty(): boolean;
  /** Resolves when everything committed so far is safe on disk; rejects when it could not be stored. */
  flushed(): Promise<void>;
}

export type TableOf<N extends TableName> = RecordType<TableRecords[N]>;
