import { afterEach, expect, it } from 'vitest';
import { localeStore } from '../../../i18n/localeStore';
import { staticIntl, updateStaticIntl } from '../../../i18n/staticIntl';
import { getInitialPaymentValues } from '../../../models/documents/payments';
import { amountOf, paymentFrom } from './paymentForm';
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
