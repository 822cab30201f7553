import type { IntlShape } from 'react-intl';
import { ask } from '../../components/ask';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../i18n/messages';

export const confirmDeletion = (docType: number | null | undefined, intl: IntlShape) =>
  ask(intl, {
    message: intl.formatMessage(
      docType === DocTypes.DOCTYPE_INVOICE
        ? invoiceMessages.deleteInvoiceMessage
        : invoiceMessages.deleteEstimateMessage,
    ),
    yes: appMessages.delete,
    isDestructive: true,
  });

/** For payments that the backend keeps: they go for good. */
export const confirmMarkingUnpaid = (intl: IntlShape) =>
  ask(intl, {
    title: intl.formatMessage(invoiceMessages.markUnpaid),
    message: intl.formatMessage(invoiceMessages.undoPayment),
    yes: appMessages.confirm,
  });
