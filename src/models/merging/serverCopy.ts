import { editTime, latestEdit, type Stamps } from './stamps';
import { ALL, type Note, noteOf, VERSION, type Write } from './writes';

/** How many notes a document has room for on the server. */
export const KEPT_NOTES = 100;

/** A record as the server has it, with what it tells of when its values were written. */
export interface ServerCopy {
  editedAt: number;
  /** No note of it can be right that tells a later time. */
  latest: number;
  /** Of its values; nothing for records without room for that: there, all values are as old as the copy. */
  notes?: readonly Note[];
  /** When the version was edited that a device saved last; 0 where none has left a note. */
  version: number;
  /** Nobody has written since without leaving notes, as the backend and other programs do. */
  isByDevice: boolean;
}

export function serverCopy(record: object, notes?: readonly Note[]): ServerCopy {
  const stamps = record as Stamps;
  const version = notes?.find(({ place }) => place === VERSION)?.at ?? 0;
  return {
    editedAt: editTime(stamps),
    latest: latestEdit(stamps.updatedAt),
    notes: notes?.filter(({ place }) => place !== VERSION),
    version,
    isByDevice: version === stamps.updated.getTime(),
  };
}

/** Whether the backend has taken the record back to an older one of these versions, together with its notes. */
export function isTakenBack(versions: readonly number[], copy: ServerCopy): boolean {
  const { version, isByDevice } = copy;
  if (isByDevice || version === versions.at(-1)) return false;
  return version < versions[0]! || versions.includes(version);
}

/** When the value there was written, or the whole record was taken back; nothing if nobody has noted it. */
export function notedAt(copy: ServerCopy, place: string, value: unknown): number | undefined {
  const note = copy.notes && noteOf(copy.notes, place, value);
  return note && Math.min(Math.max(note.at, allNotedAt(copy)), copy.latest);
}

/** Whether the writer's clock was ahead when he noted it, so that the note says nothing. */
export function isNotedAhead(copy: ServerCopy, place: string, value: unknown): boolean {
  const note = copy.notes && noteOf(copy.notes, place, value);
  return Boolean(note && note.at > copy.latest);
}

export const allNotedAt = ({ notes = [] }: ServerCopy) =>
  notes.find(({ place }) => place === ALL)?.at ?? 0;

/** Whether the copy tells of the write, or of a later one in its place, as far as it has room. */
export function tellsOf({ notes, latest }: ServerCopy, { place, at }: Write): boolean {
  if (!notes) return true;
  const isFull = notes.length >= KEPT_NOTES;
  return (
    (isFull && notes.every(note => at <= note.at)) ||
    notes.some(
      note => (note.place === place || note.place === ALL) && note.at >= at && note.at <= latest,
    )
  );
}
