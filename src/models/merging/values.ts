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
  // Another program may put another client under the same key.
  (one.clientRemoteId ?? null) !== (other.clientRemoteId ?? null);
