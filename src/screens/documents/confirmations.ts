import type { IntlShape } from 'react-intl';
import { ask, askWhetherToRestore } from '../../components/ask';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../i18n/messages';

const deletionQuestion = (docType: number | null | undefined) =>
  docType === DocTypes.DOCTYPE_INVOICE
    ? invoiceMessages.deleteInvoiceMessage
    : invoiceMessages.deleteEstimateMessage;

export const confirmDeletion = (docType: number | null | undefined, intl: IntlShape) =>
  ask(intl, {
    message: intl.formatMessage(deletionQuestion(docType)),
    yes: appMessages.delete,
    isDestructive: true,
  });

export const askWhetherToRestoreDocument = (docType: DocTypes, intl: IntlShape) =>
  askWhetherToRestore(deletionQuestion(docType), intl);

/** For payments that go for good. */
export const confirmMarkingUnpaid = (intl: IntlShape) =>
  ask(intl, {
    title: intl.formatMessage(invoiceMessages.markUnpaid),
    message: intl.formatMessage(invoiceMessages.undoPayment),
    yes: appMessages.confirm,
  });
