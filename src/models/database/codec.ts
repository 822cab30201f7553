import type { Field, Fields } from './schema';

type Plain = Record<string, unknown>;

/** A record that the database refuses, such as one without a required field. */
export class InvalidRecordError extends Error {
  override name = 'InvalidRecordError';
}

// The server refuses a record that holds one of these, for ever. Pasted texts bring them along.
// oxlint-disable-next-line no-control-regex
const unstorable = /[\u0000-\u0008\u000b\u000c\u000e-\u001f\u007f]/g;
/** Half of an emoji that was cut in two. */
const half = /[\ud800-\udfff]/gu;

function checkScalar(field: Field, value: unknown, path: string): unknown {
  switch (field.kind) {
    case 'text':
      if (typeof value === 'string') return value.replace(unstorable, '').replace(half, '');
      break;
    case 'bool':
      if (typeof value === 'boolean') return value;
      break;
    case 'date':
      if (value instanceof Date) {
        if (!Number.isNaN(value.getTime())) return value;
        if (field.optional) return null;
      }
      break;
    default:
      if (typeof value === 'number') {
        // JSON has no such numbers; a figure that can't be worked out is an empty one.
        if (!Number.isFinite(value) && field.optional) return null;
        if (Number.isFinite(value)) return field.kind === 'int' ? Math.trunc(value) : value;
      }
  }
  throw new InvalidRecordError(`${path} must be a ${field.kind}, not ${typeof value}`);
}

function mergeField(field: Field, stored: unknown, value: unknown, path: string): unknown {
  if (value === stored && stored !== undefined) return stored;
  if (value == null) {
    if (field.optional) return null;
    throw new InvalidRecordError(`${path} is required`);
  }
  if (!field.of) return checkScalar(field, value, path);
  if (field.kind === 'link')
    return mergeNested(field.of, stored as Plain | null, value as Plain, path);

  if (!Array.isArray(value)) throw new InvalidRecordError(`${path} must be a list`);
  const before = new Map((stored as Plain[] | undefined)?.map(record => [record.remoteId, record]));
  return Object.freeze(
    value.map((record, index) =>
      mergeNested(field.of!, before.get(record?.remoteId), record, `${path}[${index}]`),
    ),
  );
}

/** A nested record with the key of the stored one changes it field by field; any other takes its place. */
function mergeNested(
  fields: Fields,
  stored: Plain | null | undefined,
  value: Plain,
  path: string,
): Plain {
  if (value === stored) return value;
  if (typeof value !== 'object' || value === null)
    throw new InvalidRecordError(`${path} must be a record`);
  const isSame = fields.remoteId && stored?.remoteId === value.remoteId;
  return mergeRecord(fields, isSame ? stored! : null, value, path);
}

/** Lays a draft over the stored record: absent fields keep their value, null clears. The result is complete and frozen. */
export function mergeRecord(
  fields: Fields,
  stored: Plain | null,
  draft: Plain,
  path: string,
): Plain {
  const merged: Plain = {};
  for (const name in fields) {
    const given = draft[name];
    merged[name] =
      given === undefined && stored
        ? stored[name]
        : mergeField(fields[name]!, stored?.[name], given, `${path}.${name}`);
  }
  return Object.freeze(merged);
}

function toStored(field: Field, value: unknown): unknown {
  if (value instanceof Date) return value.getTime();
  if (!field.of) return value;
  return Array.isArray(value)
    ? value.map(record => toStoredRecord(field.of!, record))
    : toStoredRecord(field.of, value as Plain);
}

/** The record as JSON keeps it: dates as milliseconds, empty fields left out. */
export function toStoredRecord(fields: Fields, record: Plain): Plain {
  const stored: Plain = {};
  for (const name in fields) {
    const value = record[name];
    if (value != null) stored[name] = toStored(fields[name]!, value);
  }
  return stored;
}

function fromStored(field: Field, value: unknown): unknown {
  if (value === undefined || value === null)
    return field.kind === 'list' ? Object.freeze([]) : null;
  if (field.kind === 'date') return new Date(value as number);
  if (!field.of) return value;
  return Array.isArray(value)
    ? Object.freeze(value.map(record => fromStoredRecord(field.of!, record)))
    : fromStoredRecord(field.of, value as Plain);
}

export function fromStoredRecord(fields: Fields, stored: Plain): Plain {
  const record: Plain = {};
  for (const name in fields) record[name] = fromStored(fields[name]!, stored[name]);
  return Object.freeze(record);
}
