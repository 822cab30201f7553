type Plain = Record<string, unknown>;

export const isRecord = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !(value instanceof Date) && !Array.isArray(value);

export const isEmpty = (value: unknown) => value == null || value === '';

/** Whether two values say the same; an empty text says as much as an absent one. */
export function isSame(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (isEmpty(one) || isEmpty(other)) return isEmpty(one) && isEmpty(other);
  if (one instanceof Date || other instanceof Date) {
    return one instanceof Date && other instanceof Date && one.getTime() === other.getTime();
  }
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((value, index) => isSame(value, other[index]));
  }
  if (!isRecord(one) || !isRecord(other)) return false;
  return [...new Set([...Object.keys(one), ...Object.keys(other)])].every(name =>
    isSame(one[name], other[name]),
  );
}

/** What tells one entry of a list from the others. A payment by hand has no key: all it says names it. */
function nameOf(entry: unknown): string {
  if (!isRecord(entry)) return `${entry}`;
  const { remoteId, transactionId } = entry;
  const says = () => Object.entries(entry).filter(([, value]) => value != null);
  return `${remoteId ?? transactionId ?? JSON.stringify(says().sort())}`;
}

function keysOf(list: readonly unknown[]): string[] {
  const seen = new Map<string, number>();
  return list.map(entry => {
    const name = nameOf(entry);
    const count = seen.get(name) ?? 0;
    seen.set(name, count + 1);
    return `${name}#${count}`;
  });
}

export const byKey = (list: readonly unknown[]) =>
  new Map(keysOf(list).map((key, index) => [key, list[index]]));

/** Another client or another setting's record is replaced whole: half of two would be nobody. */
export const isOther = (one: Plain, other: Plain) =>
  one.remoteId !== other.remoteId ||
  (one.clientRemoteId ?? null) !== (other.clientRemoteId ?? null);

/** Whether `mine` counts at a place that was changed on both sides. */
export type IsMine = (place: string, mine: unknown, stored: unknown) => boolean;

export const inPlace = (place: string, name: string) => (place ? `${place}/${name}` : name);

/** The entries that both lists have stand in another order. */
function isReordered(before: ReadonlyMap<string, unknown>, after: ReadonlyMap<string, unknown>) {
  const common = [...before.keys()].filter(key => after.has(key));
  return !isSame(
    common,
    [...after.keys()].filter(key => before.has(key)),
  );
}

/** The keys of both lists, in the order of the first. What only the second has stands behind the same entry as there. */
export function keysInOrder(
  first: ReadonlyMap<string, unknown>,
  second: ReadonlyMap<string, unknown>,
): string[] {
  const order = [...first.keys()];
  let previous = -1;
  for (const key of second.keys()) {
    const index = order.indexOf(key);
    if (index >= 0) previous = index;
    else order.splice(++previous, 0, key);
  }
  return order;
}

function layList(
  base: readonly unknown[],
  mine: readonly unknown[],
  stored: readonly unknown[],
  isMine: IsMine,
  place: string,
): unknown[] {
  const [before, here, there] = [byKey(base), byKey(mine), byKey(stored)];
  const result = new Map<string, unknown>();
  for (const key of new Set([...here.keys(), ...there.keys()])) {
    const [old, own, other] = [before.get(key), here.get(key), there.get(key)];
    const value = layValue(old, own ?? null, other ?? null, isMine, inPlace(place, key));
    if (value !== null) result.set(key, value);
  }
  const isTheirOrder = isReordered(before, there) && !isReordered(before, here);
  const [first, second] = isTheirOrder ? [there, here] : [here, there];
  return keysInOrder(first, second)
    .filter(key => result.has(key))
    .map(key => result.get(key));
}

function layValue(
  base: unknown,
  mine: unknown,
  stored: unknown,
  isMine: IsMine,
  place: string,
): unknown {
  if (mine === undefined || isSame(base, mine)) return stored;
  if (isSame(base, stored)) return mine;
  if (Array.isArray(mine) && Array.isArray(stored)) {
    return layList(Array.isArray(base) ? base : [], mine, stored, isMine, place);
  }
  const isWhole =
    !isRecord(mine) ||
    !isRecord(stored) ||
    isOther(mine, stored) ||
    (isRecord(base) && isOther(base, mine));
  if (isWhole) return isMine(place, mine, stored) ? mine : stored;
  return layChanges(isRecord(base) ? base : {}, mine, stored, isMine, place);
}

/**
 * The stored record with what was changed here: every field that `mine` has changed since `base`, and all others
 * as they are stored by now. Lines, photos and payments are followed one by one. Where both changed the same,
 * `mine` counts, unless `isMine` knows better.
 */
export function layChanges<T extends object>(
  base: Partial<T>,
  mine: Partial<T>,
  stored: T,
  isMine: IsMine = () => true,
  place = '',
): T {
  const result: Plain = { ...(stored as Plain) };
  for (const [name, value] of Object.entries(mine)) {
    const [before, there] = [(base as Plain)[name], (stored as Plain)[name]];
    result[name] = layValue(before, value, there, isMine, inPlace(place, name));
  }
  return result as T;
}

/**
 * What an edit was made from, once one of several versions may have been stored: whatever `stored` has from any of
 * them is nobody else's change.
 */
export function withSent<T>(base: T, sent: readonly unknown[], stored: unknown): T {
  if (sent.some(version => isSame(version, stored))) return stored as T;
  if (Array.isArray(base) && Array.isArray(stored)) {
    const [before, there] = [byKey(base), byKey(stored)];
    const versions = sent.map(version => byKey(Array.isArray(version) ? version : []));
    const keys = [...new Set([...before.keys(), ...there.keys()])];
    const entries = keys.map(key => {
      const each = versions.map(version => version.get(key));
      return withSent(before.get(key), each, there.get(key));
    });
    return entries.filter(entry => entry !== undefined) as T;
  }
  const versions = sent.filter(isRecord);
  // A line that nobody else can have made.
  const from: unknown = base ?? versions[0];
  if (!isRecord(from) || !isRecord(stored) || isOther(from, stored)) return base;
  const fields = Object.keys(stored).map(name => {
    const each = versions.map(version => version[name]);
    return [name, withSent(from[name], each, stored[name])];
  });
  return { ...from, ...Object.fromEntries(fields) } as T;
}
