import { Parse } from '../../backend/parse';
import { keyValueStore } from '../../config/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { SettingKeys } from '../../i18n/constants/settingKeys';
import { getSetting } from '../../models/settings';
import { registeredScreen } from '../../navigation/screenRegistry';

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
  // Nobody can be led through steps that this build doesn't have.
  !registeredScreen('OnboardingV2') ||
  currentUser()?.get('onboardingCompleted') === true ||
  writtenAtFinish.some(key => Boolean(getSetting(key)));

/** The step that the user last went on from. */
export const getOnboardingLastPage = async (): Promise<string | undefined> =>
  (await keyValueStore.getItem(AsyncStorageKeys.ONBOARDING_LAST_PAGE)) || undefined;
