import { getAppRateEnabled } from '../backend/endpoints';
import { AsyncStorageKeys } from '../config/keys';
import { logError } from '../diagnostics/logError';
import { keyValueStore } from '../platform/keyValue';

interface AppRateRequest {
  /** As stored: "true" once any rating was given */
  ratingGiven?: string | null;
  hasCreatedInvoice: boolean;
  /** As stored: when the question last came up, in milliseconds */
  lastTime?: string | null;
  waitInHours?: number;
}

const hour = 60 * 60 * 1000;

/** Whether to ask for a rating of the app now. A yes counts as having asked. */
export async function shouldShowAppRate({
  ratingGiven,
  hasCreatedInvoice,
  lastTime,
  waitInHours = 20,
}: AppRateRequest): Promise<boolean> {
  if (ratingGiven === 'true' || !hasCreatedInvoice) return false;
  try {
    if (!(await getAppRateEnabled()).isEnabled) return false;
  } catch (error) {
    void logError(error, 'app-rate');
    return false;
  }
  const now = Date.now();
  const fullHours = Math.trunc((now - Number.parseInt(lastTime || '', 10)) / hour);
  if (lastTime && !(fullHours > waitInHours)) return false;
  await keyValueStore.setItem(AsyncStorageKeys.LAST_APP_RATE_TIMESTAMP, `${now}`);
  return true;
}
