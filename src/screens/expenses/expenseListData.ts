import { Big } from '../../domain/decimal';
import type { RExpense } from '../../models/database';

export interface YearHeader {
  type: 'sectionHeader';
  /** Empty for expenses without a date. */
  title: string;
  total: number;
}

export type ExpenseListEntry = YearHeader | RExpense;

export const isHeader = (entry: ExpenseListEntry): entry is YearHeader => 'type' in entry;

/** One that the server hasn't seen yet is the newest of its day. */
const createdAt = (expense: RExpense) => expense.createdAt?.getTime() ?? Number.POSITIVE_INFINITY;

const newestFirst = (a: RExpense, b: RExpense): number => {
  if (a.purchaseDate !== b.purchaseDate) return a.purchaseDate < b.purchaseDate ? 1 : -1;
  return createdAt(a) === createdAt(b) ? 0 : createdAt(b) - createdAt(a);
};

/** The expenses by year, newest first, each year under a header with its total. */
export function getExpenseListData(expenses: Iterable<RExpense>): ExpenseListEntry[] {
  const entries: ExpenseListEntry[] = [];
  let header: YearHeader | undefined;
  for (const expense of [...expenses].sort(newestFirst)) {
    const title = expense.purchaseDate.slice(0, 4);
    if (header?.title !== title) {
      header = { type: 'sectionHeader', title, total: 0 };
      entries.push(header);
    }
    header.total = new Big(header.total).plus(expense.totalAmount ?? 0).toNumber();
    entries.push(expense);
  }
  return entries;
}
