import type { IntlShape } from 'react-intl';
import { alertError, alertMessage } from '../../../components/alerts';
import { ask } from '../../../components/ask';
import { succeeds } from '../../../components/succeeds';
import { EmailType } from '../../../delivery/emailType';
import { requestNotificationPermissions } from '../../../delivery/notifications';
import { DocTypes } from '../../../domain/docTypes';
import {
  appMessages,
  errorMessages,
  invoiceMessages,
  type MessageDefinition,
} from '../../../i18n/messages';
import { markInvoicePaid, markInvoiceUnpaid } from '../../documents/actions/markPaid';
import type { RInvoice } from '../../../models/database';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { confirmDeletion, confirmMarkingUnpaid } from '../../documents/confirmations';
import { choosePaymentMethod } from '../../documents/payments/paymentMethods';
import type { DocumentEditor } from './DocumentEditor';
import { type DocumentExports, documentExports, duplicateAndOpen } from './documentExports';
import { onceAtATime } from './onceAtATime';

/** What the actions need of the screen's place in its stack. */
export interface DocumentNavigation {
  goBack(): void;
  popToTop(): void;
  openEmail(params: { invoiceRemoteId: string; docType: DocTypes; emailType: EmailType }): void;
}

/** What the user does to the whole document. Each action runs once at a time, however often it is tapped. */
export function createDocumentActions(
  editor: DocumentEditor,
  navigation: DocumentNavigation,
  getIntl: () => IntlShape,
) {
  const format = (message: MessageDefinition) => getIntl().formatMessage(message);
  const showFailure = () =>
    alertMessage({ message: format(errorMessages.errorHasOccurred), intl: getIntl() });

  /** The backend may keep the payments, and then changes the stored document. */
  async function mark(change: () => Promise<RInvoice>): Promise<void> {
    const isInBackend = editor.isPartialPaymentsFFenabled();
    if (isInBackend) await editor.handleSave();
    const marked = await change();
    if (isInBackend) await editor.settled();
    // What was typed while the backend answered is stored by now.
    const latest = isInBackend && getInvoiceByRemoteId(marked.remoteId);
    editor.update(latest || marked);
  }

  function hasItems(): boolean {
    if (editor.invoice.items.length > 0) return true;
    alertMessage({ message: format(invoiceMessages.noItemsError), intl: getIntl() });
    return false;
  }

  const handleMarkPaid = onceAtATime(async (paymentMethod: string) => {
    if (!hasItems()) return;
    await mark(() => markInvoicePaid(editor.invoice, paymentMethod)).catch(showFailure);
    await editor.handleSave();
  });

  const showMarkPaidActionSheet = onceAtATime(async () => {
    const method = await choosePaymentMethod(getIntl());
    if (method) await handleMarkPaid(method);
  });

  const handleMarkUnpaid = onceAtATime(async () => {
    if (!hasItems()) return;
    const isInBackend = editor.isPartialPaymentsFFenabled();
    if (isInBackend && !(await confirmMarkingUnpaid(getIntl()))) return;
    try {
      await mark(() => markInvoiceUnpaid(editor.invoice));
      if (!isInBackend) await editor.handleSave();
    } catch {
      showFailure();
    }
  });

  /** Exports what is stored, so everything typed is stored first. */
  const savedThen = (run: (document: RInvoice) => unknown) =>
    onceAtATime(async () => {
      await editor.handleSave();
      await run(editor.getInvoiceWithFreshUpdatedAt());
    });
  const exporting = (name: Exclude<keyof DocumentExports, 'exportPrint' | 'canSendSms'>) =>
    documentExports()[name] &&
    savedThen(document => documentExports()[name]?.(document, getIntl()));

  const handleEmail = onceAtATime(async (emailType: EmailType = EmailType.Invoice) => {
    await editor.settled();
    if (!getInvoiceByRemoteId(editor.invoice.remoteId)) await editor.handleSave();
    const { remoteId, docType } = editor.getInvoiceWithFreshUpdatedAt();
    navigation.openEmail({ invoiceRemoteId: remoteId, docType: docType as DocTypes, emailType });
  });

  const handleDelete = onceAtATime(async () => {
    if (!(await confirmDeletion(editor.invoice.docType, getIntl()))) return;
    try {
      if (await editor.delete()) navigation.goBack();
    } catch {
      showFailure();
    }
  });

  const convert = onceAtATime(async () => {
    const { invoiceNo } = editor.invoice;
    try {
      const created = await editor.convert(getIntl());
      if (!created) return;
      navigation.popToTop();
      navigateToInvoice(
        created.docType as DocTypes,
        created.remoteId,
        true,
        invoiceNo ?? undefined,
      );
    } catch {
      alertError(new Error(format(errorMessages.errorHasOccurred)), getIntl());
    }
  });

  const makeEstimate = onceAtATime(async () => {
    const docId = editor.invoice.invoiceNo;
    const isConfirmed = await ask(getIntl(), {
      title: format(invoiceMessages.invoiceMakeEstimate),
      message: getIntl().formatMessage(invoiceMessages.invoiceMakeEstimateMessage, { docId }),
      yes: appMessages.confirm,
    });
    if (isConfirmed) await convert();
  });

  return {
    showMarkPaidActionSheet,
    handleMarkPaid,
    handleMarkUnpaid,
    handleEmail,
    handleSms:
      documentExports().exportSms &&
      savedThen(async document => {
        await documentExports().exportSms?.(document, getIntl());
        requestNotificationPermissions();
      }),
    handleOpenIn: exporting('exportOpenIn'),
    handleShare: exporting('exportInvoiceShare'),
    handlePrint:
      documentExports().exportPrint &&
      savedThen(document => documentExports().exportPrint?.(document, getIntl(), 'edit')),
    handleGetLink: exporting('exportGetLink'),
    handleDuplicate: savedThen(document => succeeds(() => duplicateAndOpen(document), getIntl())),
    handleDelete,
    makeEstimate,
    makeInvoice: convert,
  };
}

export type DocumentActions = ReturnType<typeof createDocumentActions>;
