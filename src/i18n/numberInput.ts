import { Big } from '../domain/decimal';
import { localeStore } from './localeStore';

const commaDecimalLocales = new Set(
  (
    'cs-CZ da-DK de-DE en-ZA es-ES fi-FI fr-CA fr-FR hu-HU id-ID ' +
    'it-IT nl-NL nn-NO pl-PL pt-BR ru-RU sk-SK sv-SE tr-TR'
  ).split(' '),
);

const withCommaDecimals = /^(-?[\d,.]*?)(?:[,.](\d+))?$/;
const withPointDecimals = /^(-?[\d,.]*?)(?:\.([\d,]+))?$/;

/** Turns a number as people of the locale type it into plain digits with a point. Other text comes back as it is. */
export function normalizeDecimalInput<Text extends string | null | undefined>(
  text: Text,
  locale: string,
): Text | string {
  if (!text) return text;
  // Formatted numbers, which edit fields start with, may hold a real minus sign and unbreakable spaces.
  const compact = text.replace(/[ \u00a0\u202f]/g, '').replace(/\u2212/g, '-');
  if (compact === '' || compact === '-') return text;
  const parts = (commaDecimalLocales.has(locale) ? withCommaDecimals : withPointDecimals).exec(
    compact,
  );
  if (!parts) return compact;
  const [, whole = '', fraction] = parts;
  const digits = whole.replace(/[,.]/g, '');
  return fraction === undefined ? digits : `${digits}.${fraction.replaceAll(',', '')}`;
}

/** Reads a typed number in the user's notation; not-a-number when it isn't one. */
export function parseNumber(value: string | number | Big | null = 0, precision = 2): number {
  try {
    const plain =
      typeof value === 'string' ? normalizeDecimalInput(value, localeStore.locale) : value;
    // "9e307" is a number to computers only.
    if (typeof plain === 'string' && /e/i.test(plain)) return Number.NaN;
    const number = new Big(plain as string | number | Big).round(precision).toNumber();
    return Number.isFinite(number) ? number : Number.NaN;
  } catch {
    return Number.NaN;
  }
}

const plainNumber = /^\s*-?(?:\d+\.?\d*|\.\d+)\s*$/;

/**
 * Reads a number strictly, to its last digit: where the point parts the decimals, a comma makes it no number, since
 * "12,50" could mean either. Nothing when it isn't one.
 */
export function readTypedNumber(text: string): Big | undefined {
  const { locale } = localeStore;
  const plain = commaDecimalLocales.has(locale) ? normalizeDecimalInput(text, locale) : text;
  return plainNumber.test(plain) ? new Big(plain.trim()) : undefined;
}
