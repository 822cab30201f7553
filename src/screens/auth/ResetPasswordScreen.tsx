import { CommonActions } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { requestPasswordReset } from '../../backend/endpoints';
import { OnboardingInputField, useForm } from '../../components/form';
import { OnboardingText } from '../../components/text';
import { logError } from '../../diagnostics/logError';
import { appMessages } from '../../i18n/messages/appMessages';
import { errorMessages } from '../../i18n/messages/errorMessages';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { navigate } from '../../navigation/navigationService';
import type { ScreenProps } from '../../navigation/routes';
import { openEmailApp } from '../../platform/openEmailApp';
import { authStore } from '../../stores/authStore';
import { networkingStore } from '../../stores/networkingStore';
import { AccountButton, AccountPage } from './AccountPage';
import { validateEmail } from './accountForm';

const NO_SUCH_USER = 204;

export const ResetPasswordScreen = observer(
  ({ navigation, route }: ScreenProps<'ResetPassword'>) => {
    const intl = useIntl();
    const [isSent, setIsSent] = useState(false);

    /** The login below has the address ready, whichever way the user returns to it. */
    const tellLogin = (initialEmail: string) => {
      const login = navigation.getState().routes.at(-2);
      if (login?.name !== 'LoginV2' && login?.name !== 'WelcomeLoginV2') return;
      navigation.dispatch({ ...CommonActions.setParams({ initialEmail }), source: login.key });
    };

    const openInbox = async (email: string) => {
      await openEmailApp().catch(error => logError(error, 'login-failed'));
      setTimeout(
        () =>
          navigate(authStore.isAuthenticated ? 'LoginV2' : 'WelcomeLoginV2', {
            initialEmail: email,
          }),
        1000,
      );
    };

    const form = useForm({
      initialValues: { email: route.params?.initialEmail ?? '' },
      validate: ({ email }) => ({ email: validateEmail(email, intl) }),
      async onSubmit({ email }) {
        Keyboard.dismiss();
        if (isSent) return openInbox(email);
        try {
          const reply = await networkingStore.blockWhile(() => requestPasswordReset(email));
          if ((reply as { status?: number } | null)?.status === NO_SUCH_USER) {
            form.setErrors({ email: intl.formatMessage(errorMessages.noUserEmailFound) });
            return false;
          }
          setIsSent(true);
          tellLogin(email);
          return true;
        } catch (error) {
          form.setErrors({ email: intl.formatMessage(errorMessages.errorHasOccurred) });
          void logError(error, 'login-failed');
          return false;
        }
      },
    });
    const submit = () => void form.submitForm();

    return (
      <AccountPage
        label="Reset Password Screen Screen"
        title={intl.formatMessage(onboardingMessages.resetYourPasswordTitle)}
        onBack={() => {
          Keyboard.dismiss();
          navigation.goBack();
        }}
      >
        <OnboardingText>
          {intl.formatMessage(onboardingMessages.resetYourPasswordMessage)}
        </OnboardingText>
        <OnboardingInputField
          form={form}
          name="email"
          label={intl.formatMessage(appMessages.emailAddress)}
          accessibilityLabel="Reset Password Email Field"
          keyboardType="email-address"
          autoComplete="email"
          message={
            isSent ? intl.formatMessage(onboardingMessages.forgotPasswordEmailSuccess) : undefined
          }
          onSubmitEditing={submit}
        />
        <AccountButton
          label="Reset Password Button"
          text={intl.formatMessage(isSent ? appMessages.openEmailApp : appMessages.continue)}
          isReady={Boolean(form.values.email) && !form.errors.email}
          onPress={submit}
        />
      </AccountPage>
    );
  },
);
