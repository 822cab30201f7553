import { changesOf, isOrder, isWithin } from './places';
import { isEmpty, isRecord } from './values';

/** What everybody can know of a value: when it was written. Documents carry such notes on the server. */
export interface Note {
  /** Where the value stands: `title`, `setting/comment`, `items/<line>/rate`. */
  place: string;
  at: number;
  /** Names the value: not everybody who writes leaves a note, so the note may speak of another one. */
  print: string;
}

/** A value that somebody wrote on this device. */
export interface Write extends Note {
  /** What it took the place of, as far as the server may still have that. */
  replaced: readonly string[];
  /** `at` has been put right, as far as this device's clock is wrong. So it has been, or is about to be, sent. */
  isTimed?: true;
  /** When the server got it, by its own clock. */
  savedAt?: number;
  /** When this device had written here before: this write is later, whatever the clock says. */
  after: number;
  /** No edit in the copy that its author saw can be later than this. */
  seenAt: number;
}

/** The place of a note that speaks of the whole record: the backend took it back to an older version. */
export const ALL = '*';
/** The place of a write that made the record. It is no news to others. */
export const NEW = '+';
/** The place of a note that tells when the version was edited that its writer saved. */
export const VERSION = '';

export function printOf(value: unknown): string {
  const says = isRecord(value) ? [value.remoteId, value.clientRemoteId] : value;
  let sum = 0;
  for (const letter of isEmpty(says) ? '' : JSON.stringify(says)) {
    sum = (Math.imul(sum, 31) + letter.codePointAt(0)!) | 0;
  }
  return (sum >>> 0).toString(36);
}
const NOTHING = printOf(null);

/** Whether a note at `around` speaks of all that `place` is a part of. */
const isAbout = (around: string, place: string) =>
  around === place || around === ALL || around === NEW || isWithin(place, around);

/** The last note that speaks of this value: of itself, of anything in it, or of what it is a part of. */
export function noteOf<N extends Note>(
  notes: readonly N[],
  place: string,
  value: unknown,
): N | undefined {
  const speaks = (note: N) => {
    if (isOrder(place)) return note.place === place;
    if (note.place === place) return note.print === printOf(value);
    // Only who removed something can tell that it is gone.
    if (isEmpty(value)) return false;
    if (isAbout(note.place, place)) return note.print !== NOTHING;
    return isWithin(note.place, place);
  };
  return notes.reduce<N | undefined>(
    (last, note) => (speaks(note) && !(last && last.at > note.at) ? note : last),
    undefined,
  );
}

export const writeOfAll = (at: number, place = NEW): Write => ({
  place,
  at,
  print: place,
  replaced: [],
  after: 0,
  seenAt: 0,
});

/** The writes of a record after one more edit. `derived` fields follow from the others, and nobody writes them. */
export function withEdit(
  writes: readonly Write[],
  before: object | undefined,
  after: object,
  at: number,
  { derived = [], seenAt = 0 }: { derived?: readonly string[]; seenAt?: number } = {},
): Write[] {
  if (!before) return [writeOfAll(at)];
  const changes = changesOf(before, after).filter(({ place }) => !derived.includes(place));
  const now = changes.map((change): Write => {
    const { place } = change;
    const print = printOf(change.after);
    const earlier = writes.find(write => write.place === place);
    // What was typed over before it could be sent, nobody will ever meet.
    const wasSent = !earlier || earlier.isTimed;
    const replaced = [...(earlier?.replaced ?? []), ...(wasSent ? [printOf(change.before)] : [])];
    const touched = writes.filter(
      write => isAbout(write.place, place) || isWithin(write.place, place),
    );
    const after = Math.max(0, ...touched.map(write => (write.isTimed ? write.at : write.after)));
    return { place, at, print, replaced: [...new Set(replaced)], after, seenAt };
  });
  const isOver = ({ place }: Write) =>
    changes.some(change => change.place === place || isWithin(place, change.place));
  return [...writes.filter(write => !isOver(write)), ...now];
}
