import { dateToString } from '../domain/dateTexts';
import { uuid } from '../platform/uuid';
import { requestSync } from '../seams/sync';
import { type Draft, eq, RExpense, realm, removeObjectPrototype } from './database';

export const defaultExpense = (): RExpense => ({
  remoteId: uuid(),
  deleted: false,
  // The day on the user's calendar: an evening's purchase may not slip into the next tax year.
  purchaseDate: dateToString(new Date()),
  updatedAt: null,
  createdAt: null,
  updated: new Date(),
  totalAmount: null,
  taxAmount: null,
  description: null,
  merchantName: null,
  photoRemoteId: null,
  category: null,
});

/** For callers that see to the sync themselves. */
export const saveExpenseToRealm = async (expense: Draft<RExpense>): Promise<RExpense> =>
  realm().write(writer => writer.upsert(RExpense, expense));

/** The caller stamps `updated`. */
export async function saveExpense(expense: Draft<RExpense>): Promise<RExpense> {
  const stored = await saveExpenseToRealm(expense);
  requestSync();
  return stored;
}

/**
 * Notes on the copy that the user has looked at the reading of the receipt. It is stored with the save that follows:
 * stored alone, without a new `updated`, it would count as known to the backend, and never be sent.
 */
export function markExpenseAsReviewed(expense: RExpense): void {
  if (expense.ocr) expense.ocr = { ...expense.ocr, reviewedAt: new Date() };
}

export const getAllExpenses = () =>
  realm().all(RExpense).filtered(eq('deleted', false)).sorted(['descriptionOrder', 'asc']);

export const getExpensesBeingRead = (): RExpense[] =>
  getAllExpenses().filtered(eq('ocrStatus', 'processing')).toArray();

/** An editable copy, of deleted expenses too. */
export function getExpenseByRemoteId(remoteId: string | null | undefined): RExpense | undefined {
  const expense = remoteId ? realm().get(RExpense, remoteId) : null;
  return expense ? removeObjectPrototype(expense) : undefined;
}
