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

const storage = findStorage();

export const keyValueStore: KeyValueStore = {
  getItem: async key => storage.getItem(key),
  setItem: async (key, value) => storage.setItem(key, value),
  removeItem: async key => storage.removeItem(key),
  getAllKeys: async () =>
    Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? ''),
  multiGet: async keys => keys.map(key => [key, storage.getItem(key)]),
  multiRemove: async keys => {
    for (const key of keys) storage.removeItem(key);
  },
};
