import { showAlert } from '../../../components/alerts';
import { AsyncStorageKeys } from '../../../config/keys';
import { BrazeCustomAttributes, markMoment } from '../../../diagnostics/messaging';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { getCurrencyFromLocale } from '../../../i18n/currencyOfCountry';
import { localeStore } from '../../../i18n/localeStore';
import { getSetting, SettingType, setSettings } from '../../../models/settings';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { keyValueStore } from '../../../platform/keyValue';
import { app } from '../../../stores/appStore';
import {
  removeOnboardingLastPage,
  saveOnboardingCompleteStatus,
  trackOnboardingFinish,
} from '../../onboarding/progress';

/** Shows or hides the developer tools; the device remembers it. */
export async function toggleDevTools(): Promise<void> {
  const isShown = !app.showDevTools;
  app.setShowDevTools(isShown);
  await keyValueStore.setItem(AsyncStorageKeys.DEV_TOOLS, String(isShown));
}

const str = (name: SettingKeys, value: string) => ({ name, value, type: SettingType.Str });

/** Finishes the onboarding at once, as if everything had been left as it was. */
export async function skipOnboarding(): Promise<void> {
  try {
    localeStore.setCurrency(getCurrencyFromLocale(localeStore.countryCode) || localeStore.currency);
    markMoment(BrazeCustomAttributes.ONBOARDING_FINISH);
    trackOnboardingFinish({ withInvoiceOnboarding: false, meta: { 'onboarding-version': 'v2' } });
    await saveOnboardingCompleteStatus();
    await setSettings([
      // Another device may have used some numbers already.
      str(SettingKeys.InvoiceLastNo, getSetting<string>(SettingKeys.InvoiceLastNo) || 'INV0000'),
      str(SettingKeys.EstimateLastNo, getSetting<string>(SettingKeys.EstimateLastNo) || 'EST0000'),
      str(SettingKeys.LocaleLanguage, localeStore.locale),
      str(SettingKeys.LocaleCurrencyCode, localeStore.currency),
      { name: SettingKeys.RequestReviewEnabled, value: true, type: SettingType.Bool },
      str(SettingKeys.RequestReviewLink1, ''),
    ]);
    navigateToInvoice(DocTypes.DOCTYPE_INVOICE);
    await removeOnboardingLastPage();
  } catch (error) {
    showAlert({
      title: 'Error',
      message: error instanceof Error ? error.message : String(error),
      buttons: [{ text: 'OK' }],
    });
  }
}
