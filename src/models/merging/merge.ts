import { changesOf, inPlace, isWithin, ORDER } from './places';
import { byKey, isOther, isRecord, isSame } from './values';

/** Whether `mine` counts at a place where the two copies differ. */
export type IsMine = (place: string, mine: unknown, stored: unknown) => boolean;

/** The keys of both lists in the order of the first. What only the second has stands behind the same entry as there. */
function keysOfBoth(first: readonly string[], second: readonly string[]): string[] {
  const order = [...first];
  const [known, others] = [new Set(first), new Set(second)];
  let next = 0;
  for (const key of second) {
    if (known.has(key)) next = order.indexOf(key) + 1;
    else {
      while (next < order.length && !others.has(order[next]!)) next += 1;
      order.splice(next, 0, key);
      next += 1;
    }
  }
  return order;
}

/** Makes one of two copies: lines, photos and payments are followed one by one, and `isMine` decides where they differ. */
export function merge(mine: unknown, stored: unknown, isMine: IsMine, place = ''): unknown {
  if (isSame(mine, stored)) return stored;
  if (Array.isArray(mine) && Array.isArray(stored)) {
    const [here, there] = [byKey(mine), byKey(stored)];
    const [own, other] = [[...here.keys()], [...there.keys()]];
    const isMyOrder = isMine(inPlace(place, ORDER), own, other);
    return (isMyOrder ? keysOfBoth(own, other) : keysOfBoth(other, own))
      .map(key => merge(here.get(key), there.get(key), isMine, inPlace(place, key)))
      .filter(entry => entry != null);
  }
  if (isRecord(mine) && isRecord(stored) && !isOther(mine, stored)) {
    const merged = Object.entries(mine)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, merge(value, stored[name], isMine, inPlace(place, name))]);
    return { ...stored, ...Object.fromEntries(merged) };
  }
  return isMine(place, mine, stored) ? mine : stored;
}

/**
 * The stored record with what was changed here: all that `mine` has changed since `base`, and everything else as it is
 * stored by now.
 */
export function layChanges<T extends object>(base: Partial<T>, mine: Partial<T>, stored: T): T {
  const changed = changesOf(base, mine).map(({ place }) => place);
  const isMine: IsMine = place =>
    changed.some(each => each === place || isWithin(each, place) || isWithin(place, each));
  return merge(mine, stored, isMine) as T;
}
