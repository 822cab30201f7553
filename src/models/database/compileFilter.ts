import type { SqlValue } from './driver';
import type { Filter } from './filters';
import { foldText } from './foldText';
import type { ColumnValue } from './schema';

const operators = { eq: '=', ne: 'IS NOT', gt: '>', gte: '>=', lt: '<', lte: '<=' } as const;

export function toSqlValue(value: ColumnValue): SqlValue {
  if (value === undefined || value === null) return null;
  if (typeof value === 'boolean') return value ? 1 : 0;
  return value instanceof Date ? value.getTime() : value;
}

/** Turns a condition into SQL. Column names are checked against the table; values go into `values`. */
export function compileFilter(
  filter: Filter<string>,
  columns: ReadonlySet<string>,
  values: SqlValue[],
): string {
  const inner = (part: Filter<string>) => compileFilter(part, columns, values);

  switch (filter.op) {
    case 'and':
    case 'or':
      if (filter.filters.length === 0) return filter.op === 'and' ? '1' : '0';
      return `(${filter.filters.map(inner).join(filter.op === 'and' ? ' AND ' : ' OR ')})`;
    case 'not':
      // Plain NOT would drop the records whose column is empty.
      return `(${inner(filter.filter)}) IS NOT TRUE`;
  }

  const column = columnName(filter.column, columns);
  switch (filter.op) {
    case 'contains':
      values.push(foldText(filter.text));
      return `instr(${column}, ?) > 0`;
    case 'in':
      // One bound list: the statement stays the same for any number of values.
      values.push(JSON.stringify(filter.values));
      return `${column} IN (SELECT value FROM json_each(?))`;
    default: {
      const value = toSqlValue(filter.value);
      if (value === null && filter.op === 'eq') return `${column} IS NULL`;
      values.push(value);
      return `${column} ${operators[filter.op]} ?`;
    }
  }
}

export function columnName(name: string, columns: ReadonlySet<string>): string {
  if (!columns.has(name)) throw new Error(`No such column: ${name}`);
  return `"${name}"`;
}
