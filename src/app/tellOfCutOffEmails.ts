import { showAlert } from '../components/alerts';
import { DocTypes } from '../domain/docTypes';
import { appMessages, invoiceMessages } from '../i18n/messages';
import { staticIntl } from '../i18n/staticIntl';
import type { RMsg } from '../models/database';
import { getInvoiceByRemoteId } from '../models/documents/record';
import { navigateToInvoiceHistory } from '../navigation/navigationService';

/** Whoever sent them saw them leave. The documents' histories offer to send them again. */
export function tellOfCutOffEmails(emails: readonly RMsg[]): void {
  for (const remoteId of new Set(emails.map(({ invoiceRemoteId }) => invoiceRemoteId))) {
    const document = getInvoiceByRemoteId(remoteId);
    if (!document || document.deleted) continue;
    const isInvoice = document.docType === DocTypes.DOCTYPE_INVOICE;
    showAlert({
      title: staticIntl.formatMessage(invoiceMessages.sendingFailedTitle),
      message: staticIntl.formatMessage(
        isInvoice ? invoiceMessages.invoiceFailedMessage : invoiceMessages.estimateFailedMessage,
        { number: document.invoiceNo ?? '' },
      ),
      buttons: [
        { text: staticIntl.formatMessage(appMessages.ok) },
        {
          text: staticIntl.formatMessage(invoiceMessages.view),
          isPreferred: true,
          onPress: () => navigateToInvoiceHistory(document.docType as DocTypes, document.remoteId),
        },
      ],
    });
  }
}
