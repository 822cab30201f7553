import { act, render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { afterEach, expect, it, vi } from 'vitest';
import { ModalManagerContextProvider } from '../../components/modals';
import { staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { ExpenseExportFiltersDialog } from './ExpenseExportFiltersDialog';
import { expenseStore } from './expenseStore';

afterEach(() => {
  vi.useRealTimers();
  expenseStore.setShouldShowExpenseExportFiltersDialog(false);
});

it('offers the tax year of the day it is opened on', () => {
  openTestDatabase();
  vi.useFakeTimers({ now: new Date(2026, 5, 1), toFake: ['Date'] });
  render(
    <RawIntlProvider value={staticIntl}>
      <ModalManagerContextProvider>
        <ExpenseExportFiltersDialog />
      </ModalManagerContextProvider>
    </RawIntlProvider>,
  );
  vi.setSystemTime(new Date(2028, 5, 1));
  act(() => expenseStore.setShouldShowExpenseExportFiltersDialog(true));
  expect(screen.queryByText(/2026/)).toBeNull();
  expect(screen.getAllByText(/202[789]/).length).toBeGreaterThan(0);
});
