import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { DropdownField, OnboardingInputField, useForm } from '../../components/form';
import { titleize } from '../../components/values';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { logError } from '../../diagnostics/logError';
import { Braze, BrazeCustomAttributes } from '../../diagnostics/messaging';
import { trackEvent } from '../../diagnostics/trackEvent';
import { getLocalizedCountries } from '../../i18n/formatting';
import { appMessages } from '../../i18n/messages/appMessages';
import { errorMessages } from '../../i18n/messages/errorMessages';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { navigate, resetToInvoiceList } from '../../navigation/navigationService';
import type { ScreenProps } from '../../navigation/routes';
import { isOnboardingComplete } from '../onboarding/progress';
import { app } from '../../stores/appStore';
import { authStore } from '../../stores/authStore';
import { localeStore } from '../../i18n/localeStore';
import { AccountConsent } from './AccountConsent';
import { AccountButton, AccountPage } from './AccountPage';
import {
  englishReason,
  isAboutCredentials,
  isContinueEnabled,
  validateEmail,
  validatePassword,
} from './accountForm';
import { getNewOnboarding } from './resumeOnboarding';

const refusal = (error: unknown) => {
  if (!isAboutCredentials(error)) return errorMessages.errorHasOccurred;
  return englishReason(error).includes('account')
    ? errorMessages.accountExists
    : errorMessages.wrongLoginData;
};

export const SignUpV2Screen = observer(
  ({ navigation }: ScreenProps<'WelcomeSignUpV2' | 'SignUpV2Screen'>) => {
    const intl = useIntl();
    const [picked, setPicked] = useState<string>();
    // Empty until the start-up has told it: nobody may end up in a country that they didn't choose.
    const countryCode = picked ?? localeStore.countryCode?.toUpperCase() ?? '';
    const countries = useMemo(
      () =>
        getLocalizedCountries(intl.locale).map(({ name, cca2 }) => ({ label: name, value: cca2 })),
      [intl.locale],
    );

    const saveConsent = async (isGiven: boolean, email: string) => {
      await keyValueStore.setItem(AsyncStorageKeys.ACCOUNT_CONSENT, String(isGiven));
      await app.rememberSignUpConsent(isGiven);
      try {
        await app.saveEmailConsent({
          intl,
          consentValue: authStore.userId,
          updatedConsentValue: email,
        });
      } finally {
        await keyValueStore.removeItem(AsyncStorageKeys.ACCOUNT_CONSENT);
      }
    };

    const goOn = async () => {
      Braze.setCustomUserAttribute(
        BrazeCustomAttributes.ONBOARDING_START,
        new Date().toISOString(),
      );
      if (isOnboardingComplete()) {
        resetToInvoiceList();
        return;
      }
      void trackEvent({ name: 'onboarding-v2-start' });
      navigate('WelcomeV2', await getNewOnboarding());
    };

    const form = useForm({
      initialValues: { email: '', password: '', accountConsent: false },
      validate: ({ email, password }) => ({
        email: validateEmail(email, intl),
        password: validatePassword(password, intl),
      }),
      async onSubmit({ email, password, accountConsent }) {
        Keyboard.dismiss();
        try {
          await authStore.signUp(email, password, countryCode);
        } catch (error) {
          form.setErrors({ email: intl.formatMessage(refusal(error)) });
          void logError(error, 'login-failed');
          return false;
        }
        // The account exists from here on: nothing that follows may look like a failed sign-up.
        await saveConsent(accountConsent, email).catch(error => logError(error, 'login-failed'));
        await goOn();
        return true;
      },
    });
    const submit = () => void form.submitForm();

    return (
      <AccountPage
        label="Sign Up Screen"
        title={intl.formatMessage(onboardingMessages.createAnAccount)}
        onBack={() => {
          Keyboard.dismiss();
          navigation.goBack();
        }}
      >
        <OnboardingInputField
          form={form}
          name="email"
          label={intl.formatMessage(appMessages.emailAddress)}
          accessibilityLabel="Sign Up Email Field"
          keyboardType="email-address"
          autoComplete="email"
          onSubmitEditing={submit}
        />
        <OnboardingInputField
          form={form}
          name="password"
          label={intl.formatMessage(appMessages.password)}
          accessibilityLabel="Sign Up Password Field"
          secureTextEntry
          autoComplete="new-password"
          onSubmitEditing={submit}
        />
        <DropdownField
          form={form}
          name="country"
          label={titleize(intl.formatMessage(appMessages.location))}
          accessibilityLabel="Sign Up Location Field"
          value={countryCode}
          data={countries}
          onChange={setPicked}
        />
        <AccountConsent form={form} inverse />
        <AccountButton
          label="Sign Up Button"
          text={intl.formatMessage(appMessages.continue)}
          isReady={isContinueEnabled(form)}
          onPress={submit}
        />
      </AccountPage>
    );
  },
);
