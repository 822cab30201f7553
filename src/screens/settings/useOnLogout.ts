import { type IntlShape, useIntl } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { sendWhatIsLeft } from '../../delivery/sendWhatIsLeft';
import { logError } from '../../diagnostics/logError';
import { localeStore } from '../../i18n/localeStore';
import { appMessages, settingsMessages } from '../../i18n/messages';
import { navigate } from '../../navigation/navigationService';
import { authStore } from '../../stores/authStore';
import { networkingStore } from '../../stores/networkingStore';
import { confirmLosingEdits } from '../auth/confirmLosingEdits';

async function signOut(): Promise<void> {
  try {
    await authStore.logout();
  } catch (error) {
    // What is left of the account is marked, and goes before anybody signs in.
    void logError(error, 'logout-failed');
  }
  // The device's own language may build all screens anew, which leads to the first screen by itself.
  if (!localeStore.initLocale()) navigate('Loading');
}

/** Brings this device's changes to the server first, and its e-mails to their way: signing out deletes them here. */
async function syncAndSignOut(intl: IntlShape): Promise<void> {
  const isAllSent = await networkingStore.blockWhileWanted(sendWhatIsLeft);
  if (isAllSent === undefined) return;
  if (isAllSent || (await confirmLosingEdits(settingsMessages.logout, intl))) await signOut();
}

/** Gives the action that asks whether to log out, and then does. Guests have no password to come back with. */
export function useOnLogout(): () => void {
  const intl = useIntl();
  return () => {
    const signUp = {
      text: intl.formatMessage(settingsMessages.signUp),
      isPreferred: true,
      onPress: () => navigate('SignUpV2Screen'),
    };
    showAlert({
      title: intl.formatMessage(settingsMessages.logoutTitle),
      message: authStore.isAnonymous ? intl.formatMessage(settingsMessages.guestLogoutMessage) : '',
      buttons: [
        ...(authStore.isAnonymous ? [signUp] : []),
        {
          text: intl.formatMessage(settingsMessages.logout),
          style: 'destructive',
          onPress: () => void syncAndSignOut(intl),
        },
        { text: intl.formatMessage(appMessages.cancel), style: 'cancel' },
      ],
    });
  };
}
