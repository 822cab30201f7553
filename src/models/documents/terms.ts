import { addDays } from 'date-fns/addDays';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { dateToString, InvoiceTermTypes, stringToDate } from '../../domain';
import { getToday } from '../../platform/today';

/** The terms in the order in which they are offered. */
export const termsValues: readonly number[] = Object.values(InvoiceTermTypes);

/** The day on which an invoice falls due; nothing when the terms name none. */
export function getDueDate(invoiceDate: string, terms: number): string | undefined {
  if (terms === InvoiceTermTypes.NONE || terms === InvoiceTermTypes.DUE_ON_RECEIPT)
    return undefined;
  if (terms === InvoiceTermTypes.CUSTOM) return invoiceDate;
  return dateToString(addDays(stringToDate(invoiceDate), terms));
}

/** Calendar days from today; negative once the day has passed. */
export const getRemainingDays = (day: string | null | undefined): number | null =>
  day ? differenceInCalendarDays(stringToDate(day), getToday()) : null;
