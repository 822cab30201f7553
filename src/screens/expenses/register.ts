import { logError } from '../../diagnostics/logError';
import { deleteExpenseSeam } from '../../navigation/navigationService';
import { registerScreens } from '../../navigation/screenRegistry';
import { onAccountCame } from '../../stores/accountEvents';
import { app } from '../../stores/appStore';
import { authStore } from '../../stores/authStore';
import { ExpenseListScreen, expenseListNavigationOptions } from './ExpenseListScreen';
import { ExpensePhotoScreen, expensePhotoNavigationOptions } from './ExpensePhotoScreen';
import { ExpenseScreen, expenseNavigationOptions } from './ExpenseScreen';
import { onDeleteExpense } from './expenseActions';
import { failForgottenReadings } from './scannedReceipts';

export function registerExpenseScreens(): void {
  registerScreens({
    ExpenseListScreen: { screen: ExpenseListScreen, options: expenseListNavigationOptions },
    ExpenseScreen: { screen: ExpenseScreen, options: expenseNavigationOptions },
    ExpensePhotoScreen: { screen: ExpensePhotoScreen, options: expensePhotoNavigationOptions },
  });
  const lookForForgotten = () =>
    void failForgottenReadings().catch(error => logError(error, 'veryfi-lens'));
  onAccountCame(lookForForgotten);
  // In browsers these screens may come after the account.
  if (app.initialized && authStore.sessionToken) lookForForgotten();
  deleteExpenseSeam.bind(onDeleteExpense);
}
