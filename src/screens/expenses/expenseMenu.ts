import type { IntlShape } from 'react-intl';
import { showActionSheet } from '../../components/actionSheet';
import { succeeds } from '../../components/succeeds';
import { appMessages, expenseMessages } from '../../i18n/messages';
import type { RExpense } from '../../models/database';
import { dispatch } from '../../navigation/navigationService';
import { convertToManual, onDeleteExpense } from './expenseActions';
import { getReadingFailure } from './receiptReading';
import { retryReading } from './scannedReceipts';

/** What can be done with an expense of the list. One whose receipt couldn't be read may be filled in by hand. */
export async function offerExpenseActions(
  expense: RExpense,
  onEdit: (expense: RExpense) => void,
  intl: IntlShape,
): Promise<void> {
  const { remoteId, merchantName, description } = expense;
  const failure = getReadingFailure(expense);
  const enterManually = () =>
    succeeds(async () => {
      const converted = await convertToManual(remoteId);
      if (converted) onEdit(converted);
    }, intl);
  const canRetry = failure && expense.ocr?.status === 'failed';
  const retry = () => succeeds(() => retryReading(remoteId), intl);
  const choices = [
    ...(canRetry ? [{ text: appMessages.retry, act: retry }] : []),
    ...(failure ? [{ text: expenseMessages.manualEntry, act: enterManually }] : []),
    { text: appMessages.delete, act: () => onDeleteExpense(remoteId, false, intl, dispatch) },
    { text: appMessages.cancel, act: () => undefined },
  ];
  const index = await showActionSheet({
    title: failure
      ? intl.formatMessage(failure)
      : [merchantName, description].filter(Boolean).join(' - ') || undefined,
    options: choices.map(({ text }) => intl.formatMessage(text)),
    destructiveButtonIndex: choices.length - 2,
    cancelButtonIndex: choices.length - 1,
  });
  await choices[index ?? -1]?.act();
}
