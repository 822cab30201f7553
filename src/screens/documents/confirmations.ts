import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { ask, askWhetherToRestore } from '../../components/ask';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import type { RInvoice } from '../../models/database';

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

/** For an estimate that has its invoice already. Otherwise the user wants to see that one. */
export const askWhetherToBillAgain = (estimate: RInvoice, invoice: RInvoice, intl: IntlShape) =>
  new Promise<boolean>(resolve =>
    showAlert({
      title: '',
      message: intl.formatMessage(invoiceMessages.invoiceMakeEstimateConfirmation, {
        oldDocId: estimate.invoiceNo,
        newDocId: invoice.invoiceNo,
      }),
      buttons: [
        {
          text: intl.formatMessage(invoiceMessages.estimateMakeInvoice),
          onPress: () => resolve(true),
        },
        {
          text: intl.formatMessage(invoiceMessages.view),
          isPreferred: true,
          onPress: () => resolve(false),
        },
      ],
    }),
  );
