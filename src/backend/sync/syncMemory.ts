import { AsyncStorageKeys } from '../../config/keys';
import type { KeyValueStore } from '../../platform/keyValueStore.types';
import type { ClockError } from './serverClock';

const clockErrorKey = '@fm:clockError';

/** What a device remembers between two runs. It leaves with the account, like everything in this store. */
export function syncMemory(store: Pick<KeyValueStore, 'getItem' | 'setItem'>) {
  const lastPushKey = (table: string) => `${AsyncStorageKeys.LAST_PUSH_TIMESTAMP}${table}`;
  return {
    getLastPush: async (table: string) => Number(await store.getItem(lastPushKey(table))) || 0,
    setLastPush: (table: string, time: number) => store.setItem(lastPushKey(table), String(time)),

    async getClockError(): Promise<ClockError | undefined> {
      const text = await store.getItem(clockErrorKey);
      return text ? JSON.parse(text) : undefined;
    },
    setClockError: (error: ClockError) => store.setItem(clockErrorKey, JSON.stringify(error)),
  };
}

export type SyncMemory = ReturnType<typeof syncMemory>;
