import { keyValueStore } from './keyValueStore';
import { AsyncStorageKeys, keysKeptAtSignOut } from '../config/keys';

export { keyValueStore };

/** Empties the store at a change of account; only what belongs to the device stays. */
export async function clearAsyncStorage(): Promise<void> {
  const keys = await keyValueStore.getAllKeys();
  const leaving = keys.filter(key => !keysKeptAtSignOut.includes(key));
  if (leaving.length > 0) await keyValueStore.multiRemove(leaving);
}

async function readActionCounts(): Promise<Record<string, number | undefined>> {
  return JSON.parse((await keyValueStore.getItem(AsyncStorageKeys.ACTION_COUNTS)) ?? '{}');
}

let lastCount: Promise<void> = Promise.resolve();

/** Counts one more user action of this name. Counts run one after another, so none is lost. */
export function increaseActionCount(action: string): Promise<void> {
  const count = lastCount.then(async () => {
    const counts = await readActionCounts();
    const next = { ...counts, [action]: Number(counts[action] ?? 0) + 1 };
    await keyValueStore.setItem(AsyncStorageKeys.ACTION_COUNTS, JSON.stringify(next));
  });
  lastCount = count.catch(() => undefined);
  return count;
}

export async function getActionCount(action: string): Promise<number> {
  return Number((await readActionCounts())[action] ?? 0);
}

function timeStamp(key: string) {
  return {
    // A prompt's time stamp is worth no wait and no alarm: at worst the prompt shows once more.
    set: () => void keyValueStore.setItem(key, String(Date.now())).catch(() => undefined),
    get: async () => (await keyValueStore.getItem(key)) ?? undefined,
  };
}

export const { set: setPaymentsRemindMeLater, get: getPaymentsRemindMeLater } = timeStamp(
  AsyncStorageKeys.PAYMENTS_REMIND_ME_LATER,
);
export const { set: setPaymentsRemindPromptLastShown, get: getPaymentsRemindPromptLastShown } =
  timeStamp(AsyncStorageKeys.PAYMENTS_REMINDER_PROMPT_LAST_SHOWN);
export const { set: setUnbrandedUpgradePromptLastShown, get: getUnbrandedUpgradePromptLastShown } =
  timeStamp(AsyncStorageKeys.PAYMENTS_UNBRANDED_UPGRADE_LAST_SHOWN);
export const { set: setPaymentsQRCodePromptLastShown, get: getPaymentsQRCodePromptLastShown } =
  timeStamp(AsyncStorageKeys.PAYMENTS_QR_CODE_PROMPT_LAST_SHOWN);

export const setTarnikRewardsBannerClosed = () =>
  keyValueStore.setItem(AsyncStorageKeys.TARNIK_REWARDS_BANNER_CLOSED, 'true');
export const getTarnikRewardsBannerClosed = async () =>
  (await keyValueStore.getItem(AsyncStorageKeys.TARNIK_REWARDS_BANNER_CLOSED)) ?? undefined;
