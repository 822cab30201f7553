import type { ColumnValue } from './schema';

/** A condition on the columns `C` of a record type. Values are always bound, never spliced into a query's text. */
export type Filter<C extends string> =
  | {
      op: 'eq' | 'ne' | 'gt' | 'gte' | 'lt' | 'lte';
      column: C;
      value: ColumnValue;
    }
  | { op: 'contains'; column: C; text: string }
  | { op: 'in'; column: C; values: readonly (string | number)[] }
  | { op: 'and' | 'or'; filters: readonly Filter<C>[] }
  | { op: 'not'; filter: Filter<C> };

const compare =
  (op: 'eq' | 'ne' | 'gt' | 'gte' | 'lt' | 'lte') =>
  <C extends string>(column: C, value: ColumnValue): Filter<C> => ({
    op,
    column,
    value,
  });

/** Equal; `eq(column, null)` finds empty fields. */
export const eq = compare('eq');
/** Not equal; an empty field differs from every value. */
export const ne = compare('ne');
export const gt = compare('gt');
export const gte = compare('gte');
export const lt = compare('lt');
export const lte = compare('lte');

/** The column holds the text, in any letter case. For text columns that are made for searching. */
export const contains = <C extends string>(column: C, text: string): Filter<C> => ({
  op: 'contains',
  column,
  text,
});
export const isIn = <C extends string>(
  column: C,
  values: readonly (string | number)[],
): Filter<C> => ({
  op: 'in',
  column,
  values,
});
export const and = <C extends string>(...filters: Filter<C>[]): Filter<C> => ({
  op: 'and',
  filters,
});
export const or = <C extends string>(...filters: Filter<C>[]): Filter<C> => ({
  op: 'or',
  filters,
});
/** True wherever the condition is not: also where it can't be judged because a field is empty. */
export const not = <C extends string>(filter: Filter<C>): Filter<C> => ({
  op: 'not',
  filter,
});
/** For texts stored as they are, such as days. */
export const startsWith = <C extends string>(column: C, prefix: string): Filter<C> =>
  and(gte(column, prefix), lt(column, `${prefix}\uffff`));
