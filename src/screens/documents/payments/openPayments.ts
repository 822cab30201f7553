import type { IntlShape } from 'react-intl';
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
import type { Opening } from '../../editor/openForm';

/** Payment records are planned on a screen of their own, for invoices that can be paid online. */
export const hasPaymentScheduling = (editor: DocumentEditor): boolean =>
  editor.isPartialPaymentsFFenabled() &&
  isPaymentsEnabledFlagEnabled() &&
  editor.docType === DocTypes.DOCTYPE_INVOICE;

const openRecords = ({ editor, navigate }: Opening) =>
  navigate('PaymentSchedulingScreen', {
    invoice: editor.invoice,
    onBalance: balanceDue => editor.update({ balanceDue }),
  });

const openEntries = ({ editor, changes, navigate }: Opening, typed?: object) =>
  navigate('InvoicePaymentsScreen', {
    invoice: editor.invoice,
    onSubmit: changes.onChangePayments,
    typed,
  });

/** Opens what was paid, wherever the account keeps it. */
export function openPayments(opening: Opening): void {
  if (opening.editor.isPartialPaymentsFFenabled()) openRecords(opening);
  else openEntries(opening);
}

/** There is nothing to plan for an invoice without lines. */
export function openPaymentScheduling(opening: Opening, { formatMessage }: IntlShape): void {
  if (opening.editor.invoice.items.length > 0) {
    openRecords(opening);
    return;
  }
  showAlert({
    title: '',
    message: formatMessage(invoiceMessages.itemRequiredError),
    buttons: [{ text: formatMessage(appMessages.ok) }],
  });
}

/** Opens the form of a payment inside the document once more, with the list behind it. */
export const reopenEntry = (opening: Opening, { typed }: Unfinished<DocumentForm>): void =>
  openEntries(opening, typed);

/** The same for a payment record. */
export function reopenRecord(opening: Opening, form: Unfinished<DocumentForm>): void {
  const { invoice } = opening.editor;
  const { change, paymentId, isDeposit } = form;
  const payment = getPaymentsByInvoiceRemoteId(invoice.remoteId)
    .toArray()
    .find(({ objectId }) => objectId === paymentId);
  // Gone meanwhile: what was typed must not become another payment.
  if (paymentId && !payment) {
    forgetUnfinishedForm();
    return;
  }
  openRecords(opening);
  opening.navigate(
    change === 'planPayment' ? 'ManagePaymentScreen' : 'ManageHistoricalPaymentScreen',
    withOrigin({ invoice, payment, isDeposit }, form),
  );
}
