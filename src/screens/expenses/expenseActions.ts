import { type NavigationAction, StackActions } from '@react-navigation/native';
import type { IntlShape } from 'react-intl';
import { ask } from '../../components/ask';
import { succeeds } from '../../components/succeeds';
import { trackEvent } from '../../diagnostics/trackEvent';
import { appMessages, expenseMessages } from '../../i18n/messages';
import type { RExpense } from '../../models/database';
import { getExpenseByRemoteId, markExpenseAsReviewed, saveExpense } from '../../models/expenses';
import { isSame } from '../../models/merging/values';
import { markDeleted } from '../../models/photos';
import { getOS } from '../../platform/platformHelpers';
import type { ExpenseEdits } from './expenseForm';

const yesOrNo = (value: unknown) => (value ? 'yes' : 'no');

export const trackExpense = (
  expense: RExpense,
  action: 'new' | 'update' | 'retry' | 'delete',
  source?: string,
) =>
  void trackEvent({
    name: 'expense-action',
    meta: {
      action,
      amount: expense.totalAmount ?? undefined,
      category: expense.category ?? undefined,
      description: yesOrNo(expense.description),
      hasImage: yesOrNo(expense.photoRemoteId),
      merchant: expense.merchantName ?? undefined,
      platform: getOS(),
      source,
    },
  });

/** Stores what the editor says. `opened` is for a new expense, of which nothing is stored yet. */
export async function onSubmitExpense(opened: RExpense, edits: ExpenseEdits): Promise<void> {
  const stored = getExpenseByRemoteId(opened.remoteId);
  const known = stored ?? opened;
  const isOnlyRead = Object.entries(edits).every(([name, value]) =>
    isSame(value, known[name as keyof ExpenseEdits] || null),
  );
  if (stored?.deleted && isOnlyRead) return;
  const expense = {
    ...known,
    ...edits,
    deleted: false,
    // Looking at a receipt must not outweigh what another device did to it, such as its deletion.
    updated: stored && isOnlyRead ? new Date(stored.updated.getTime() + 1) : new Date(),
  };
  if (!expense.ocr?.reviewedAt) markExpenseAsReviewed(expense);
  await saveExpense(expense);
  trackExpense(expense, stored ? 'update' : 'new', 'manual entry');
}

/** Adds a photo that was ready only after the editor had been left. */
export async function onLatePhoto(opened: RExpense, photoRemoteId: string): Promise<void> {
  const stored = getExpenseByRemoteId(opened.remoteId);
  if (stored?.deleted || stored?.photoRemoteId) return markDeleted(photoRemoteId);
  const expense = { ...(stored ?? opened), photoRemoteId, updated: new Date() };
  await saveExpense(expense);
  trackExpense(expense, stored ? 'update' : 'new', 'manual entry');
}

/** Takes over, by hand, an expense whose receipt could not be read. */
export async function convertToManual(remoteId: string): Promise<RExpense | undefined> {
  const expense = getExpenseByRemoteId(remoteId);
  if (!expense) return undefined;
  const now = new Date();
  const ocr = { ...expense.ocr, status: 'converted', statusUpdatedAt: now };
  return saveExpense({ ...expense, ocr, updated: now });
}

/** Asks, then deletes the expense with its photo and, if wanted, leaves the screen that showed it. */
export async function onDeleteExpense(
  remoteId: string,
  popAfter: boolean,
  intl: IntlShape,
  dispatch: (action: NavigationAction) => void,
): Promise<void> {
  const isConfirmed = await ask(intl, {
    message: intl.formatMessage(expenseMessages.deleteExpenseMessageGeneric),
    yes: appMessages.delete,
    isDestructive: true,
  });
  const expense = isConfirmed ? getExpenseByRemoteId(remoteId) : undefined;
  if (!expense) return;
  const isDeleted = await succeeds(async () => {
    await saveExpense({ ...expense, deleted: true, updated: new Date() });
    if (expense.photoRemoteId) markDeleted(expense.photoRemoteId);
  }, intl);
  if (!isDeleted) return;
  trackExpense(expense, 'delete');
  if (popAfter) dispatch(StackActions.pop());
}
