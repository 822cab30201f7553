import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { KeyValueStore } from './keyValueStore.types';
import { keepSecretsApart } from './secretKeeping';
import { AsyncStorageKeys, isSecretKey, keysKeptAtSignOut } from '../config/keys';
import { clearAsyncStorage, getActionCount, increaseActionCount, keyValueStore } from './keyValue';

beforeEach(async () => {
  await keyValueStore.multiRemove(await keyValueStore.getAllKeys());
});

it('keeps only what belongs to the device at a change of account', async () => {
  const ofOthers = ['@fm:lastPushTimestampRInvoice', 'Parse/app/currentUser', 'flags-cache'];
  for (const key of [...Object.values(AsyncStorageKeys), ...ofOthers]) {
    await keyValueStore.setItem(key, 'x');
  }
  await clearAsyncStorage();
  expect((await keyValueStore.getAllKeys()).sort()).toEqual([...keysKeptAtSignOut].sort());
});

it('counts every action, also several at once', async () => {
  expect(await getActionCount('invoice-printed')).toBe(0);
  await Promise.all([1, 2, 3].map(() => increaseActionCount('invoice-printed')));
  expect(await getActionCount('invoice-printed')).toBe(3);
});

it('goes on with its session when the browser drops all that it stored', async () => {
  const values = new Map<string, string>([['session', 'r:1']]);
  const localStorage = {
    get length() {
      return values.size;
    },
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => void values.set(key, value),
    removeItem: (key: string) => void values.delete(key),
  };
  vi.stubGlobal('window', { localStorage });
  vi.resetModules();
  const { keyValueStore: store } = await import('./keyValueStore.web');
  vi.unstubAllGlobals();
  expect(await store.getItem('session')).toBe('r:1');
  await store.setItem('news', '7');
  values.clear();
  await store.setItem('news', '8');
  expect(await store.multiGet(['session', 'news'])).toEqual([
    ['session', 'r:1'],
    ['news', '8'],
  ]);
  // Whoever cleared the browser's data wants nothing of it back.
  expect(values.size).toBe(0);
});

describe('secrets on phones', () => {
  function aPhone() {
    const plain = new Map<string, string>();
    const secure = new Map<string, string>();
    const plainStore: KeyValueStore = {
      getItem: async key => plain.get(key) ?? null,
      setItem: async (key, value) => void plain.set(key, value),
      removeItem: async key => void plain.delete(key),
      getAllKeys: async () => [...plain.keys()],
      multiGet: async keys => keys.map(key => [key, plain.get(key) ?? null]),
      multiRemove: async keys => keys.forEach(key => void plain.delete(key)),
    };
    const store = keepSecretsApart(
      plainStore,
      {
        get: async key => secure.get(key) ?? null,
        set: async (key, value) => void secure.set(key, value),
        remove: async key => void secure.delete(key),
      },
      isSecretKey,
    );
    return { plain, secure, store };
  }
  const tokenKey = AsyncStorageKeys.SESSION_TOKEN;

  it('never lie in the plain store, and go with a wipe', async () => {
    const { plain, secure, store } = aPhone();
    await store.setItem(tokenKey, 'r:secret');
    expect([...plain.values()].join()).not.toContain('r:secret');
    expect(await store.getItem(tokenKey)).toBe('r:secret');
    await store.multiRemove(await store.getAllKeys());
    expect(secure.size).toBe(0);
    expect(await store.getItem(tokenKey)).toBeNull();
  });

  it('move out of the plain store where an earlier version left them', async () => {
    const { plain, secure, store } = aPhone();
    plain.set(tokenKey, 'r:old');
    expect(await store.getItem(tokenKey)).toBe('r:old');
    expect(secure.get(tokenKey)).toBe('r:old');
    expect(plain.get(tokenKey)).not.toContain('r:old');
  });
});
