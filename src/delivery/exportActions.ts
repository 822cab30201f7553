import type { IntlShape } from 'react-intl';
import { IntlError } from '../backend/errors';
import { getSessionToken } from '../backend/sessionToken';
import { logError } from '../diagnostics/logError';
import { trackEvent } from '../diagnostics/trackEvent';
import { documentTitle } from '../i18n/documentTitle';
import { clientMessages, errorMessages } from '../i18n/messages';
import type { RClient, RInvoice } from '../models/database';
import { files } from '../platform/files';
import { openFile } from '../platform/openFile';
import { getOS, isAndroid } from '../platform/platformHelpers';
import { printFile } from '../platform/printFile';
import { shareFile } from '../platform/shareFile';
import { networkingStore } from '../stores/networkingStore';
import { paymentsStore } from '../payments/accounts/paymentsStore';
import { TriggerAction } from '../payments/accounts/promptTriggers';
import { exportAction, reportExportFailure } from './exportAction';
import { downloadClientStatementPdf, downloadInvoicePdf } from './fileTransfer';
import { openSheet } from './openSheet';

const PDF = 'application/pdf';
/** No document is smaller. */
const SMALLEST_PDF = 1000;

/** Where printing was started. */
export const PrintSource = { PREVIEW: 'preview', EDIT: 'edit' } as const;
export type PrintSource = (typeof PrintSource)[keyof typeof PrintSource];

/** What every event about a document tells of it. */
export const aboutDocument = ({ docType, remoteId, invoiceNo }: RInvoice) => ({
  'doc-type': docType,
  remoteId,
  invoiceNo,
  platform: getOS(),
});

export const exportInvoiceShare = (invoice: RInvoice, intl: IntlShape): Promise<void> =>
  exportAction({
    name: 'share',
    invoice,
    async exportActionFunction(isWanted) {
      const { remoteId, docType, invoiceNo, client } = invoice;
      if (!remoteId) throw new Error('Could not share as invoice does not have a remoteId');
      const url = await downloadInvoicePdf(remoteId);
      const title = intl.formatMessage(documentTitle(docType));
      if (!isWanted()) return;
      openSheet(async () => {
        const { message, dismissedAction } = await shareFile({
          url,
          type: PDF,
          subject: `${title} - ${invoiceNo ?? ''}`,
          email: client?.email || undefined,
        });
        void trackEvent({
          name: 'invoice-share',
          meta: {
            ...aboutDocument(invoice),
            by: 'share',
            openedIn: message,
            dismissed: dismissedAction,
          },
        });
      });
    },
  });

interface StatementExport {
  client: RClient;
  /** Days, "yyyy-MM-dd". */
  startDate: string;
  endDate: string;
  type: string;
  intl: IntlShape;
}

export const exportClientStatementShare = ({
  client,
  startDate,
  endDate,
  type,
  intl,
}: StatementExport): Promise<void> =>
  exportAction({
    name: 'share',
    client,
    async exportActionFunction(isWanted) {
      const token = await getSessionToken();
      if (!token) throw new Error('Could not find session token');
      if (!startDate || !endDate || !type) {
        throw new Error('Could not share client statement without required params');
      }
      const url = await downloadClientStatementPdf(token, client, startDate, endDate, type);
      if (!isWanted()) return;
      openSheet(async () => {
        await shareFile({
          url,
          type: PDF,
          subject: intl.formatMessage(clientMessages.statementTitle, {
            client: client.billingName,
          }),
          email: client.email || undefined,
        });
        void trackEvent({
          name: 'statement-share',
          meta: {
            'statement-type': type,
            'from-date': startDate,
            'to-date': endDate,
            platform: getOS(),
          },
        });
      });
    },
  });

export const exportPrint = (
  invoice: RInvoice,
  _intl: IntlShape,
  source: PrintSource,
): Promise<void> =>
  exportAction({
    name: 'invoice-print',
    invoice,
    async exportActionFunction(isWanted) {
      if (!invoice.remoteId) {
        throw new Error('Could not print as invoice does not have a remoteId');
      }
      const path = await downloadInvoicePdf(invoice.remoteId);
      if ((await files.size(path)) < SMALLEST_PDF) throw new IntlError(errorMessages.malformedPdf);
      if (!isWanted()) return;
      openSheet(async () => {
        await printFile(path);
        paymentsStore
          .handlePromptTriggerAction(TriggerAction.INVOICE_PRINTED)
          .catch(error => logError(error, 'share'));
        void trackEvent({ name: 'invoice-print', meta: { ...aboutDocument(invoice), source } });
      });
    },
  });

/** Hands the PDF to another app of the phone. */
export const exportOpenIn = (invoice: RInvoice): Promise<void> =>
  exportAction({
    name: 'open-with',
    invoice,
    async exportActionFunction(isWanted) {
      if (!invoice.remoteId) {
        throw new Error('Could not open in as invoice does not have a remoteId');
      }
      const path = await downloadInvoicePdf(invoice.remoteId);
      if (!isWanted()) return;
      networkingStore.setNetworkBlocking(false);
      if (!isAndroid()) throw new Error('Open in only supported on android');
      openFile(path, PDF).catch(reportExportFailure);
      void trackEvent({
        name: 'invoice-share',
        meta: { ...aboutDocument(invoice), by: 'open-with' },
      });
    },
  });
