import { makeAutoObservable } from 'mobx';

export type StatementType = 'all-invoices' | 'outstanding-invoices' | 'paid-invoices';

export interface StatementFilters {
  from: Date;
  to: Date;
  customerStatementType: StatementType;
}

/** All of the current year, by the device's calendar. */
export function defaultFilters(now = new Date()): StatementFilters {
  const year = now.getFullYear();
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
  clientStatementFilters = defaultFilters();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  setShouldShowClientStatementFiltersDialog(isShown: boolean): void {
    this.shouldShowClientStatementFiltersDialog = isShown;
  }

  setClientStatementFilters({ customerStatementType, from, to }: StatementFilters): void {
    this.clientStatementFilters = { customerStatementType, from, to };
  }

  setClientStatementRemoteId(remoteId: string | null): void {
    this.clientStatementRemoteId = remoteId;
  }
}

export const statementStore = new StatementStore();
