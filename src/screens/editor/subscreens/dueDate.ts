import { getDueDate } from '../../../models/documents/terms';
import { dayOf, type InvoiceInfo } from '../changes/headChanges';

export type Dates = Pick<InvoiceInfo, 'invoiceDate' | 'invoiceTerms' | 'invoiceDueDate'>;

/** Date and terms decide when an invoice falls due. */
export const withDueDate = (dates: Omit<Dates, 'invoiceDueDate'>): Dates => ({
  ...dates,
  invoiceDueDate: getDueDate(dayOf(dates.invoiceDate), dates.invoiceTerms) ?? null,
});
