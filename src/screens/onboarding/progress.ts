import { Parse } from '../../backend/parse';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { trackEvent } from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { getSetting } from '../../models/settings';
import { appendWithPayments } from './onboardingSteps';

/** The finish of the onboarding writes all of these, so one is enough for an account that was used before. */
const writtenAtFinish = [
  SettingKeys.InvoiceLastNo,
  SettingKeys.EstimateLastNo,
  SettingKeys.LocaleLanguage,
  SettingKeys.LocaleCurrencyCode,
];

const currentUser = () => {
  try {
    return Parse.User.current();
  } catch {
    // Nobody has read the stored user yet.
    return null;
  }
};

export const isOnboardingComplete = (): boolean =>
  currentUser()?.get('onboardingCompleted') === true ||
  writtenAtFinish.some(key => Boolean(getSetting(key)));

/** The step that the user last went on from, by its route name. */
export const getOnboardingLastPage = async (): Promise<string | undefined> =>
  (await keyValueStore.getItem(AsyncStorageKeys.ONBOARDING_LAST_PAGE)) || undefined;

export const setOnboardingLastPage = (step: string, withPayments = false): Promise<void> =>
  keyValueStore.setItem(
    AsyncStorageKeys.ONBOARDING_LAST_PAGE,
    withPayments ? appendWithPayments(step) : step,
  );

export const removeOnboardingLastPage = (): Promise<void> =>
  keyValueStore.removeItem(AsyncStorageKeys.ONBOARDING_LAST_PAGE);

/** Tells the backend, so that the account's other devices don't ask again. */
export async function saveOnboardingCompleteStatus(): Promise<void> {
  const user = await Parse.User.currentAsync();
  await user?.save({ onboardingCompleted: true });
}

export function trackOnboardingFinish({
  withInvoiceOnboarding,
  meta,
}: {
  withInvoiceOnboarding: boolean;
  meta: Record<string, unknown>;
}): void {
  const name = withInvoiceOnboarding ? 'onboarding-finish-invoice' : 'onboarding-finish';
  void trackEvent({ name, meta });
}
