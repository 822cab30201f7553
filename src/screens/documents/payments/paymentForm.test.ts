import { afterEach, expect, it } from 'vitest';
import { DepositTypes, PaymentModes } from '../../../domain/docTypes';
import { Locales } from '../../../i18n/locales';
import { localeStore } from '../../../i18n/localeStore';
import { staticIntl, updateStaticIntl } from '../../../i18n/staticIntl';
import { getInitialPaymentValues } from '../../../models/documents/payments';
import { depositFrom } from './depositValues';
import { amountOf, paymentFrom, withPayment } from './paymentForm';
import { planErrors, planOf } from './planForm';
import {
  paymentMethodStrings,
  paymentMethodsListCancelButtonIndex,
  pickerLabel,
} from './paymentMethods';

const { locale } = localeStore;
const speak = (language: string) => {
  localeStore.locale = language;
  updateStaticIntl(language);
};
afterEach(() => speak(locale));

it('hands back what it does not show, and names cheques as the picker does', () => {
  const paidOnline = {
    index: 2,
    amount: 1234.5,
    paymentMethod: 'cheque',
    date: new Date(0),
    notes: 'By post',
    surcharge: 3,
    feesType: 1,
    transactionId: 'T1',
  };
  const values = getInitialPaymentValues(paidOnline, staticIntl);
  expect(values.amountString).toBe('1234.5');
  expect(paymentFrom(values)).toEqual({ ...paidOnline, paymentMethod: 'check' });
});

it.each<[string, number[], object[]]>([
  ['as it was', [10, 20], [{ amount: 10 }, { amount: 20, notes: 'Cash' }]],
  ['corrected elsewhere', [10, 500], [{ amount: 10 }, { amount: 500, notes: 'Cash' }]],
  [
    'after another one',
    [10, 7, 20],
    [{ amount: 10 }, { amount: 7 }, { amount: 20, notes: 'Cash' }],
  ],
  ['deleted elsewhere', [10], [{ amount: 10 }, { amount: 20, notes: 'Cash' }]],
])('writes a note to a payment that is %s by now', (_case, amounts, expected) => {
  const date = new Date(0);
  const listOf = (all: number[]) => all.map(amount => ({ amount, date }));
  const typed = { amount: 20, date, notes: 'Cash', index: 1 };
  const dated = expected.map(payment => ({ ...payment, date }));
  expect(withPayment(listOf(amounts), typed, listOf([10, 20]))).toEqual(dated);
});

it('keeps payments apart that say the same, so that each can travel by itself', () => {
  const paid = { amount: 20, date: new Date(2026, 2, 3), notes: 'Cash' };
  const three = withPayment(withPayment([paid], paid), paid);
  const corrected = withPayment(three, { ...paid, amount: 5, index: 0 });
  const all = withPayment(corrected, { ...paid, index: 0 });
  expect(all.map(({ date }) => date!.getTime() - paid.date.getTime())).toEqual([0, 1, 2]);
  expect(withPayment(all, { ...all[2]!, date: paid.date, index: 2 })).toEqual(all);
});

it('reads and writes amounts in the user’s notation', () => {
  speak('de-DE');
  expect(getInitialPaymentValues({ amount: 1234.5 }, staticIntl).amountString).toBe('1234,5');
  expect(amountOf('12,5')).toBe(12.5);
  expect(amountOf('0,004')).toBe(0);
  expect(amountOf('')).toBe(0);
  expect(amountOf('zwölf')).toBeNaN();
});

it('names methods that the picker does not offer', () => {
  const shown = (method: string) => staticIntl.formatMessage(pickerLabel(method));
  expect(['creditCard', 'paypal', 'constructor'].map(shown)).toEqual(['Credit', 'PayPal', 'Other']);
  expect(paymentMethodStrings(staticIntl)[paymentMethodsListCancelButtonIndex]).toBe('Cancel');
});

it.each<[string, string, string | undefined]>([
  ['en-US', '100.004', undefined],
  ['en-US', '100.005', 'Amount cannot exceed $100.00'],
  ['en-US', ' .5 ', undefined],
  ['en-US', '12,50', undefined],
  ['en-US', '1,25.5', 'Invalid number'],
  ['en-US', '1,000', 'Amount cannot exceed $100.00'],
  ['en-US', '', 'Amount is required'],
  ['en-US', '9e1', 'Invalid number'],
  ['en-US', '-5', 'Amount must be a valid number'],
  ['en-US', '0.004', 'Amount must be a valid number'],
  ['de-DE', '12,50', undefined],
  ['de-DE', '12.50', undefined],
])('checks a planned amount in %s: %s', (language, paymentFlat, error) => {
  speak(language);
  const values = { paymentMode: PaymentModes.FLAT, paymentRate: 0, paymentFlat };
  expect(planErrors(staticIntl, values, 100).paymentFlat).toBe(error);
});

it('reads cents in every language, with whichever sign the keypad has', () => {
  for (const { value: locale } of Locales) {
    speak(locale);
    for (const paymentFlat of ['12,50', '12.50']) {
      const values = { paymentMode: PaymentModes.FLAT, paymentRate: 0, paymentFlat };
      expect(planErrors(staticIntl, values, 100).paymentFlat, locale).toBeUndefined();
      expect(planOf(values).paymentValue, locale).toBe(12.5);
    }
  }
});

it('hands over only what belongs to the chosen kind of deposit', () => {
  const deposit = (depositType: number, depositRateString: string, depositAmountString: string) =>
    depositFrom({ depositType, depositRateString, depositAmountString });
  expect(deposit(DepositTypes.PERCENT, '20', '5')).toEqual({ depositType: 1, depositRate: 20 });
  expect(deposit(DepositTypes.PERCENT, '0', '5')).toEqual({ depositType: 0 });
  expect(deposit(DepositTypes.FLAT, '20', '5.555')).toEqual({
    depositType: 2,
    depositAmount: 5.56,
  });
});
