import { AsyncStorageKeys } from '../../config/keys';
import type { KeyValueStore } from '../../platform/keyValueStore.types';
import type { Position } from './serverRecords';

const pullKey = (table: string) => `@fm:pullPosition${table}`;
const fullPullKey = (table: string) => `@fm:fullPullPosition${table}`;
const attemptsKey = (table: string) => `@fm:pushAttempts${table}`;

/** `updated` of the edits that were sent and not yet heard back of, by `remoteId`. */
export type PushAttempts = Map<string, number[]>;

/** What a device remembers between two runs. It leaves with the account, like everything in this store. */
export function syncMemory(store: Pick<KeyValueStore, 'getItem' | 'setItem' | 'removeItem'>) {
  const read = async <T>(key: string): Promise<T | undefined> => {
    const text = await store.getItem(key);
    return text ? JSON.parse(text) : undefined;
  };
  const write = (key: string, value: unknown) =>
    value === undefined ? store.removeItem(key) : store.setItem(key, JSON.stringify(value));
  const lastPushKey = (table: string) => `${AsyncStorageKeys.LAST_PUSH_TIMESTAMP}${table}`;

  return {
    async getLastPush(table: string): Promise<number> {
      const stored = await store.getItem(lastPushKey(table));
      if (stored === null) await store.setItem(lastPushKey(table), '0');
      return Number(stored ?? 0) || 0;
    },
    setLastPush: (table: string, time: number) => store.setItem(lastPushKey(table), String(time)),

    /** How far the server's changes are stored here. */
    getPulled: (table: string) => read<Position>(pullKey(table)),
    setPulled: (table: string, position: Position) => write(pullKey(table), position),

    /** How far a full run has come, so that an interrupted one goes on instead of starting over. */
    getFullPull: (table: string) => read<Position>(fullPullKey(table)),
    setFullPull: (table: string, position?: Position) => write(fullPullKey(table), position),

    getAttempts: async (table: string): Promise<PushAttempts> =>
      new Map(Object.entries((await read<Record<string, number[]>>(attemptsKey(table))) ?? {})),
    setAttempts: (table: string, attempts: PushAttempts) =>
      write(attemptsKey(table), attempts.size > 0 ? Object.fromEntries(attempts) : undefined),
  };
}

export type SyncMemory = ReturnType<typeof syncMemory>;

const positionKeys = [
  AsyncStorageKeys.LAST_PUSH_TIMESTAMP,
  pullKey(''),
  fullPullKey(''),
  attemptsKey(''),
];

/** After the records were lost: the next run starts as on a new device. */
export async function forgetSyncPositions(
  store: Pick<KeyValueStore, 'getAllKeys' | 'multiRemove'>,
): Promise<void> {
  const keys = await store.getAllKeys();
  await store.multiRemove(keys.filter(key => positionKeys.some(start => key.startsWith(start))));
}
