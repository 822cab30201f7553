import { showAlert } from '../../../components/alerts';
import { isPaymentsEnabledFlagEnabled } from '../../../diagnostics/flags';
import { DocTypes } from '../../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import { getPaymentsByInvoiceRemoteId } from '../../../models/documents/payments';
import {
  type DocumentForm,
  forgetUnfinishedForm,
  type Unfinished,
  withOrigin,
} from '../../../navigation/unfinishedForm';
import type { DocumentEditor } from '../../editor/document/DocumentEditor';
import type { OpenDocument } from '../../editor/forms';

/** Payment records are planned on a screen of their own, for invoices that can be paid online. */
export const hasPaymentScheduling = (editor: DocumentEditor): boolean =>
  editor.isPartialPaymentsFFenabled() &&
  isPaymentsEnabledFlagEnabled() &&
  editor.docType === DocTypes.DOCTYPE_INVOICE;

const openScheduling = ({ editor, navigate }: OpenDocument) =>
  navigate('PaymentSchedulingScreen', { getInvoice: () => editor.invoice });

/** The payments that are entries inside the document. `typed` is what the form of one held when it was cut short. */
export const openPaymentList = ({ editor, changes, navigate }: OpenDocument, typed?: object) =>
  navigate('InvoicePaymentsScreen', {
    invoice: editor.invoice,
    onSubmit: changes.onChangePayments,
    typed,
  });

export function openPayments(document: OpenDocument): void {
  if (document.editor.isPartialPaymentsFFenabled()) openScheduling(document);
  else openPaymentList(document);
}

/** Parts of an amount can be planned once there is one. */
export function planPayments(document: OpenDocument): void {
  if (document.editor.invoice.items.length > 0) {
    openScheduling(document);
    return;
  }
  const { formatMessage } = document.getIntl();
  showAlert({
    title: '',
    message: formatMessage(invoiceMessages.itemRequiredError),
    buttons: [{ text: formatMessage(appMessages.ok) }],
  });
}

/** Opens the form of a planned or recorded payment once more. */
export function reopenPaymentRecord(document: OpenDocument, form: Unfinished<DocumentForm>): void {
  const { invoice } = document.editor;
  const { paymentId, isDeposit } = form;
  const payment = getPaymentsByInvoiceRemoteId(invoice.remoteId)
    .toArray()
    .find(({ objectId }) => objectId === paymentId);
  // Gone meanwhile: what was typed must not become another payment.
  if (paymentId && !payment) {
    forgetUnfinishedForm();
    return;
  }
  openScheduling(document);
  const isPlanned = form.screen === 'ManagePaymentScreen';
  document.navigate(
    isPlanned ? 'ManagePaymentScreen' : 'ManageHistoricalPaymentScreen',
    withOrigin({ invoice, payment, isDeposit }, form),
  );
}
