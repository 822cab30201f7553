import type { IntlShape } from 'react-intl';
import { numberError, requiredError } from '../../components/validators';
import { formatNumber, parseNumber } from '../../i18n/formatting';
import { expenseMessages } from '../../i18n/messages';
import type { RExpense } from '../../models/database';

type EditedFields =
  | 'merchantName'
  | 'category'
  | 'purchaseDate'
  | 'totalAmount'
  | 'taxAmount'
  | 'description'
  | 'photoRemoteId';

/** What the user can change of an expense. */
export type ExpenseEdits = Pick<RExpense, EditedFields>;

/** An expense as its form holds it: the amounts as the texts that are typed. */
export interface ExpenseValues {
  merchantName: string;
  category: string;
  purchaseDate: string;
  totalAmountString: string;
  taxAmountString: string;
  description: string;
  photoRemoteId: string | null;
  /** Set when a reading of the receipt is looked at for the first time: leaving then saves that. */
  expenseReviewed: boolean;
}

const amountText = (amount: number | null | undefined, intl: IntlShape) =>
  amount ? formatNumber(intl, amount, 2) : '';

export const expenseValues = (expense: RExpense, intl: IntlShape): ExpenseValues => ({
  merchantName: expense.merchantName ?? '',
  category: expense.category ?? '',
  purchaseDate: expense.purchaseDate,
  totalAmountString: amountText(expense.totalAmount, intl),
  taxAmountString: amountText(expense.taxAmount, intl),
  description: expense.description ?? '',
  photoRemoteId: expense.photoRemoteId ?? null,
  expenseReviewed: false,
});

export const expenseFrom = (values: ExpenseValues): ExpenseEdits => ({
  merchantName: values.merchantName || null,
  category: values.category || null,
  purchaseDate: values.purchaseDate,
  // An amount of nothing counts as none.
  totalAmount: parseNumber(values.totalAmountString) || null,
  taxAmount: parseNumber(values.taxAmountString) || null,
  description: values.description || null,
  photoRemoteId: values.photoRemoteId,
});

export function expenseErrors(values: ExpenseValues, intl: IntlShape) {
  const amountError = (text: string, label: keyof typeof expenseMessages) =>
    text && Number.isNaN(parseNumber(text))
      ? numberError(intl, intl.formatMessage(expenseMessages[label]))
      : undefined;
  return {
    purchaseDate: values.purchaseDate
      ? undefined
      : requiredError(intl, intl.formatMessage(expenseMessages.dateLabel)),
    totalAmountString: amountError(values.totalAmountString, 'totalLabel'),
    taxAmountString: amountError(values.taxAmountString, 'taxLabel'),
  };
}
