import { format } from 'date-fns/format';
import { isValid } from 'date-fns/isValid';
import { parseISO } from 'date-fns/parseISO';
import type { IntlShape } from 'react-intl';
import { NON_BREAK_SPACE } from '../domain/characters';
import { dateToLocalString } from '../domain/dateTexts';
import type { Big, DecimalSource } from '../domain/decimal';
import { getIntlCurrency } from '../domain/money';
import { type Country, localizedCountries } from './countries';
import { defaultDateFormat, getSupportedLocale } from './locales';
import { localeStore } from './localeStore';

export { NON_BREAK_SPACE };
export { defaultDateFormat, getSupportedLocale };
export { normalizeDecimalInput, parseNumber } from './numberInput';
export { formatRelativeDate } from './relativeTime';

/** Stands between quantity and rate. */
export const multiplicationSign = '×';

type DateSource = Date | number | null | undefined;

/** The date in the user's pattern, months always in English; empty without a date. */
export function formatDate(intl: IntlShape, pattern: string, date: DateSource): string {
  if (date === null || date === undefined || !isValid(date)) return '';
  try {
    return format(date, pattern);
  } catch {
    return intl.formatDate(date);
  }
}

export function dateToTimeString(
  intl: IntlShape,
  pattern: string,
  date?: DateSource,
): string | undefined {
  if (!date || !isValid(date)) return undefined;
  const time = intl.formatTime(date, { hour: 'numeric', minute: 'numeric', second: 'numeric' });
  return `${formatDate(intl, pattern, date)} ${time}`;
}

/** "Mar 5, 2024", for a sentence in the user's language; empty when the text isn't a date. */
export function formatISOStringToLocalDate(text: string | null | undefined): string {
  const date = parseISO(text ?? '');
  return isValid(date) ? dateToLocalString({ date, localeCode: localeStore.locale }) : '';
}

/** An amount in the user's language, and in their currency unless another is named. */
export function formatCurrency(
  amount?: DecimalSource | null,
  precision = 2,
  currencyCode: string = localeStore.currency,
): string {
  return getIntlCurrency({
    number: amount || 0,
    precision,
    currencyCode,
    localeCode: localeStore.numberLocale,
  });
}

/** The text an edit field starts with, which `parseNumber` reads back. */
export function formatNumber(
  intl: IntlShape,
  value: number | string | Big | null = 0,
  maximumFractionDigits?: number,
  useGrouping = false,
): string {
  return intl.formatNumber(Number(value), { maximumFractionDigits, useGrouping });
}

/** A rate as the language writes it: "7.25%", "7,25 %". */
export const formatPercentage = (intl: IntlShape, rate: number | null | undefined): string =>
  intl.formatNumber((rate ?? 0) / 100, { style: 'percent', maximumFractionDigits: 3 });

const colons: Readonly<Record<string, string>> = { fr: `${NON_BREAK_SPACE}:`, ja: '：', zh: '：' };

/** The label of what follows it. */
export const withColon = (label: string): string =>
  label + (colons[localeStore.locale.slice(0, 2)] ?? ':');

/** Every country, named and ordered in the language; English where its list isn't at hand. */
export const getLocalizedCountries = (locale?: string): readonly Country[] =>
  localizedCountries[getSupportedLocale(locale || localeStore.locale)] ??
  localizedCountries['en-US'] ??
  [];
