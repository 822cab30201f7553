/** A shallow, editable copy of a stored record. Nested records stay the stored, frozen ones. */
export function removeObjectPrototype<T extends object>(record: T): T {
  return { ...record };
}

export function removeObjectPrototypeAndRemoteId<T extends object>(record: T): Omit<T, 'remoteId'> {
  const { remoteId: _, ...rest } = record as T & { remoteId?: string };
  return rest as Omit<T, 'remoteId'>;
}
