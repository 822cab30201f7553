import { stringToDate } from '../dateTexts';

/** The day on which a document with terms of so many days falls due. */
export function getDueDate(invoiceDate: string, terms: number): Date {
  const due = stringToDate(invoiceDate);
  due.setDate(due.getDate() + terms);
  // At noon it is the same day in nearly every zone a page may be shown in.
  due.setHours(12);
  return due;
}
