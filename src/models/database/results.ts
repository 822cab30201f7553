import { columnName, compileFilter } from './compileFilter';
import type { SqlValue } from './driver';
import { and, type Filter } from './filters';
import type { Table } from './table';
import type { Group, Results, SortOrder } from './types';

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
    const sql = `SELECT COUNT(*) FROM ${this.table.name}${this.where}`;
    return this.table.ask(sql, this.values)[0]![0] as number;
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

  groupedBy(column: string, sums: readonly string[] = [], beginning?: number): Group<string>[] {
    const name = columnName(column, this.table.columns);
    const columns = sums.map(sum => columnName(sum, this.table.columns));
    const list = (write: (column: string, i: number) => string) => columns.map(write).join('');
    // By whole values first: an index has those in order, while beginnings have to be sorted.
    const whole = `SELECT ${name} AS value, COUNT(*) AS n${list((column, i) => `, TOTAL(${column}) AS s${i}`)} FROM ${this.table.name}${this.where} GROUP BY ${name}`;
    const sql =
      beginning === undefined
        ? `${whole} ORDER BY ${name}`
        : `SELECT substr(value, 1, ${Number(beginning)}), SUM(n)${list((_, i) => `, TOTAL(s${i})`)} FROM (${whole}) GROUP BY 1 ORDER BY 1`;
    return this.table.ask(sql, this.values).map(([shared, count, ...totals]) => ({
      value: shared as Group<string>['value'],
      count: count as number,
      sums: Object.fromEntries(sums.map((sum, i) => [sum, totals[i] as number])),
    }));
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
