import { byKey, inPlace, isEmpty, isOther, isRecord, isSame } from './layChanges';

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

/** Whether a copy with the notes `known` has the edits `mine`, or later ones in their place. */
export const isBuiltUpon = (known: readonly WrittenField[], mine: readonly WrittenField[]) =>
  mine.every(({ place, at }) => known.some(field => field.place === place && field.at >= at));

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

/**
 * What an edit was made from, with the values of `there` that were written before those here: they can't be changes
 * made since, wherever they come from.
 */
export function withOlder(
  base: unknown,
  there: unknown,
  writtenHere: readonly WrittenField[],
  writtenThere: readonly WrittenField[],
  place = '',
): unknown {
  const [here, known] = [writtenHere, writtenThere].map(fields =>
    fields.find(field => field.place === place),
  );
  if (here && known && known.at < here.at && known.print === printOf(there)) return there;
  const within = (name: string, one: unknown, other: unknown) =>
    withOlder(one, other, writtenHere, writtenThere, inPlace(place, name));
  if (Array.isArray(base) && Array.isArray(there)) {
    const stored = byKey(there);
    return [...byKey(base)].map(([key, value]) => within(key, value, stored.get(key)));
  }
  if (!isRecord(base) || !isRecord(there) || isOther(base, there)) return base;
  const fields = Object.entries(base).map(([name, value]) => [
    name,
    within(name, value, there[name]),
  ]);
  return Object.fromEntries(fields);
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
