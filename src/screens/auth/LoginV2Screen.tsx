import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, StyleSheet, View } from 'react-native';
import { isNetworkError, isRequestTimedOutError } from '../../backend/errors';
import { alertError } from '../../components/alerts';
import { ask } from '../../components/ask';
import { Touchable } from '../../components/buttons';
import { OnboardingInputField, unwatched, useForm } from '../../components/form';
import { CancelIcon } from '../../components/icons';
import { LinkText, Text } from '../../components/text';
import { titleize } from '../../components/values';
import { networkFailureText } from '../../diagnostics/failureText';
import { logError } from '../../diagnostics/logError';
import { appMessages } from '../../i18n/messages/appMessages';
import { errorMessages } from '../../i18n/messages/errorMessages';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import { followHeldDeepLink } from '../../navigation/deepLinks/handleDeepLink';
import { navigate, resetToInvoiceList } from '../../navigation/navigationService';
import type { ScreenProps } from '../../navigation/routes';
import { isOnboardingComplete } from '../onboarding/progress';
import { authStore } from '../../stores/authStore';
import { localeStore } from '../../i18n/localeStore';
import { keepLegacyInstallation } from '../../stores/legacyPayments';
import { AccountButton, AccountPage } from './AccountPage';
import {
  englishReason,
  isAboutCredentials,
  isContinueEnabled,
  validateEmail,
  validatePassword,
} from './accountForm';
import { confirmLosingEdits } from './confirmLosingEdits';
import { getOnboardingToResume } from './resumeOnboarding';

export const LoginV2Screen = observer(
  ({ navigation, route }: ScreenProps<'WelcomeLoginV2' | 'LoginV2'>) => {
    const intl = useIntl();
    const { initialEmail = '', action } = route.params ?? {};

    const openApp = async () => {
      if (!isOnboardingComplete()) {
        navigate('WelcomeV2', await getOnboardingToResume());
        return;
      }
      await localeStore.prepareTexts();
      // Another language builds the screens anew, and they find their own way in.
      if (!localeStore.initLocale()) resetToInvoiceList();
      followHeldDeepLink().catch((error: unknown) => logError(error, 'unhandled-rejection'));
    };

    const form = useForm({
      initialValues: { email: initialEmail, password: '' },
      validate: ({ email, password }) => ({
        email: validateEmail(email, intl),
        password: validatePassword(password, intl),
      }),
      async onSubmit({ email, password }) {
        Keyboard.dismiss();
        try {
          const mayForgetEdits = () =>
            authStore.isAnonymous
              ? ask(intl, {
                  message: intl.formatMessage(settingsMessages.guestLogoutMessage),
                  yes: onboardingMessages.loginSpaced,
                  isDestructive: true,
                })
              : confirmLosingEdits(onboardingMessages.loginSpaced, intl);
          if (!(await authStore.login(email, password, mayForgetEdits))) return false;
          // The account is open: what stays behind for now must not lock its owner out.
          await keepLegacyInstallation().catch((error: unknown) => logError(error, 'migration'));
          await openApp();
          return true;
        } catch (error) {
          void logError(error, 'login-failed');
          if (isNetworkError(error) || isRequestTimedOutError(error)) {
            // E-mail and password may well be right.
            alertError(new Error(networkFailureText()), intl);
            return false;
          }
          const reason = intl.formatMessage(
            isAboutCredentials(error)
              ? errorMessages.wrongLoginData
              : errorMessages.errorHasOccurred,
          );
          form.setErrors({ email: reason, password: reason });
          if (englishReason(error) === errorMessages.realmDeleteError.defaultMessage) {
            alertError(error, intl);
          }
          return false;
        }
      },
    });

    // Back from a new password, with the address that it is for.
    const shownParams = useRef(route.params);
    useEffect(() => {
      if (shownParams.current === route.params) return;
      shownParams.current = route.params;
      if (initialEmail) unwatched(form).resetForm({ email: initialEmail, password: '' });
    }, [form, initialEmail, route.params]);

    const goBack = () => {
      Keyboard.dismiss();
      if (authStore.isAuthenticated && navigation.canGoBack()) navigation.goBack();
      else navigate('WelcomeV2', { screen: 'WelcomeV2' });
    };
    const submit = () => void form.submitForm();

    return (
      <AccountPage
        label="Login Screen"
        title={intl.formatMessage(onboardingMessages.loginToFennimar)}
        onBack={goBack}
        backIcon={authStore.isAuthenticated ? <CancelIcon /> : undefined}
      >
        {action === 'session-expired' ? (
          <View style={styles.banner} role="status">
            <Text>{titleize(intl.formatMessage(errorMessages.sessionTimeout))}</Text>
          </View>
        ) : null}
        <OnboardingInputField
          form={form}
          name="email"
          label={intl.formatMessage(appMessages.emailAddress)}
          accessibilityLabel="Login Email Field"
          keyboardType="email-address"
          autoComplete="email"
          autoFocus={!initialEmail}
          onSubmitEditing={submit}
        />
        <OnboardingInputField
          form={form}
          name="password"
          label={intl.formatMessage(appMessages.password)}
          accessibilityLabel="Login Password Field"
          secureTextEntry
          autoComplete="current-password"
          autoFocus={Boolean(initialEmail)}
          onSubmitEditing={submit}
        />
        <Touchable
          accessibilityLabel="Forgot Your Password Button"
          onPress={() => {
            Keyboard.dismiss();
            navigation.navigate('ResetPassword', { initialEmail: form.values.email });
          }}
        >
          <LinkText>{titleize(intl.formatMessage(onboardingMessages.forgotYourPassword))}</LinkText>
        </Touchable>
        <AccountButton
          label="Login button"
          text={intl.formatMessage(appMessages.continue)}
          isReady={isContinueEnabled(form)}
          onPress={submit}
        />
      </AccountPage>
    );
  },
);

const styles = StyleSheet.create({
  banner: { padding: 12, borderRadius: 8, backgroundColor: '#fef3c7' },
});
