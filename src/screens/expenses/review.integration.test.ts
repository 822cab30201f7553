import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { type AppBackend, startAppBackend } from '../../backend/testing';

// The routers load React Native's own sources.
vi.mock('@react-navigation/native', () => ({ StackActions: {} }));

let backend: AppBackend;
beforeAll(async () => {
  backend = await startAppBackend();
});
afterAll(() => backend.stop());

it('knows on every device that the reading of a receipt was looked at', async () => {
  const expenses = await import('../../models/expenses');
  const { onSubmitExpense } = await import('./expenseActions');
  const { expenseFrom, expenseValues } = await import('./expenseForm');
  const { staticIntl } = await import('../../i18n/staticIntl');
  const { syncStore } = await import('../../backend/sync/syncStore');
  await backend.newDevice();
  const ocr = { status: 'processed', statusUpdatedAt: new Date() };
  const opened = await expenses.saveExpense({ ...expenses.defaultExpense(), ocr });
  await syncStore.sync();

  await onSubmitExpense(
    expenses.getExpenseByRemoteId(opened.remoteId)!,
    expenseFrom(expenseValues(opened, staticIntl)),
  );
  await syncStore.sync();
  const isReviewed = () =>
    expenses.getExpenseByRemoteId(opened.remoteId)?.ocr?.reviewedAt instanceof Date;
  expect(isReviewed()).toBe(true);

  await backend.forgetDevice();
  await syncStore.sync();
  expect(isReviewed()).toBe(true);
});
