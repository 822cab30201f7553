import { Big } from '../domain/decimal';
import { spanishWithOwnNumbers } from '../domain/numberLocale';
import { localeStore } from './localeStore';

const pointGroupLocales = [
  ...'da-DK de-DE es-ES id-ID it-IT nl-NL pt-BR tr-TR'.split(' '),
  ...spanishWithOwnNumbers,
];
const spaceGroupLocales = 'cs-CZ en-ZA fi-FI fr-CA fr-FR hu-HU nn-NO pl-PL ru-RU sk-SK sv-SE'.split(
  ' ',
);

/**
 * Digits, maybe in groups, and the decimals behind their sign. Groups of two are India's, apostrophes Switzerland's. The
 * Arabic signs mean the same everywhere.
 */
const notation = (groups: string, decimal: string) => {
  const group = `[${groups}'’٬\\s]`;
  return new RegExp(
    `^(-?)(\\d+|[1-9]\\d{0,2}(?:${group}\\d{2,3})*${group}\\d{3})?(?:[${decimal}٫](\\d*))?$`,
  );
};
const withPoint = notation(',', '.');
const withComma = notation('.', ',');
/** Cents, and in no language a thousand. An iPhone's keypad has only the comma where its region parts decimals by it. */
const withCommaOfKeypad = /^(-?)(\d+)?,(\d{0,2})$/;

/**
 * How people of the locale may have meant the signs, the likeliest first. Keypads of phones often lack the comma, so a
 * point parts decimals too, but not where it groups the thousands.
 */
function notationsFor(text: string, locale: string): RegExp[] {
  // The Swiss part decimals by a point. In Spanish the apostrophe only marks the millions: 1'250.000.
  if (/['’]/.test(text) && !locale.startsWith('es')) return [withPoint, withComma];
  if (pointGroupLocales.includes(locale)) return [withComma, withPoint];
  if (!spaceGroupLocales.includes(locale)) return [withPoint, withCommaOfKeypad];
  return text.includes(',') ? [withComma, withPoint] : [withPoint, withComma];
}

/** Arabic, Persian, Hindi, Bengali, Thai: whoever bills in their currencies may have such a keyboard. */
const foreignZeros = [...'٠۰०০๐'].map(zero => zero.charCodeAt(0));
const asPlainDigit = (digit: string) => {
  const code = digit.charCodeAt(0);
  return String(code - foreignZeros.findLast(zero => zero <= code)!);
};

/**
 * Turns a number as people of the locale type it into plain digits with a point. Other text comes back as it is, also
 * when a sign stands where it can't: "1,25.5" could mean either.
 */
export function normalizeDecimalInput<Text extends string | null | undefined>(
  text: Text,
  locale: string,
): Text | string {
  const typed = text
    ?.trim()
    // Formatted numbers, which edit fields start with, may hold a real minus sign.
    .replace('\u2212', '-')
    // Japanese, Chinese and Korean keyboards write full-width digits and signs.
    .replace(/[\uFF01-\uFF5E]/g, wide => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replace(/[٠-٩۰-۹०-९০-৯๐-๙]/g, asPlainDigit);
  if (!typed) return text;
  for (const form of notationsFor(typed, locale)) {
    const [, minus = '', whole = '', decimals = ''] = form.exec(typed) ?? [];
    if (whole || decimals) {
      return `${minus}${whole.replace(/\D/g, '')}${decimals && `.${decimals}`}`;
    }
  }
  return text;
}

const plainNumber = /^-?(?:\d+(?:\.\d+)?|\.\d+)$/;

/** Reads a typed number in the user's notation, to its last digit. Nothing when it isn't one. */
export function readTypedNumber(text: string): Big | undefined {
  const plain = normalizeDecimalInput(text, localeStore.numberLocale);
  return plainNumber.test(plain) ? new Big(plain) : undefined;
}

/** The same rounded, as a plain number; not-a-number when it isn't one. */
export function parseNumber(value: string | number | Big | null = 0, precision = 2): number {
  try {
    const exact = typeof value === 'string' ? readTypedNumber(value) : new Big(value as number);
    const number = exact?.round(precision).toNumber() ?? Number.NaN;
    return Number.isFinite(number) ? number : Number.NaN;
  } catch {
    return Number.NaN;
  }
}
