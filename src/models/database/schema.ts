/** What a stored field may hold. The descriptions drive both the TypeScript types and the checks on every write. */
export type FieldKind = 'text' | 'int' | 'double' | 'bool' | 'date' | 'link' | 'list';

export interface Field<V = unknown, O extends boolean = boolean> {
  kind: FieldKind;
  optional: O;
  /** Shape of the nested record, or of the list's records. */
  of?: Fields;
  /** Never set: it only carries the field's type. */
  value?: V;
}

export type Fields = Readonly<Record<string, Field>>;

type OptionalKeys<F extends Fields> = {
  [K in keyof F]: F[K]['optional'] extends true ? K : never;
}[keyof F];
type ValueOf<X> = X extends Field<infer V> ? V : never;

/** The record that the fields describe. Optional fields may be left out or be null. */
export type RecordOf<F extends Fields> = {
  [K in Exclude<keyof F, OptionalKeys<F>>]: ValueOf<F[K]>;
} & { [K in OptionalKeys<F>]?: ValueOf<F[K]> | null };

const field =
  <V>(kind: FieldKind) =>
  (): Field<V, false> => ({ kind, optional: false });

export const text = field<string>('text');
export const int = field<number>('int');
export const double = field<number>('double');
export const bool = field<boolean>('bool');
export const date = field<Date>('date');

export function optional<V>(of: Field<V, false>): Field<V, true> {
  return { ...of, optional: true };
}

/** A nested record that lives inside its owner. */
export function link<T>(of: Fields): Field<T, true> {
  return { kind: 'link', optional: true, of };
}

export function list<T>(of: Fields): Field<T[], false> {
  return { kind: 'list', optional: false, of };
}

/** Null for each field that such a record may lack. */
export const emptyFields = (fields: Fields): Record<string, null> =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, { optional }]) => (optional ? [[name, null]] : [])),
  );

export type ColumnValue = string | number | boolean | Date | null | undefined;

/**
 * A top-level record type. `columns` are the figures and texts that queries filter and sort by; everything else
 * of a record stays out of the narrow table that lists scan.
 */
export interface RecordType<T extends object = object, C extends string = string> {
  name: string;
  fields: Fields;
  /** Debug lines have no key of their own. */
  primaryKey: 'remoteId' | null;
  /** Whether the sync engine carries this table, so that edits must be remembered until they are pushed. */
  synced: boolean;
  /** Places that follow from the others: everybody works them out, and nobody writes them. */
  derived?: readonly string[];
  columns: Readonly<Record<C, (record: T) => ColumnValue>>;
  /** Columns of each index, in order. */
  indexes: readonly (readonly (NoInfer<C> | 'rid' | 'remoteId')[])[];
  /** What else the columns depend on. With another one they are worked out anew. */
  columnsVariant?: string;
}

export function recordType<T extends object>() {
  return <C extends string>(type: RecordType<T, C>): RecordType<T, C> => type;
}
