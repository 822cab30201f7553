import { byKey, isOther, isRecord, isSame } from './values';

// A place is where a value stands in a record: `title`, `setting/comment`, `items/<line>/rate`.

export const inPlace = (place: string, name: string) => (place ? `${place}/${name}` : name);

/** Stands for the order of a list's entries. */
export const ORDER = '#';
export const isOrder = (place: string) => place.endsWith(`/${ORDER}`);

export const isWithin = (place: string, around: string) => place.startsWith(`${around}/`);

export interface Change {
  place: string;
  before: unknown;
  after: unknown;
}

/** The entries that both lists have stand in another order. */
function isReordered(before: readonly string[], after: readonly string[]) {
  const common = before.filter(key => after.includes(key));
  return !isSame(
    common,
    after.filter(key => before.includes(key)),
  );
}

/** What was changed between two versions, each at the smallest place that holds all of it. */
export function changesOf(before: unknown, after: unknown, place = ''): Change[] {
  if (isSame(before, after)) return [];
  const within = (name: string, one: unknown, other: unknown) =>
    changesOf(one, other, inPlace(place, name));
  if (Array.isArray(before) && Array.isArray(after)) {
    const [old, now] = [byKey(before), byKey(after)];
    const [first, second] = [[...old.keys()], [...now.keys()]];
    const entries = [...new Set([...first, ...second])].flatMap(key =>
      within(key, old.get(key), now.get(key)),
    );
    const order = { place: inPlace(place, ORDER), before: first, after: second };
    return isReordered(first, second) ? [...entries, order] : entries;
  }
  if (isRecord(before) && isRecord(after) && !isOther(before, after)) {
    return Object.keys(after).flatMap(name => within(name, before[name], after[name]));
  }
  return [{ place, before, after }];
}
