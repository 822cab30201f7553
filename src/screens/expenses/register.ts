import { deleteExpenseSeam } from '../../navigation/navigationService';
import { registerScreens } from '../../navigation/screenRegistry';
import { ExpenseListScreen, expenseListNavigationOptions } from './ExpenseListScreen';
import { ExpensePhotoScreen, expensePhotoNavigationOptions } from './ExpensePhotoScreen';
import { ExpenseScreen, expenseNavigationOptions } from './ExpenseScreen';
import { onDeleteExpense } from './expenseActions';

export function registerExpenseScreens(): void {
  registerScreens({
    ExpenseListScreen: { screen: ExpenseListScreen, options: expenseListNavigationOptions },
    ExpenseScreen: { screen: ExpenseScreen, options: expenseNavigationOptions },
    ExpensePhotoScreen: { screen: ExpensePhotoScreen, options: expensePhotoNavigationOptions },
  });
  deleteExpenseSeam.bind(onDeleteExpense);
}
