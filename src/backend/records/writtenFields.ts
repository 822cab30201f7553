import { KEPT, lastOfEach, VERSION, type WrittenField } from '../../models/writtenFields';
import type { StoredObject } from './classes';
import { CommonFields, PInvoiceFields } from './fields';

/** In the document's setting, whose keys everybody passes on: the class itself knows one time for all fields. */
const KEY = 'written';

type Stored = [place: string, at: number, print: string];

const settingOf = (object: StoredObject) =>
  object.get(PInvoiceFields.Setting) as { written?: Stored[] } | undefined;

/** The setting to send, with the notes that the server's has: they are no reason to write it anew. */
export function withNotes(object: StoredObject, setting?: Record<string, unknown>) {
  const notes = settingOf(object)?.[KEY];
  return setting && notes ? { ...setting, [KEY]: notes } : setting;
}

/** When the fields of a document were written, as far as their writers told. */
export function writtenIn(object: StoredObject): WrittenField[] {
  const stored = settingOf(object)?.[KEY];
  if (!Array.isArray(stored)) return [];
  return stored
    .filter(note => Array.isArray(note) && typeof note[0] === 'string')
    .map(([place, at, print]) => ({ place, at, print }));
}

/** Tells the other devices when the edits were made that the object takes along. */
export function noteWritten(object: StoredObject, written: readonly WrittenField[]): void {
  const setting = settingOf(object);
  if (!setting || (!object.id && written.length === 0)) return;
  const known = [...writtenIn(object).filter(({ place }) => place !== VERSION), ...written].sort(
    (one, other) => one.at - other.at,
  );
  const version = { place: VERSION, at: object.get(CommonFields.Updated) as number, print: '' };
  const stored = [...lastOfEach(known).slice(-KEPT), version].map(
    ({ place, at, print }): Stored => [place, at, print],
  );
  // By itself where it can: the client may just be signing, which is noted in the setting too.
  if (object.dirty(PInvoiceFields.Setting)) {
    object.set(PInvoiceFields.Setting, { ...setting, [KEY]: stored });
  } else {
    object.set(`${PInvoiceFields.Setting}.${KEY}`, stored);
  }
}
