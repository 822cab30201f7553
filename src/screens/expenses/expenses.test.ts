import { Keyboard } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { SettingKeys } from '../../domain/settingKeys';
import { localeStore } from '../../i18n/localeStore';
import { staticIntl, updateStaticIntl } from '../../i18n/staticIntl';
import type { RExpense } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import {
  defaultExpense,
  getAllExpenses,
  getExpenseByRemoteId,
  saveExpense,
} from '../../models/expenses';
import { defaultPhoto, getPhotoByRemoteId, savePhoto } from '../../models/photos';
import { setSetting } from '../../models/settings';
import { answerAlert } from '../editor/testing';
import { convertToManual, onDeleteExpense, onLatePhoto, onSubmitExpense } from './expenseActions';
import { type ExpenseValues, expenseErrors, expenseFrom, expenseValues } from './expenseForm';
import { getExpenseListData, isHeader } from './expenseListData';
import { getTaxYear } from './taxYear';

// The routers load React Native's own sources.
vi.mock('@react-navigation/native', () => ({ StackActions: { pop: () => ({ type: 'POP' }) } }));

const speak = (locale: string) => {
  localeStore.locale = locale;
  updateStaticIntl(locale);
};

beforeEach(() => {
  openTestDatabase();
  // There is no page to take a focus from.
  vi.spyOn(Keyboard, 'dismiss').mockReturnValue(undefined);
});
afterEach(() => {
  speak('en-US');
  vi.useRealTimers();
});

const anExpense = (values: Partial<RExpense>): RExpense => ({ ...defaultExpense(), ...values });
const typed = (values: Partial<ExpenseValues>): ExpenseValues => ({
  ...expenseValues(defaultExpense(), staticIntl),
  ...values,
});

it.each([
  ['en-US', '1,234.5', 1234.5, '1234.5'],
  ['de-DE', '12,5', 12.5, '12,5'],
  ['en-US', '10.456', 10.46, '10.46'],
  ['en-US', '0', null, ''],
  ['en-US', '', null, ''],
])('reads an amount as %s types it: %s', (locale, text, amount, shown) => {
  speak(locale);
  const values = typed({ totalAmountString: text });
  expect(Object.values(expenseErrors(values, staticIntl)).filter(Boolean)).toEqual([]);
  const edits = expenseFrom(values);
  expect(edits.totalAmount).toBe(amount);
  expect(expenseValues(anExpense(edits), staticIntl).totalAmountString).toBe(shown);
});

it('refuses words for amounts, and signs that could mean two', () => {
  const values = typed({ totalAmountString: 'much', taxAmountString: '1,25.5' });
  expect(expenseErrors(values, staticIntl)).toMatchObject({
    totalAmountString: 'Total must be a valid number',
    taxAmountString: 'Tax must be a valid number',
  });
});

it('lists the newest year and day first, each year with its exact total', () => {
  const rows = getExpenseListData([
    anExpense({ merchantName: 'Old', purchaseDate: '2023-12-31' }),
    anExpense({ merchantName: 'Early', purchaseDate: '2025-01-02', totalAmount: 0.1 }),
    anExpense({
      merchantName: 'Synced',
      purchaseDate: '2025-03-04',
      totalAmount: 0.2,
      createdAt: new Date(),
    }),
    anExpense({ merchantName: 'Just made', purchaseDate: '2025-03-04' }),
  ]);
  expect(
    rows.map(row => (isHeader(row) ? `${row.title}: ${row.total}` : row.merchantName)),
  ).toEqual(['2025: 0.3', 'Just made', 'Synced', 'Early', '2023: 0', 'Old']);
});

