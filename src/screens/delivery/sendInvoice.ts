import { handleSyncError } from '../../backend/sync/engine';
import { splitEmailString } from '../../components/validators';
import { ensureReadyToSend } from '../../delivery/documentToSend';
import { requestNotificationPermissions } from '../../delivery/notifications';
import { type EmailFields, emailInvoice, emailTypeOf } from '../../delivery/sendEmail';
import { logError } from '../../diagnostics/logError';
import { trackEvent } from '../../diagnostics/trackEvent';
import { getInvoiceBalance, isDepositEligible } from '../../domain/calculation';
import type { RInvoice, RMsg } from '../../models/database';
import { invoiceToUniversalInvoice } from '../../models/documents/totals';
import { getMsgByRemoteId, MsgStatusTypes } from '../../models/messages';
import { getOS } from '../../platform/platformHelpers';
import { timeUuid } from '../../platform/timeUuid';

function trackDeposit(document: RInvoice): void {
  const universal = invoiceToUniversalInvoice(document);
  if (!isDepositEligible(universal)) return;
  const { depositAmount, depositRate } = document.setting ?? {};
  void trackEvent({
    name: 'payments-depositEmail-sent',
    meta: {
      invoiceId: document.remoteId,
      depositValue: getInvoiceBalance(universal).toNumber(),
      ...(depositAmount ? { depositAmount } : {}),
      ...(depositRate ? { depositRate } : {}),
    },
  });
}

/** Clients may have one address twice, and mail boxes don't mind capitals. */
function recipientsOf(text: string): string[] {
  const byMailbox = new Map(splitEmailString(text).map(one => [one.toLowerCase(), one]));
  return [...byMailbox.values()];
}

/**
 * Starts one e-mail to each address. What becomes of them is on their messages in the document's
 * history.
 */
export function sendInvoice(document: RInvoice, values: EmailFields): void {
  try {
    const ensureSync = ensureReadyToSend(document);
    const version = timeUuid();
    const recipients = recipientsOf(values.overrideToEmail);
    void trackEvent({
      name: 'invoice-email',
      meta: {
        'doc-type': document.docType,
        remoteId: document.remoteId,
        platform: getOS(),
        recipients: recipients.length,
      },
    });
    recipients.forEach((overrideToEmail, index) => {
      emailInvoice({
        remoteId: document.remoteId,
        extraInfo: { ...values, overrideToEmail },
        ensureSync,
        // The backend keeps one version of the document for all of them.
        versionRemoteId: index === 0 ? version : null,
      }).catch(() => undefined); // The user was told, on the message or in an alert.
    });
    trackDeposit(document);
    requestNotificationPermissions();
  } catch (error) {
    void logError(error, 'email');
    handleSyncError(error, true);
  }
}

/** Sends an e-mail that failed once more, with the document as it is now. Done once it is on its way. */
export async function sendAgain(document: RInvoice, msg: RMsg): Promise<void> {
  const { remoteId: msgId, to, body } = msg;
  // A second tap, before the screen shows that the first one was taken.
  if (getMsgByRemoteId(msgId)?.status?.eventType !== MsgStatusTypes.FAILED_TO_SEND) return;
  await emailInvoice({
    remoteId: document.remoteId,
    extraInfo: { overrideToEmail: to ?? '', message: body ?? '', emailType: emailTypeOf(msg) },
    ensureSync: ensureReadyToSend(document),
    versionRemoteId: timeUuid(),
    msgId,
  }).catch(() => undefined); // The message tells it again.
}
