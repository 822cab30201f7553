import { byKey, inPlace, isEmpty, isOther, isRecord, isSame, keysInOrder } from './layChanges';

/** When one field of a record was last written, so that two devices' edits of it can be compared. */
export interface WrittenField {
  /** Where it is in the record: `title`, `setting/comment`, `items/<line>/rate`. */
  place: string;
  at: number;
  /** Tells whether the value is still the one written then: not everybody who writes notes it. */
  print: string;
  /** `at` has been put right, as far as the device's clock was wrong. */
  isTimed?: boolean;
}

function printOf(value: unknown): string {
  const says = isRecord(value)
    ? Object.entries(value)
        .filter(([, each]) => !isEmpty(each))
        .sort()
    : value;
  let sum = 0;
  for (const letter of isEmpty(says) ? '' : JSON.stringify(says)) {
    sum = (Math.imul(sum, 31) + letter.codePointAt(0)!) | 0;
  }
  return (sum >>> 0).toString(36);
}

/** The fields in which `after` differs. */
export function writtenFields(
  before: unknown,
  after: unknown,
  at: number,
  place = '',
): WrittenField[] {
  if (isSame(before, after)) return [];
  const within = (name: string, one: unknown, other: unknown) =>
    writtenFields(one, other, at, inPlace(place, name));
  if (Array.isArray(before) && Array.isArray(after)) {
    const [old, now] = [byKey(before), byKey(after)];
    const keys = [...new Set([...old.keys(), ...now.keys()])];
    return keys.flatMap(key => within(key, old.get(key), now.get(key)));
  }
  if (isRecord(before) && isRecord(after) && !isOther(before, after)) {
    return Object.keys(after).flatMap(name => within(name, before[name], after[name]));
  }
  return [{ place, at, print: printOf(after) }];
}

/** Each field once, with the last that is told of it. */
export const lastOfEach = (fields: readonly WrittenField[]): WrittenField[] => [
  ...new Map(fields.map(field => [field.place, field])).values(),
];

/** The place of a note that speaks of the whole version: whoever noted it saved that version. */
export const VERSION = '';

/** So many notes travel with a document, the newest: only edits of devices that were apart are ever compared. */
export const KEPT = 100;

/** Whether a copy with the notes `known` has the edits `mine`, or later ones in their place. */
export function isBuiltUpon(known: readonly WrittenField[], mine: readonly WrittenField[]) {
  const fields = known.filter(({ place }) => place !== VERSION);
  // Older notes have made room for newer ones.
  const since = fields.length < KEPT ? 0 : Math.min(...fields.map(({ at }) => at));
  return mine.every(
    ({ place, at }) =>
      (since && at <= since) || fields.some(field => field.place === place && field.at >= at),
  );
}

/** These follow from the rest: everybody works them out, and nobody writes them. */
const FIGURES = ['subtotal', 'taxAmount', 'total', 'balanceDue'];

/**
 * Whether one of the edits made from `base` to `version` is noted with the copy `there`, which has the old value all
 * the same: somebody who didn't know of the edit saved between its writer and whoever passed the note on.
 */
export function isUndone(
  base: object,
  version: object,
  written: readonly WrittenField[],
  there: object,
  known: readonly WrittenField[],
): boolean {
  const differs = (from: object) =>
    new Set(writtenFields(from, there, 0).map(({ place }) => place));
  const [fromOld, fromNew] = [differs(base), differs(version)];
  return written.some(
    ({ place, at }) =>
      !FIGURES.includes(place) &&
      fromNew.has(place) &&
      !fromOld.has(place) &&
      known.some(field => field.place === place && field.at === at),
  );
}

/** When the value at this place was written, or anything around or within it. */
export function lastWritten(
  fields: readonly WrittenField[],
  place: string,
  value: unknown,
): number | undefined {
  const times = fields
    .filter(field =>
      field.place === place
        ? field.print === printOf(value)
        : field.place.startsWith(`${place}/`) || place.startsWith(`${field.place}/`),
    )
    .map(({ at }) => at);
  return times.length > 0 ? Math.max(...times) : undefined;
}

/**
 * What the edits of `mine` were made from, once notes tell which of two values at a place is the later one: a value of
 * `there` that was written before those here can't be a change made since, wherever it comes from. One that was written
 * after them is a change, though it may look like what was there at first: a line that was sent from here (`wasSent`) and
 * that somebody has taken out again.
 */
export function withNotedOrder(
  base: unknown,
  mine: unknown,
  there: unknown,
  writtenHere: readonly WrittenField[],
  writtenThere: readonly WrittenField[],
  wasSent: boolean,
  place = '',
): unknown {
  const isWritten = (fields: readonly WrittenField[], value: unknown) =>
    fields.some(field => field.place === place && field.print === printOf(value));
  const hereAt = lastWritten(writtenHere, place, mine) ?? Number.NaN;
  const thereAt = lastWritten(writtenThere, place, there) ?? Number.NaN;
  if (thereAt < hereAt && isWritten(writtenHere, mine)) return there;
  if (wasSent && hereAt < thereAt && isWritten(writtenThere, there)) return mine;
  const within = (name: string, ...[one, own, other]: unknown[]) =>
    withNotedOrder(one, own, other, writtenHere, writtenThere, wasSent, inPlace(place, name));
  if (Array.isArray(base) && Array.isArray(mine) && Array.isArray(there)) {
    const [before, now, stored] = [byKey(base), byKey(mine), byKey(there)];
    const entries = new Map(
      [...before.keys(), ...now.keys(), ...stored.keys()].map(key => [
        key,
        within(key, before.get(key), now.get(key), stored.get(key)),
      ]),
    );
    const order = new Map(keysInOrder(before, stored).map(key => [key, true]));
    return keysInOrder(order, now)
      .map(key => entries.get(key))
      .filter(entry => entry !== undefined);
  }
  if (!isRecord(base) || !isRecord(there) || isOther(base, there)) return base;
  const own = isRecord(mine) ? mine : {};
  const fields = Object.entries(base).map(([name, value]) => [
    name,
    within(name, value, own[name], there[name]),
  ]);
  return Object.fromEntries(fields);
}
