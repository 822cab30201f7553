import type { Maybe, PaymentRecord, UniversalInvoice } from '../../domain/universalInvoice';
import type { Dictionary } from '../dictionary';
import { drawMarkup } from '../drawMarkup';
import { Invoice } from '../Invoice';
import { ViewType } from '../viewTypes';
import { getBaseHTML } from './getBaseHTML';

export interface DocumentPage {
  invoice: Maybe<UniversalInvoice>;
  /** The words of the reader's language; English without one. */
  dictionary?: Dictionary;
  /** Percent, for thumbnails */
  scale?: number;
  /** Given when the document can be paid online; the page then shows where its QR code will be. */
  placeholderUrlForPaymentsQRCode?: string;
  payments?: readonly PaymentRecord[];
}

/** The document as one page that shows without loading anything but its pictures. */
export function universalInvoiceToHTML(page: DocumentPage): string {
  const { invoice, dictionary, scale, placeholderUrlForPaymentsQRCode, payments } = page;
  const markup = drawMarkup(
    <Invoice
      invoice={invoice}
      dictionary={dictionary}
      viewType={ViewType.MOBILE}
      paymentsQRCode={{ payUrl: placeholderUrlForPaymentsQRCode, isPlaceholder: true }}
      payments={payments}
    />,
  );
  return `${getBaseHTML(scale)}${markup}</html>`;
}
