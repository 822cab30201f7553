import type { StoredObject } from './classes';

interface Removal {
  field: string;
  entries: readonly unknown[];
}

const removals = new WeakMap<StoredObject, Removal>();

/**
 * Notes what has to leave a list to which the object adds something: the server does only one of both in a save. It goes
 * along in the same request, since a list that is sent whole would undo what others have just added to it.
 */
export function alsoRemove(object: StoredObject, field: string, entries: readonly unknown[]): void {
  removals.set(object, { field, entries });
}

export const alsoRemoved = (object: StoredObject) => removals.get(object);
