import { type IntlShape, useIntl } from 'react-intl';
import { withTimeout } from '../../backend/withTimeout';
import { syncStore } from '../../backend/sync/syncStore';
import { showAlert } from '../../components/alerts';
import { logError } from '../../diagnostics/logError';
import { localeStore } from '../../i18n/localeStore';
import { appMessages, settingsMessages } from '../../i18n/messages';
import { realm } from '../../models/database';
import { navigate } from '../../navigation/navigationService';
import { authStore } from '../../stores/authStore';
import { networkingStore } from '../../stores/networkingStore';
import { confirmLosingEdits } from '../auth/confirmLosingEdits';

/** On a dead connection signing out takes ten seconds more, and nobody should wait half a minute for all of it. */
const SYNC_PATIENCE = 20_000;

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

/** Brings this device's changes to the server first: signing out deletes them here. */
async function syncAndSignOut(intl: IntlShape): Promise<void> {
  const isAllSent = await networkingStore
    .blockWhile(() => withTimeout(syncStore.sync(), SYNC_PATIENCE))
    .then(() => !realm().hasUnpushed())
    .catch(() => false);
  if (isAllSent || (await confirmLosingEdits(settingsMessages.logout, intl))) await signOut();
}

/** Gives the action that asks whether to log out, and then does. */
export function useOnLogout(): () => void {
  const intl = useIntl();
  return () =>
    showAlert({
      title: intl.formatMessage(settingsMessages.logoutTitle),
      message: '',
      buttons: [
        {
          text: intl.formatMessage(settingsMessages.logout),
          style: 'destructive',
          onPress: () => void syncAndSignOut(intl),
        },
        { text: intl.formatMessage(appMessages.cancel), style: 'cancel' },
      ],
    });
}
