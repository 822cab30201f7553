import { afterEach, describe, expect, it, vi } from 'vitest';
import { Locales } from './locales';
import { getCurrencyOptions, getSymbolFromCurrencyCode } from '../domain/currencies';
import { Big, bigAmount, bigQuantity, bigRate } from '../domain/decimal';
import {
  formatAmount,
  formatNumber,
  getIntlCurrency,
  getIntlNumber,
  normalizeLocaleCode,
} from '../domain/money';

const NBSP = '\u00a0';

afterEach(() => vi.unstubAllGlobals());

it('rounds half away from zero and divides to five places', () => {
  expect(
    [bigAmount(2.345), bigAmount('-2.345'), bigRate(0.0005), bigQuantity(1.2344)].map(String),
  ).toEqual(['2.35', '-2.35', '0.001', '1.234']);
  expect(new Big(1).div(3).toString()).toBe('0.33333');
});

it.each([
  [1234, '1,234.00', '1,234'],
  [1234.5, '1,234.50', '1,234.5'],
  [-1234567.5678, '-1,234,567.568', '-1,234,567.568'],
  [-0.0001, '0.00', '0'],
])('writes %s without a locale', (value, amount, plain) => {
  expect(formatAmount(value)).toBe(amount);
  expect(formatNumber(value)).toBe(plain);
});

describe('money text', () => {
  it.each([
    [{ number: 0 }, '$0.00'],
    [{ number: '-1234.5' }, '-$1,234.50'],
    [{ number: 1.2345, precision: 3 }, '$1.235'],
    [{ number: 1.5, precision: 3 }, '$1.50'],
    [{ number: 1234.5, currencyCode: 'EUR', localeCode: 'de-DE' }, `1.234,50${NBSP}€`],
    [{ number: 5, currencyCode: 'AED' }, `د.إ${NBSP}\u202d5.00`],
    [{ number: 1234.5, localeCode: 'en_US' }, `$${NBSP}1,234.50`],
  ])('%o is %s', (options, text) => {
    expect(getIntlCurrency(options)).toBe(text);
  });

  it('shows the symbol instead of the code in every locale', () => {
    for (const { value } of Locales) {
      const text = getIntlCurrency({ number: 1234.5, currencyCode: 'GBP', localeCode: value });
      expect(text, value).toMatch(/£/);
      expect(text, value).not.toMatch(/GBP/);
    }
  });

  it('falls back to the plain pattern where the engine knows no locales', () => {
    vi.stubGlobal('Intl', {
      ...Intl,
      NumberFormat: class {
        format = String;
      },
    });
    expect(getIntlCurrency({ number: -2, localeCode: 'de-DE' })).toBe(`$${NBSP}-2.00`);
    expect(getIntlNumber({ number: 1234.5678, localeCode: 'de-DE' })).toBe('1,234.568');
  });

  it('prints a plain number even for a malformed locale', () => {
    expect(getIntlNumber({ number: 1234.5, localeCode: 'sv-SE' })).toBe(`1${NBSP}234,5`);
    expect(getIntlNumber({ number: 1234.5, localeCode: 'en_US' })).toBe('1,234.5');
  });
});

it('offers the living currencies and, when asked, the discontinued ones', () => {
  expect(
    getCurrencyOptions()
      .map(option => option.value)
      .slice(0, 7),
  ).toEqual(['USD', 'EUR', 'GBP', 'CAD', 'INR', 'AUD', 'AED']);
  expect([getCurrencyOptions().length, getCurrencyOptions(true).length]).toEqual([158, 167]);
  expect(getCurrencyOptions(true).find(option => option.value === 'CFA')).toMatchObject({
    name: 'CFA ($) (Discontinued)',
    imageUrl: expect.stringMatching(/\/images\/flags\/NE\.png$/),
  });
  expect(['ZWL', 'xxx', 'constructor', undefined].map(getSymbolFromCurrencyCode)).toEqual([
    'Z$',
    '$',
    '$',
    '$',
  ]);
});

it.each([
  ['en_us', 'en-US'],
  ['pt-br', 'pt-BR'],
  ['de', 'de'],
  ['', ''],
  [null, 'en-US'],
  [7, 'en-US'],
])('normalises the locale %s', (code, expected) =>
  expect(normalizeLocaleCode(code)).toBe(expected),
);
