import { syncStore } from '../backend/sync/syncStore';
import { alertMessage } from '../components/alerts';
import { logError } from '../diagnostics/logError';
import { storageMessages } from '../i18n/messages/storageMessages';
import { staticIntl } from '../i18n/staticIntl';
import type { DatabaseTrouble } from '../models/database';
import { authStore } from '../stores/authStore';

async function refillRecords(): Promise<void> {
  if (authStore.isAuthenticated) await syncStore.sync(true);
}

/** Says what happened to the records on this device, and fetches the lost ones from the account. */
export function tellOfDatabaseTrouble(trouble: DatabaseTrouble): void {
  alertMessage({ message: staticIntl.formatMessage(storageMessages[trouble]), intl: staticIntl });
  if (trouble !== 'unsaved') refillRecords().catch(error => logError(error, 'realm'));
}
