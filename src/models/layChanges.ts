type Plain = Record<string, unknown>;

const isRecord = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !(value instanceof Date) && !Array.isArray(value);

const isEmpty = (value: unknown) => value == null || value === '';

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

const byKey = (list: readonly unknown[]) =>
  new Map(keysOf(list).map((key, index) => [key, list[index]]));

function layList(
  base: readonly unknown[],
  mine: readonly unknown[],
  stored: readonly unknown[],
): unknown[] {
  const [before, here, there] = [byKey(base), byKey(mine), byKey(stored)];
  const result = new Map<string, unknown>();
  for (const [key, value] of here) {
    if (there.has(key)) result.set(key, layValue(before.get(key), value, there.get(key)));
    // Removed there; what was written into it here since is kept all the same.
    else if (!before.has(key) || !isSame(before.get(key), value)) result.set(key, value);
  }
  // What was added there stands behind the same entry as there.
  const order = [...result.keys()];
  let previous = -1;
  for (const key of there.keys()) {
    const index = order.indexOf(key);
    if (index >= 0) previous = index;
    else if (!before.has(key)) order.splice(++previous, 0, key);
  }
  return order.map(key => (result.has(key) ? result.get(key) : there.get(key)));
}

/** Another client or another setting's record is replaced whole: half of two would be nobody. */
const isOther = (one: Plain, other: Plain) =>
  one.remoteId !== other.remoteId ||
  (one.clientRemoteId ?? null) !== (other.clientRemoteId ?? null);

function layValue(base: unknown, mine: unknown, stored: unknown): unknown {
  if (mine === undefined || isSame(base, mine)) return stored;
  if (isSame(base, stored)) return mine;
  if (Array.isArray(mine) && Array.isArray(stored)) {
    return layList(Array.isArray(base) ? base : [], mine, stored);
  }
  if (!isRecord(mine) || !isRecord(stored)) return mine;
  const before = isRecord(base) ? base : {};
  if (isOther(mine, stored) || (isRecord(base) && isOther(base, mine))) return mine;
  return layChanges(before, mine, stored);
}

/**
 * The stored record with what was changed here: every field that `mine` has changed since `base`, and all others
 * as they are stored by now. Lines, photos and payments are followed one by one.
 */
export function layChanges<T extends object>(base: Partial<T>, mine: Partial<T>, stored: T): T {
  const result: Plain = { ...(stored as Plain) };
  for (const [name, value] of Object.entries(mine)) {
    result[name] = layValue((base as Plain)[name], value, (stored as Plain)[name]);
  }
  return result as T;
}
