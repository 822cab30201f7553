import { makeAutoObservable } from 'mobx';
import { getToday } from '../../../platform/today';

export type StatementType = 'all-invoices' | 'outstanding-invoices' | 'paid-invoices';

export interface StatementFilters {
  from: Date;
  to: Date;
  customerStatementType: StatementType;
}

/** All of the current year, by the device's calendar. */
export function defaultFilters(): StatementFilters {
  const year = getToday().getFullYear();
  return {
    from: new Date(year, 0, 1),
    to: new Date(year, 11, 31, 23, 59, 59, 999),
    customerStatementType: 'all-invoices',
  };
}

/** Whose statement is being looked at, and what it shows. */
export class StatementStore {
  clientStatementRemoteId: string | null = null;
  shouldShowClientStatementFiltersDialog = false;
  /** What isn't in here follows the calendar: apps stay open over New Year. */
  private chosenFilters: Partial<StatementFilters> = {};

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get clientStatementFilters(): StatementFilters {
    return { ...defaultFilters(), ...this.chosenFilters };
  }

  setShouldShowClientStatementFiltersDialog(isShown: boolean): void {
    this.shouldShowClientStatementFiltersDialog = isShown;
  }

  setClientStatementFilters(filters: Partial<StatementFilters>): void {
    this.chosenFilters = filters;
  }

  setClientStatementRemoteId(remoteId: string | null): void {
    this.clientStatementRemoteId = remoteId;
  }
}

export const statementStore = new StatementStore();
