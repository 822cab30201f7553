import { when } from 'mobx';
import { logError } from '../../diagnostics/logError';
import { deleteExpenseSeam } from '../../navigation/navigationService';
import { registerScreens } from '../../navigation/screenRegistry';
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
  // In browsers these screens may come before the account or after it.
  when(() => app.initialized && Boolean(authStore.sessionToken))
    .then(failForgottenReadings)
    .catch(error => logError(error, 'veryfi-lens'));
  deleteExpenseSeam.bind(onDeleteExpense);
}
