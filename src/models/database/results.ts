import { columnName, compileFilter } from './compileFilter';
import type { SqlValue } from './driver';
import { and, type Filter } from './filters';
import type { Table } from './table';
import type { Results, SortOrder } from './types';

type Listen = (results: LiveResults, listener: () => void) => () => void;

/** A query that is asked when it is read, and again only after its table has changed. */
export class LiveResults implements Results<object, string> {
  readonly query: string;
  private readonly where: string;
  private readonly values: SqlValue[] = [];

  constructor(
    readonly table: Table,
    private readonly startListening: Listen,
    private readonly filter: Filter<string> | null = null,
    private readonly order: readonly SortOrder<string>[] = [],
  ) {
    this.where = filter ? ` WHERE ${compileFilter(filter, table.columns, this.values)}` : '';
    const parts = order.map(
      ([column, direction]) =>
        `${columnName(column, table.columns)} ${direction === 'desc' ? 'DESC' : 'ASC'}`,
    );
    // Equal records keep one order; following the last direction lets an index serve it.
    parts.push(order.at(-1)?.[1] === 'desc' ? 'rid DESC' : 'rid');
    this.query = `${table.name}${this.where} ORDER BY ${parts.join(', ')}`;
  }

  /** Equal for equal questions. */
  get identity(): string {
    return `${this.query}\n${JSON.stringify(this.values)}`;
  }

  get rids(): readonly number[] {
    return this.table.askColumn('rid', this.query, this.values) as readonly number[];
  }

  get length(): number {
    return this.rids.length;
  }

  at(index: number): object | undefined {
    const rid = this.rids.at(index);
    return rid === undefined ? undefined : this.table.read([rid])[0];
  }

  slice(start?: number, end?: number): object[] {
    return this.table.read(this.rids.slice(start, end));
  }

  toArray(): object[] {
    return this.slice();
  }

  map<R>(fn: (record: object, index: number) => R): R[] {
    return this.toArray().map(fn);
  }

  [Symbol.iterator](): Iterator<object> {
    return this.toArray()[Symbol.iterator]();
  }

  keys(): readonly string[] {
    return this.valuesOf('remoteId') as readonly string[];
  }

  valuesOf(column: string): readonly SqlValue[] {
    return this.table.askColumn(columnName(column, this.table.columns), this.query, this.values);
  }

  sum(column: string): number {
    return (this.aggregate('SUM', column) ?? 0) as number;
  }

  max(column: string): SqlValue {
    return this.aggregate('MAX', column);
  }

  min(column: string): SqlValue {
    return this.aggregate('MIN', column);
  }

  /** Without a filter: the same results as another object. */
  filtered(filter: Filter<string> | null): LiveResults {
    const both = this.filter && filter ? and(this.filter, filter) : (filter ?? this.filter);
    return new LiveResults(this.table, this.startListening, both, this.order);
  }

  sorted(...order: SortOrder<string>[]): LiveResults {
    return new LiveResults(this.table, this.startListening, this.filter, order);
  }

  listen(listener: () => void): () => void {
    return this.startListening(this, listener);
  }

  private aggregate(name: string, column: string): SqlValue {
    const sql = `SELECT ${name}(${columnName(column, this.table.columns)}) FROM ${this.table.name}${this.where}`;
    return this.table.ask(sql, this.values)[0]![0]!;
  }
}
