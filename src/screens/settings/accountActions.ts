import type { IntlShape } from 'react-intl';
import { handleSyncError } from '../../backend/sync/engine';
import { syncStore } from '../../backend/sync/syncStore';
import { alertMessage } from '../../components/alerts';
import { saveDump } from '../../backend/dumps';
import { settingsMessages } from '../../i18n/messages';
import { app } from '../../stores/appStore';
import { authStore } from '../../stores/authStore';
import { networkingStore } from '../../stores/networkingStore';

export const syncEverything = (): Promise<unknown> =>
  syncStore.sync(true).catch(error => handleSyncError(error, true));

/** Sends the device's data to support. */
export async function backUp(intl: IntlShape): Promise<void> {
  app.setLoaderText(intl.formatMessage(settingsMessages.backupInProgress));
  try {
    await networkingStore.blockWhile(() => saveDump(authStore.sessionToken));
    alertMessage({ intl, message: intl.formatMessage(settingsMessages.backupSaved) });
  } catch (error) {
    handleSyncError(error, true);
  } finally {
    app.setLoaderText('');
  }
}
