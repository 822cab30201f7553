import { CommonActions } from '@react-navigation/native';
import type { IntlShape } from 'react-intl';
import { Keyboard } from 'react-native';
import { isNetworkError } from '../../backend/errors';
import { alertError, alertMessage } from '../../components/alerts';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { logError } from '../../diagnostics/logError';
import {
  Braze,
  BrazeCustomAttributes,
  markMoment,
  NotificationSubscriptionTypes,
} from '../../diagnostics/messaging';
import { trackEvent } from '../../diagnostics/trackEvent';
import { DocTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { getCurrencyFromLocale } from '../../i18n/currencyOfCountry';
import { localeStore } from '../../i18n/localeStore';
import { networkFailureText } from '../../diagnostics/failureText';
import { invoiceMessages } from '../../i18n/messages/invoiceMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { getSetting, type SettingEntry, setSettings } from '../../models/settings';
import { navigateAlong } from '../../navigation/navigationService';
import type { AppStore } from '../../stores/appStore';
import { authStore } from '../../stores/authStore';
import { networkingStore } from '../../stores/networkingStore';
import { isUsablePhoto, keepPhoto } from './logo';
import type { OnboardingForm, OnboardingValues } from './onboardingForm';
import { getOnboardingVersion } from './onboardingSteps';
import {
  removeOnboardingLastPage,
  saveOnboardingCompleteStatus,
  trackOnboardingFinish,
} from './progress';
import { forgetTypedAnswers } from './typedAnswers';

/** The navigation of a screen, as far as it is needed to leave the whole welcome stack. */
interface RootedNavigation {
  getParent(): RootedNavigation | undefined;
  getState(): { key: string } | undefined;
  dispatch(action: CommonActions.Action): void;
}

export interface FinishContext {
  navigation: RootedNavigation;
  intl: IntlShape;
  app: Pick<AppStore, 'saveEmailConsent'>;
}

type FinishedForm = Pick<OnboardingForm, 'values' | 'errors'>;

const INVOICE = 'invoice';

async function saveAccountSettings({ values, errors }: FinishedForm): Promise<void> {
  const firstNumbers: SettingEntry[] = [
    { name: SettingKeys.InvoiceLastNo, value: 'INV0000' },
    { name: SettingKeys.EstimateLastNo, value: 'EST0000' },
  ];
  const settings: SettingEntry[] = [
    // Another device of the account may have used some already.
    ...firstNumbers.filter(({ name }) => !getSetting(name)),
    { name: SettingKeys.LocaleLanguage, value: localeStore.locale },
    { name: SettingKeys.LocaleCurrencyCode, value: localeStore.currency },
    { name: SettingKeys.RequestReviewEnabled, value: true },
    { name: SettingKeys.RequestReviewLink1, value: '' },
  ];
  const { photo, contactEmail } = values;
  if (isUsablePhoto(photo)) {
    await keepPhoto(photo);
    settings.push({ name: SettingKeys.CompanyLogo, value: photo.remoteId });
  }
  if (!errors.contactEmail) {
    settings.push({ name: SettingKeys.ContactEmail, value: contactEmail || authStore.loginEmail });
  }
  await setSettings(settings);
}

async function saveConsent(
  { intl, app }: FinishContext,
  { accountConsent }: OnboardingValues,
): Promise<void> {
  await keyValueStore.setItem(AsyncStorageKeys.ACCOUNT_CONSENT, String(accountConsent));
  await app.saveEmailConsent({ intl, consentValue: authStore.userId });
}

function introduceBusiness(values: OnboardingValues): void {
  const { companyName, accountConsent, contactEmail, contactPhone } = values;
  if (companyName) Braze.setCustomUserAttribute(BrazeCustomAttributes.COMPANY_NAME, companyName);
  if (accountConsent) {
    Braze.setEmailNotificationSubscriptionType(NotificationSubscriptionTypes.OPTED_IN);
  }
  if (contactEmail) void trackEvent({ name: 'email-change', meta: { email: contactEmail } });
  if (contactPhone) {
    void trackEvent({ name: 'phone-change', meta: { phone: contactPhone } });
    Braze.setPhoneNumber(contactPhone);
  }
}

/** Leaves nothing of the welcome screens to come back to. */
function replaceAllByApp(navigation: RootedNavigation): void {
  let root = navigation;
  for (let parent = root.getParent(); parent; parent = root.getParent()) root = parent;
  const reset = CommonActions.reset({ index: 0, routes: [{ name: 'App' }] });
  root.dispatch({ ...reset, target: root.getState()?.key });
}

/** The first account on this device is shown how an invoice is made. */
async function wantsGuide(): Promise<boolean> {
  if (await keyValueStore.getItem(AsyncStorageKeys.SEEN_INVOICE_ONBOARDING)) return false;
  await keyValueStore.setItem(AsyncStorageKeys.SEEN_INVOICE_ONBOARDING, String(Date.now()));
  return true;
}

async function goOn({ navigation }: FinishContext, destination: string): Promise<void> {
  if (destination !== INVOICE) {
    navigateAlong(['App', 'App', 'Invoices', 'InvoicesListNavigator']);
    return;
  }
  const withInvoiceOnboarding = await wantsGuide();
  replaceAllByApp(navigation);
  navigateAlong(['App', 'App', 'Invoices', 'InvoiceNavigator'], {
    docType: DocTypes.DOCTYPE_INVOICE,
    title: staticIntl.formatMessage(invoiceMessages.invoiceTitle),
    withInvoiceOnboarding,
  });
}

async function finish(context: FinishContext, form: FinishedForm, destination: string) {
  const { values } = form;
  const currency = getCurrencyFromLocale(localeStore.countryCode);
  // An unknown country mustn't take away the currency that the device suggested.
  if (currency) localeStore.setCurrency(currency);
  markMoment(BrazeCustomAttributes.ONBOARDING_FINISH);
  trackOnboardingFinish({
    withInvoiceOnboarding: destination === INVOICE,
    meta: { ...values, 'onboarding-version': getOnboardingVersion() },
  });
  // The settings below say the same, so this may fail without stopping anybody.
  saveOnboardingCompleteStatus().catch(error => {
    if (!isNetworkError(error)) void logError(error, 'unhandled-rejection');
  });
  await saveAccountSettings(form);
  await saveConsent(context, values);
  introduceBusiness(values);
  await goOn(context, destination);
  await removeOnboardingLastPage();
  forgetTypedAnswers();
}

/**
 * Sets the new account up and takes its owner to work. What fails is shown here; the user stays and can
 * press again, which does everything once more.
 */
export async function handleOnboardingFinish(
  context: FinishContext,
  form: FinishedForm,
  destination: string,
): Promise<void> {
  Keyboard.dismiss();
  const { intl } = context;
  try {
    // The backend is asked on the way, which may take a while.
    await networkingStore.blockWhile(() => finish(context, form, destination));
  } catch (error) {
    if (isNetworkError(error)) {
      alertMessage({ message: networkFailureText(), intl });
      void logError(error, 'network');
    } else {
      alertError(error, intl);
      void logError(error, 'login-failed');
    }
  }
}
