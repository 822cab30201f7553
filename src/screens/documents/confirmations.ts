import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { ask } from '../../components/ask';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages, type MessageDefinition } from '../../i18n/messages';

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

/** For what was deleted on another device while it was edited here. Resolves to whether it is to come back. */
export const askWhetherToRestore = (question: MessageDefinition, intl: IntlShape) =>
  new Promise<boolean>(resolve =>
    showAlert({
      title: '',
      message: intl.formatMessage(question),
      buttons: [
        {
          text: intl.formatMessage(appMessages.delete),
          style: 'destructive',
          onPress: () => resolve(false),
        },
        {
          text: intl.formatMessage(invoiceMessages.restore),
          isPreferred: true,
          onPress: () => resolve(true),
        },
      ],
    }),
  );

export const askWhetherToRestoreDocument = (docType: DocTypes, intl: IntlShape) =>
  askWhetherToRestore(deletionQuestion(docType), intl);

/** For payments that the backend keeps: they go for good. */
export const confirmMarkingUnpaid = (intl: IntlShape) =>
  ask(intl, {
    title: intl.formatMessage(invoiceMessages.markUnpaid),
    message: intl.formatMessage(invoiceMessages.undoPayment),
    yes: appMessages.confirm,
  });
