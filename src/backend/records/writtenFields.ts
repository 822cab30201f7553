import { KEPT_NOTES } from '../../models/merging/serverCopy';
import { latestEdit } from '../../models/merging/stamps';
import { NEW, type Note, VERSION, type Write } from '../../models/merging/writes';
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
export function notesIn(object: StoredObject): Note[] {
  const stored = settingOf(object)?.[KEY];
  if (!Array.isArray(stored)) return [];
  return stored
    .filter(note => Array.isArray(note) && typeof note[0] === 'string')
    .map(([place, at, print]) => ({ place, at, print }));
}

/** Tells the other devices when the values were written that the object takes along. */
export function noteWritten(object: StoredObject, writes: readonly Write[]): void {
  const setting = settingOf(object);
  const written = writes.filter(({ place }) => place !== NEW);
  if (!setting || (!object.id && written.length === 0)) return;
  const known = notesIn(object).filter(({ place }) => place !== VERSION);
  const latest = latestEdit(object.updatedAt);
  // What was written here stands in the object, whatever a note of an older value says, or one from a wrong clock.
  const isOver = (note: Note) =>
    written.some(
      ({ place, print, at }) =>
        place === note.place && (print !== note.print || at >= note.at || note.at > latest),
    );
  const standing = new Map(written.map(note => [note.place, note] as [string, Note]));
  for (const note of known) if (!isOver(note)) standing.set(note.place, note);
  const lastNotes = [...standing.values()].sort((one, other) => one.at - other.at);
  const version = { place: VERSION, at: object.get(CommonFields.Updated) as number, print: '' };
  const stored = [...lastNotes.slice(-KEPT_NOTES), version].map(
    ({ place, at, print }): Stored => [place, at, print],
  );
  // By itself where it can: the client may just be signing, which is noted in the setting too.
  if (object.op(PInvoiceFields.Setting)) {
    object.set(PInvoiceFields.Setting, { ...setting, [KEY]: stored });
  } else {
    object.set(`${PInvoiceFields.Setting}.${KEY}`, stored);
  }
}
