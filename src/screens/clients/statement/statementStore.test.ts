import { reaction } from 'mobx';
import { afterEach, expect, it, vi } from 'vitest';
import { StatementStore } from './statementStore';

afterEach(() => void vi.useRealTimers());

it('shows the current year until another time is chosen, also after New Year', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 59) });
  const store = new StatementStore();
  const years: string[] = [];
  const leave = reaction(
    () => {
      const { from, to } = store.clientStatementFilters;
      return `${from.getFullYear()}-${to.getFullYear()}`;
    },
    shown => years.push(shown),
    { fireImmediately: true },
  );
  store.setClientStatementFilters({ customerStatementType: 'paid-invoices' });
  vi.advanceTimersByTime(2 * 60_000);
  const { to } = store.clientStatementFilters;
  store.setClientStatementFilters({ from: new Date(2020, 0, 1), to });
  vi.setSystemTime(new Date(2028, 0, 1));
  vi.advanceTimersByTime(2 * 60_000);
  leave();
  expect(years).toEqual(['2026-2026', '2027-2027', '2020-2027']);
});
