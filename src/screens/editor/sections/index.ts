export { InvoiceClientComponent } from './InvoiceClientComponent';
export { InvoiceHeadSection } from './InvoiceHeadSection';
export { InvoiceItemComponent } from './InvoiceItemComponent';
export { InvoiceAddItem, InvoiceSubtotalComponent } from './InvoiceItemSection';
export { InvoicePaymentInstructions } from './InvoicePaymentInstructions';
export { InvoicePaymentReminder } from './InvoicePaymentReminder';
export { AddPhotoButton, InvoicePhotosSection } from './InvoicePhotosSection';
export { InvoiceSignature } from './InvoiceSignature';
export { InvoiceTotalsSection } from './InvoiceTotalsSection';
export {
  InvoiceMarkPaidButton,
  InvoiceMarkUnpaidButton,
  InvoicePaymentButtons,
  MakeInvoiceButton,
} from './PaidButtons';
