import type { FieldKind, RecordType } from '../../models/database/schema';
import { isSame } from '../../models/merging/values';
import type { StoredObject } from './classes';
import { CommonFields } from './fields';

/**
 * Only what was changed travels. A field sent along as it was would also undo what a client did to it a moment ago.
 */
const hasAlready = (object: StoredObject, field: string, value: unknown) =>
  Boolean(object.id) && isSame(object.get(field), value);

/** Writes the value, or removes the field from the server's copy when there is none. */
export function setOrUnset(object: StoredObject, field: string, value: unknown): void {
  if (hasAlready(object, field, value)) return;
  if (value === null || value === undefined) object.unset(field);
  else object.set(field, value);
}

/** Writes what is given: null as null, while an absent value leaves the server's as it is. */
export function setGiven(object: StoredObject, field: string, value: unknown): void {
  if (value !== undefined && !hasAlready(object, field, value)) object.set(field, value);
}

type Plain = Record<string, unknown>;

const commonNames: readonly string[] = Object.values(CommonFields);

type Described = Pick<RecordType, 'fields'>;

/** What only records of this type have. */
const ownFields = ({ fields }: Described) =>
  Object.entries(fields).filter(([name]) => !commonNames.includes(name));

/**
 * Writes all fields of the record's own. Records come without their empty fields, so on an object that the server has
 * already, a missing value must be removed there: left alone it would come back with the next pull.
 */
export function writeOwnFields(object: StoredObject, type: Described, record: object): void {
  for (const [name, { optional }] of ownFields(type)) {
    const write = optional && object.id ? setOrUnset : setGiven;
    write(object, name, (record as Plain)[name]);
  }
}

/** The database insists on some fields; an object without one must not stop the whole sync. */
const missing: Partial<Record<FieldKind, unknown>> = { text: '', int: 0, double: 0, bool: false };

/** All fields of the record's own as the server has them; null clears here what is missing there. */
export function readOwnFields(object: StoredObject, type: Described): Plain {
  const stored: Plain = object.attributes;
  return Object.fromEntries(
    ownFields(type).map(([name, { kind, optional }]) => [
      name,
      stored[name] ?? (optional ? null : missing[kind]),
    ]),
  );
}

type Synced = {
  remoteId?: string;
  updated?: Date | null;
  updatedAt?: Date | null;
  deleted?: boolean;
};

export function writeCommonFields(
  object: StoredObject,
  { remoteId, updated, deleted }: Synced,
): void {
  setGiven(object, CommonFields.RemoteId, remoteId);
  setGiven(object, CommonFields.Updated, updated?.getTime());
  setGiven(object, CommonFields.Deleted, deleted);
}

/** A copy of the local record with the stamps of the server's object. */
export function withCommonFields<T extends Synced>(
  object: StoredObject,
  base: Partial<T>,
): Partial<T> {
  return {
    ...base,
    remoteId: base.remoteId || object.get(CommonFields.RemoteId),
    deleted: object.get(CommonFields.Deleted) ?? false,
    updated: new Date(object.get(CommonFields.Updated) ?? object.updatedAt),
    updatedAt: object.updatedAt,
  };
}

/** The named fields as the server has them; null clears here what is missing there. */
export function readFields(object: StoredObject, fields: readonly string[]): Plain {
  const stored: Plain = object.attributes;
  return Object.fromEntries(fields.map(field => [field, stored[field] ?? null]));
}
