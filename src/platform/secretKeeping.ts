import type { KeyValueStore } from './keyValueStore.types';

export interface SecretStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

// Left in the plain store where a secret's value would be, so that listing and wiping the
// store sees the key, and a phone's keychain that outlived the app's removal is not believed.
const KEPT_ELSEWHERE = '\u0000secure';

/** Serves some keys of a plain store from the device's secure store, behind the same calls. */
export function keepSecretsApart(
  plain: KeyValueStore,
  secrets: SecretStore,
  isSecret: (key: string) => boolean,
): KeyValueStore {
  const setItem = async (key: string, value: string) => {
    if (!isSecret(key)) return plain.setItem(key, value);
    await secrets.set(key, value);
    await plain.setItem(key, KEPT_ELSEWHERE);
  };

  const getItem = async (key: string) => {
    const value = await plain.getItem(key);
    if (!isSecret(key) || value === null) return value;
    if (value === KEPT_ELSEWHERE) return secrets.get(key);
    // Written in the clear by an earlier version of the app: move it once.
    await setItem(key, value);
    return value;
  };

  const removeItem = async (key: string) => {
    if (isSecret(key)) await secrets.remove(key);
    await plain.removeItem(key);
  };

  return {
    getItem,
    setItem,
    removeItem,
    getAllKeys: () => plain.getAllKeys(),
    multiGet: keys =>
      Promise.all(
        keys.map(async (key): Promise<[string, string | null]> => [key, await getItem(key)]),
      ),
    multiRemove: async keys => {
      await Promise.all(keys.filter(isSecret).map(key => secrets.remove(key)));
      await plain.multiRemove(keys);
    },
  };
}
