/*
 * Turns an open document editor into the handlers that a menu and its buttons call. An adapter
 * first shows the editor to the shared document actions as a document they can save, change,
 * convert and delete, so their work goes through the editor. The handlers then wrap those actions:
 * they hold back repeated taps, turn failures into messages and move the navigation on when an
 * action has succeeded. The texts are formatted through `getIntl` at the moment of use, not when
 * the handlers are created.
 */
import type { IntlShape } from 'react-intl';
import { alertError, alertMessage } from '../../../components/alerts';
import { ask } from '../../../components/ask';
import { succeeds } from '../../../components/succeeds';
import { EmailType } from '../../../delivery/emailType';
import { logError } from '../../../diagnostics/logError';
import type { DocTypes } from '../../../domain/docTypes';
import {
  appMessages,
  errorMessages,
  invoiceMessages,
  type MessageDefinition,
} from '../../../i18n/messages';
import { isPartialPaymentsMobile } from '../../../models/documents/payments';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { type ActedDocument, documentActions } from '../../documents/actions/documentActions';
import { tellOfFailedAction } from '../../documents/tellOfFailedAction';
import type { DocumentEditor } from './DocumentEditor';
import { onceAtATime } from '../../../components/onceAtATime';

/** What the actions need of the screen's place in its stack. */
export interface DocumentNavigation {
  goBack(): void;
  popToTop(): void;
  openEmail(params: { invoiceRemoteId: string; docType: DocTypes; emailType: EmailType }): void;
}

const openDocument = (editor: DocumentEditor, getIntl: () => IntlShape): ActedDocument => ({
  // A closed editor has no current document: an action that asks after the screen is gone gets
  // undefined, not the last invoice.
  current: () => (editor.isClosed ? undefined : editor.invoice),
  async save() {
    // The save has to end before the invoice is read, or the caller would get the state from
    // before it.
    await editor.handleSave();
    return editor.getInvoiceWithFreshUpdatedAt();
  },
  canBeMarked() {
    if (editor.invoice.items.length > 0) return true;
    const message = getIntl().formatMessage(invoiceMessages.noItemsError);
    alertMessage({ message, intl: getIntl() });
    return false;
  },
  async change(make) {
    // Without partial payments, `make` returns the changes and the editor applies them itself, so
    // no save is forced here.
    if (!isPartialPaymentsMobile()) {
      editor.update(await make(editor.invoice));
      return;
    }
    // The backend changes the stored document.
    await editor.handleSave();
    // What `make` returns is dropped on this path. The save before it puts the edits on screen
    // into the stored document first, and `catchUp` afterwards brings the editor level with what
    // was stored.
    await make(editor.invoice);
    editor.catchUp();
  },
  delete: editor.delete,
  convert: intl => editor.convert(intl),
});

/** What the open document's menu and buttons do. Each action runs once at a time, however often it is tapped. */
export function createDocumentActions(
  editor: DocumentEditor,
  navigation: DocumentNavigation,
  getIntl: () => IntlShape,
) {
  const actions = documentActions(openDocument(editor, getIntl), getIntl);
  const format = (message: MessageDefinition) => getIntl().formatMessage(message);
  const showFailure = (error: unknown) => void tellOfFailedAction(error, getIntl());

  const handleEmail = onceAtATime(async (emailType: EmailType = EmailType.Invoice) => {
    await editor.settled();
    // The email screen is given only a remote id, so a document that can't be found in the store
    // yet is saved before it opens.
    if (!getInvoiceByRemoteId(editor.invoice.remoteId)) await editor.handleSave();
    const { remoteId, docType } = editor.getInvoiceWithFreshUpdatedAt();
    navigation.openEmail({ invoiceRemoteId: remoteId, docType: docType as DocTypes, emailType });
  });

  // A failure ends here: it is logged and shown as a general message, so `makeEstimate`, which
  // awaits this, doesn't reject because of it.
  const convert = onceAtATime(() =>
    actions.convert(navigation.popToTop).catch((error: unknown) => {
      void logError(error, 'invoice');
      alertError(new Error(format(errorMessages.errorHasOccurred)), getIntl());
    }),
  );

  const makeEstimate = onceAtATime(async () => {
    const docId = editor.invoice.invoiceNo;
    const isConfirmed = await ask(getIntl(), {
      title: format(invoiceMessages.invoiceMakeEstimate),
      message: getIntl().formatMessage(invoiceMessages.invoiceMakeEstimateMessage, { docId }),
      yes: appMessages.confirm,
    });
    // Uses the same guarded `convert` as `makeInvoice`, so the two share one guard.
    if (isConfirmed) await convert();
  });

  return {
    showMarkPaidActionSheet: onceAtATime(() =>
      actions.chooseMethodAndMarkPaid().catch(showFailure),
    ),
    handleMarkPaid: onceAtATime((method: string) => actions.markPaid(method).catch(showFailure)),
    handleMarkUnpaid: onceAtATime(() => actions.markUnpaid().catch(showFailure)),
    handleEmail,
    handleSms: onceAtATime(actions.sendSms),
    handleOpenIn: onceAtATime(actions.openIn),
    handleShare: onceAtATime(actions.share),
    handlePrint: onceAtATime(actions.print),
    handleGetLink: onceAtATime(actions.getLink),
    handleDuplicate: onceAtATime(() => succeeds(actions.duplicate, getIntl())),
    handleDelete: onceAtATime(async () => {
      // `showFailure` returns undefined, so after a failed delete `isDeleted` is falsy and the
      // screen stays open.
      const isDeleted = await actions.delete().catch(showFailure);
      if (isDeleted) navigation.goBack();
    }),
    makeEstimate,
    makeInvoice: convert,
  };
}

export type DocumentActions = ReturnType<typeof createDocumentActions>;