it('keeps what a sync brought while the expense was being edited, and notes the review', async () => {
  const opened = anExpense({ merchantName: 'Expense 1' });
  const now = new Date();
  const ocr = { status: 'processed', statusUpdatedAt: now, documentId: 7 };
  await saveExpense({ ...opened, ocr, createdAt: now });

  await onSubmitExpense(opened, expenseFrom(typed({ merchantName: 'Cafe' })));

  const stored = getExpenseByRemoteId(opened.remoteId);
  expect(stored).toMatchObject({ merchantName: 'Cafe', createdAt: now, ocr });
  expect(stored?.ocr?.reviewedAt).toBeInstanceOf(Date);
});

it('leaves a receipt deleted that is only looked at, and brings back one that is written into', async () => {
  const ocr = { status: 'processed', statusUpdatedAt: new Date(0), documentId: 7 };
  const opened = await saveExpense(
    anExpense({ merchantName: 'Cafe', totalAmount: 0, ocr, updated: new Date(0) }),
  );
  const values = expenseValues(opened, staticIntl);
  // Another device's deletion may reach this one before or after the look.
  const deletedAt = new Date();
  await onSubmitExpense(opened, expenseFrom(values));
  expect(getExpenseByRemoteId(opened.remoteId)!.updated <= deletedAt).toBe(true);

  await saveExpense({ ...opened, deleted: true, updated: deletedAt });
  await onSubmitExpense(opened, expenseFrom(values));
  expect(getAllExpenses()).toHaveLength(0);
  await onSubmitExpense(opened, expenseFrom({ ...values, merchantName: 'Bar' }));
  expect(getAllExpenses()).toHaveLength(1);
});

it('keeps a photo that was ready only after its expense had been left', async () => {
  const opened = defaultExpense();
  const [first, second] = [await savePhoto(defaultPhoto()), await savePhoto(defaultPhoto())];
  await onLatePhoto(opened, first.remoteId);
  await onLatePhoto(opened, second.remoteId);
  const [stored] = getAllExpenses();
  expect(stored).toMatchObject({ photoRemoteId: first.remoteId });
  expect(getPhotoByRemoteId(second.remoteId)?.deleted).toBe(true);
});

it('lets an expense whose receipt was not read be filled in by hand', async () => {
  const ocr = { status: 'failed', statusUpdatedAt: new Date(0), documentId: 7 };
  const { remoteId } = await saveExpense(anExpense({ ocr }));
  await convertToManual(remoteId);
  expect(getExpenseByRemoteId(remoteId)?.ocr).toMatchObject({ status: 'converted', documentId: 7 });
});

it('deletes an expense with its photo, once the user agrees', async () => {
  const photo = await savePhoto(defaultPhoto());
  const { remoteId } = await saveExpense(anExpense({ photoRemoteId: photo.remoteId }));
  const dispatch = vi.fn<(action: object) => void>();

  const refused = onDeleteExpense(remoteId, true, staticIntl, dispatch);
  await answerAlert('Cancel');
  await refused;
  expect(getAllExpenses()).toHaveLength(1);
  expect(dispatch).not.toHaveBeenCalled();

  const agreed = onDeleteExpense(remoteId, true, staticIntl, dispatch);
  await answerAlert('Delete');
  await agreed;
  expect(getAllExpenses()).toHaveLength(0);
  expect(getPhotoByRemoteId(photo.remoteId)?.deleted).toBe(true);
  expect(dispatch).toHaveBeenCalledOnce();
});

it.each([
  [undefined, '2025-01-01 00:00', '2025-12-31 23:59'],
  [1, '2025-01-01 00:00', '2025-12-31 23:59'],
  [3, '2025-03-01 00:00', '2026-02-28 23:59'],
  [12, '2025-12-01 00:00', '2026-11-30 23:59'],
])('takes the tax year that begins in month %s of this year', async (month, start, end) => {
  vi.useFakeTimers({ now: new Date(2025, 1, 10), toFake: ['Date'] });
  if (month) await setSetting(SettingKeys.LocaleTaxYearStartMonth, month);
  const { startDate, endDate } = getTaxYear();
  const text = (date: Date) => date.toLocaleString('sv-SE').slice(0, 16);
  expect([text(startDate), text(endDate)]).toEqual([start, end]);
});
