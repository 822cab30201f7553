import { share } from '../backend/endpoints';
import { syncStore } from '../backend/sync/syncStore';
import { alertError } from '../components/alerts';
import { logError } from '../diagnostics/logError';
import { trackEvent } from '../diagnostics/trackEvent';
import { invoiceMessages } from '../i18n/messages';
import { staticIntl } from '../i18n/staticIntl';
import type { RInvoice } from '../models/database';
import { getNumberForSms } from '../models/documents/record';
import { isAndroid } from '../platform/platformHelpers';
import { textMessages } from '../platform/textMessages';
import { networkingStore } from '../stores/networkingStore';
import { exportAction } from './exportAction';
import { aboutDocument } from './exportActions';

/** The digits, and the "+" without which a number abroad can't be reached. */
function dialled(number: string | undefined): string | undefined {
  const digits = number?.replace(/\D/g, '');
  return digits && (number?.trim().startsWith('+') ? `+${digits}` : digits);
}

/** Texts the client the document's number and public link. */
export const exportSms = (invoice: RInvoice): Promise<void> =>
  exportAction({
    name: 'invoice-sms',
    invoice,
    async exportActionFunction(isWanted) {
      const { remoteId, invoiceNo, client } = invoice;
      if (!remoteId) throw new Error('Could not send sms as invoice does not have a remoteId');
      networkingStore.setNetworkBlocking(false);
      const app = await textMessages.chooseApp(invoiceNo ?? '');
      if (!app) return;

      networkingStore.setNetworkBlocking(true);
      const { url } = await share(remoteId);
      if (!isWanted()) return;
      syncStore.syncFireAndForget();
      networkingStore.setNetworkBlocking(false);
      const number = client ? dialled(getNumberForSms(client)) : undefined;
      try {
        await textMessages.write(app, `${invoiceNo ?? ''}: ${url}`, number);
      } catch (error) {
        if (!isAndroid()) throw error;
        void logError(error, 'share');
        const failed = staticIntl.formatMessage(invoiceMessages.sentStatusFailedToSend);
        alertError(new Error(failed), staticIntl);
        return;
      }
      void trackEvent({ name: 'invoice-sms', meta: aboutDocument(invoice) });
    },
  });
