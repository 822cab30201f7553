import { makeAutoObservable } from 'mobx';

/** Lets any screen open the dialog that exports the expenses. */
export class ExpenseStore {
  shouldShowExpenseExportFiltersDialog = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  setShouldShowExpenseExportFiltersDialog(show: boolean): void {
    this.shouldShowExpenseExportFiltersDialog = show;
  }
}

export const expenseStore = new ExpenseStore();
