import { afterEach, expect, it } from 'vitest';
import { staticIntl, updateStaticIntl } from '../../i18n/staticIntl';
import { localeStore } from '../../i18n/localeStore';
import { defaultItem } from '../../models/items';
import { type ItemValues, itemErrors, itemFrom, itemValues } from './itemForm';

const speak = (locale: string) => {
  localeStore.locale = locale;
  updateStaticIntl(locale);
};
afterEach(() => speak('en-US'));

const typed = (values: Partial<ItemValues>): ItemValues => ({
  ...itemValues(defaultItem(), staticIntl),
  code: 'Painting',
  ...values,
});

it.each<[string, Partial<ItemValues>, Partial<Record<keyof ItemValues, string>>]>([
  ['no rate', {}, { rateString: 'Unit Cost is required' }],
  ['a rate of nothing', { rateString: '0' }, {}],
  ['a word for a rate', { rateString: 'much' }, { rateString: 'Unit Cost must be a valid number' }],
  ['no name', { rateString: '1', code: '' }, { code: 'Description is required' }],
  ['a unit of 20', { rateString: '1', unit: 'x'.repeat(20) }, {}],
  [
    'a unit of 21',
    { rateString: '1', unit: 'x'.repeat(21) },
    { unit: 'Unit must be 20 characters at most' },
  ],
])('judges %s', (_case, values, errors) => {
  const found = Object.entries(itemErrors(typed(values), staticIntl));
  expect(Object.fromEntries(found.filter(([, error]) => error))).toEqual(errors);
});

it.each([
  ['en-US', '1,234.5675', '1234.568'],
  ['de-DE', '12,5', '12,5'],
])('keeps a rate to three places and shows it as %s types it', (locale, rateString, shown) => {
  speak(locale);
  const item = itemFrom(typed({ rateString }));
  expect(item).not.toHaveProperty('rateString');
  expect(itemValues(item, staticIntl).rateString).toBe(shown);
});
