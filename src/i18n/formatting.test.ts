import { runInAction } from 'mobx';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { Big } from '../domain/decimal';
import { getDialCodeFromCountryCode } from './dialCodes';
import {
  dateToTimeString,
  formatCurrency,
  formatDate,
  formatISOStringToLocalDate,
  formatNumber,
  formatPercentage,
  formatRelativeDate,
  parseNumber,
  withColon,
} from './formatting';
import { localeStore } from './localeStore';
import { normalizeDecimalInput, readTypedNumber } from './numberInput';
import { Locales } from './locales';
import { intlFor } from './staticIntl';

const speak = (locale: string) => runInAction(() => Object.assign(localeStore, { locale }));
const english = intlFor('en-US');

afterEach(() => {
  speak('en-US');
  localeStore.currency = 'USD';
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it.each([
  ['en-US', '7.25%', 'Total:'],
  ['de-DE', '7,25 %', 'Total:'],
  ['fr-FR', '7,25 %', 'Total :'],
  ['ja-JP', '7.25%', 'Total：'],
])('writes rates and labels as in %s: %s, %s', (locale, rate, label) => {
  speak(locale);
  const texts = [formatPercentage(intlFor(locale), 7.25), withColon('Total')];
  expect(texts.map(text => text.replace(/\s/, ' '))).toEqual([rate, label]);
});

describe('typed numbers', () => {
  it.each([
    // typed, German, French, English; nothing where it is no number
    ['1.234,56', 1234.56, 1234.56, undefined],
    ['1,234.56', 1234.56, 1234.56, 1234.56],
    ['1,234', 1.234, 1.234, 1234],
    // Said in Germany it is a thousand, and no price.
    ['1.234', 1234, 1.234, 1.234],
    ['0.125', 0.125, 0.125, 0.125],
    ['12,50', 12.5, 12.5, 12.5],
    ["3'450.50", 3450.5, 3450.5, 3450.5],
    ["1'250’000", 1_250_000, 1_250_000, 1_250_000],
    ["1'250.125", 1250.125, 1250.125, 1250.125],
    ['-7,5', -7.5, -7.5, -7.5],
    ['1,25.5', undefined, undefined, undefined],
    ['1234,567', 1234.567, 1234.567, undefined],
    ['12.50', 12.5, 12.5, 12.5],
    ['1 234,5', 1234.5, 1234.5, undefined],
    ['1\u202f234,5', 1234.5, 1234.5, undefined],
    ['12 50', undefined, undefined, undefined],
    ['1.234.567,89', 1234567.89, 1234567.89, undefined],
    ['1,00,000', 100_000, 100_000, 100_000],
    ['12,', 12, 12, 12],
    [',5', 0.5, 0.5, 0.5],
    ['−5', -5, -5, -5],
    ['1-2', undefined, undefined, undefined],
    ['-', undefined, undefined, undefined],
    ['.', undefined, undefined, undefined],
    [',', undefined, undefined, undefined],
  ])('%j is %j in German, %j in French, %j in English', (typed, german, french, english) => {
    const read = (locale: string) => {
      speak(locale);
      return readTypedNumber(typed)?.toNumber();
    };
    expect([read('de-DE'), read('fr-FR'), read('en-US')]).toEqual([german, french, english]);
  });

  it.each(Locales.map(({ value }) => value))(
    '%s reads back what its edit fields start with',
    locale => {
      speak(locale);
      for (const number of [-1234567.891, -5, 0.005, 1234.5]) {
        expect(parseNumber(formatNumber(intlFor(locale), number, 3), 3)).toBe(number);
        expect(parseNumber(formatNumber(intlFor(locale), number, 3, true), 3)).toBe(number);
      }
    },
  );

  it('reads millions that an apostrophe marks in Spanish', () => {
    speak('es-ES');
    expect(parseNumber("1'250.000")).toBe(1_250_000);
    speak('es-419');
    expect(parseNumber("1'250,000.50")).toBe(1_250_000.5);
  });

  it.each([
    ['Mexico', 'MXN', 'es-MX', 185, '$185.00'],
    ['Chile', 'CLP', 'es-419', 185_000, '$185.000,00'],
    ['Costa Rica', 'CRC', 'en-US', 185_000, '₡185 000,00'],
    ['Ecuador', 'USD', 'es-EC', 185_000, '$185.000,00'],
    ['Mexico, on a device from Venezuela', 'MXN', 'es-VE', 185, '$185.00'],
  ])('reads 185.000 as people in %s mean it', (_country, currency, device, number, shown) => {
    vi.stubGlobal('navigator', { language: device });
    runInAction(() => Object.assign(localeStore, { locale: 'es-419', currency }));
    expect(parseNumber('185.000')).toBe(number);
    expect(formatCurrency(number).replace(/\s/g, ' ')).toBe(shown);
    const edited = formatNumber(intlFor('es-419', localeStore.numberLocale), 1.125, 3);
    expect(parseNumber(edited, 3)).toBe(1.125);
  });

  it.each(['−１，２３４．５', '-١٬٢٣٤٫٥', '-۱۲۳۴٫۵', '-१,२३४.५', '-১,২৩৪.৫', '-๑,๒๓๔.๕'])(
    'reads %s, as other keyboards write it',
    typed => expect(parseNumber(typed)).toBe(-1234.5),
  );

  it.each(['en-US', 'de-DE', 'fr-FR'] as const)('knows the Arabic signs apart in %s', locale => {
    expect(['١٬٢٣٤', '١٫٢٣٤'].map(typed => normalizeDecimalInput(typed, locale))).toEqual([
      '1234',
      '1.234',
    ]);
  });

  it('takes nothing but numbers', () => {
    expect([parseNumber(), parseNumber('2.345'), parseNumber(new Big('-2.345'))]).toEqual([
      0, 2.35, -2.35,
    ]);
    for (const typed of ['', null, 'ten', '1e999'])
      expect(parseNumber(typed), String(typed)).toBeNaN();
  });
});

it("writes money in the user's currency and language", () => {
  expect(formatCurrency()).toBe('$0.00');
  speak('de-DE');
  expect(formatCurrency(1234.5, undefined, 'EUR')).toBe('1.234,50\u00a0€');
});

describe('dates', () => {
  const date = new Date(2024, 2, 5, 14, 7, 9);

  it('never shows a missing date as a real one', () => {
    expect(
      [undefined, null, new Date('nonsense')].map(none => formatDate(english, 'yyyy-MM-dd', none)),
    ).toEqual(['', '', '']);
    expect(dateToTimeString(english, 'yyyy-MM-dd')).toBeUndefined();
    expect(formatISOStringToLocalDate('soon')).toBe('');
  });

  it('follows the pattern, or the language when the pattern is broken', () => {
    expect(formatDate(intlFor('fr-FR'), 'd MMM yyyy', date)).toBe('5 Mar 2024');
    expect(formatDate(english, 'nonsense', date)).toBe('3/5/2024');
    expect(dateToTimeString(english, 'dd.MM.yyyy', date)?.replace(/\s/g, ' ')).toBe(
      '05.03.2024 2:07:09 PM',
    );
    expect(formatISOStringToLocalDate('2024-03-05T12:00:00')).toBe('Mar 5, 2024');
    speak('fi-FI');
    expect(formatISOStringToLocalDate('2024-03-05T12:00:00')).toBe('5.3.2024');
  });

  it.each([
    [0, 'en-US', '0 seconds ago'],
    [-0.3, 'en-US', '0 seconds ago'],
    [-50, 'en-US', '1 minute ago'],
    [-3 * 3600, 'de-DE', 'vor 3 Stunden'],
    [-2 * 86_400, 'not a locale', '2 days ago'],
    [400 * 86_400, 'en-US', 'in 1 year'],
    [-300, 'nn-NO', 'for 5 minutter siden'],
  ])('tells %i seconds from now in %s', (seconds, locale, text) => {
    vi.useFakeTimers();
    expect(formatRelativeDate(locale, Date.now() + seconds * 1000)).toBe(text);
  });
});

it.each([
  ['gb', '44'],
  ['US', '1'],
  ['XX', '0'],
])('knows the calling code of %s', (country, code) => {
  expect(getDialCodeFromCountryCode(country)).toBe(code);
});
