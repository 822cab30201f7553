import type { KeyValueStore } from './keyValueStore.types';

interface TextStorage {
  readonly length: number;
  key(index: number): string | null;
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/** Stands in where there is no browser storage, or where the browser forbids it. */
function createMemoryStorage(): TextStorage {
  const values = new Map<string, string>();
  return {
    get length() {
      return values.size;
    },
    key: index => [...values.keys()][index] ?? null,
    getItem: key => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, value),
    removeItem: key => void values.delete(key),
  };
}

function findStorage(): TextStorage {
  try {
    if (typeof window !== 'undefined' && window.localStorage) return window.localStorage;
  } catch {
    // Reading the property itself throws when the user blocks site data.
  }
  return createMemoryStorage();
}

let storage = findStorage();
/** What this page has read and written. */
const known = createMemoryStorage();

/**
 * The browser can drop all that it stored under the running page, as Safari does in private windows while the page is
 * in the background. The page then goes on with what it knows: without its session, nothing could be synced any more.
 */
function currentStorage(): TextStorage {
  if (storage.length === 0 && known.length > 0) storage = known;
  return storage;
}

function getItem(key: string): string | null {
  const value = currentStorage().getItem(key);
  if (value === null) known.removeItem(key);
  else known.setItem(key, value);
  return value;
}

function removeItem(key: string): void {
  currentStorage().removeItem(key);
  known.removeItem(key);
}

export const keyValueStore: KeyValueStore = {
  getItem: async key => getItem(key),
  async setItem(key, value) {
    currentStorage().setItem(key, value);
    known.setItem(key, value);
  },
  removeItem: async key => removeItem(key),
  async getAllKeys() {
    const { length } = currentStorage();
    return Array.from({ length }, (_, index) => storage.key(index) ?? '');
  },
  multiGet: async keys => keys.map(key => [key, getItem(key)]),
  multiRemove: async keys => keys.forEach(removeItem),
};
