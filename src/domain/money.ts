import {
  LEFT_TO_RIGHT_OVERRIDE_CHAR,
  NON_BREAK_SPACE,
  RIGHT_TO_LEFT_OVERRIDE_CHAR,
} from './characters';
import { getSymbolFromCurrencyCode } from './currencies';
import { Big, type DecimalSource } from './decimal';

/** At most three decimals; zeros beyond `keptPlaces` are dropped. */
function plainNumber(value: DecimalSource, keptPlaces: 0 | 2): string {
  const decimal = new Big(value).round(3);
  const [digits = '0', fraction = ''] = decimal.abs().toFixed(3).split('.');
  const grouped = digits.replace(/\B(?=(\d{3})+$)/g, ',');
  const shown = keptPlaces === 2 ? fraction.replace(/0$/, '') : fraction.replace(/0+$/, '');
  return `${decimal.lt(0) ? '-' : ''}${grouped}${shown && `.${shown}`}`;
}

/** 1,234.50: the same in every locale. */
export const formatAmount = (value: DecimalSource) => plainNumber(value, 2);

/** 1,234.5: the same in every locale. */
export const formatNumber = (value: DecimalSource) => plainNumber(value, 0);

// Lists print thousands of amounts and a formatter is slow to build, above all on phones.
let formatters = new Map<string, Intl.NumberFormat>();
let testedEngine: unknown;
let engineKnowsLocales = false;

function canFormatForLocales(): boolean {
  const engine = globalThis.Intl?.NumberFormat;
  if (engine !== testedEngine) {
    testedEngine = engine;
    formatters = new Map();
    try {
      engineKnowsLocales = new engine('de-DE').format(1234.99) === '1.234,99';
    } catch {
      engineKnowsLocales = false;
    }
  }
  return engineKnowsLocales;
}

function formatterFor(
  localeCode: string,
  precision: number,
  currencyCode?: string,
  leastPrecision = 2,
): Intl.NumberFormat {
  const key = `${localeCode} ${leastPrecision}-${precision} ${currencyCode ?? ''}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = new Intl.NumberFormat(localeCode, {
      maximumFractionDigits: precision,
      ...(currencyCode === undefined
        ? { style: 'decimal', minimumFractionDigits: 0 }
        : {
            style: 'currency',
            currency: currencyCode,
            currencyDisplay: 'code',
            minimumFractionDigits: leastPrecision,
          }),
    });
    formatters.set(key, formatter);
  }
  return formatter;
}

const arabicScript = /[\u0600-\u06ff\u0750-\u077f\ufdfc]/;

function symbolText(currencyCode: string, localeCode: string): string {
  const symbol = getSymbolFromCurrencyCode(currencyCode);
  if (!arabicScript.test(symbol)) return symbol;
  // Without the override the symbol would pull the digits into its own direction.
  const direction = localeCode.startsWith('ar-')
    ? RIGHT_TO_LEFT_OVERRIDE_CHAR
    : LEFT_TO_RIGHT_OVERRIDE_CHAR;
  return `${symbol}${NON_BREAK_SPACE}${direction}`;
}

function replaceCode(text: string, code: string, symbol: string): string {
  const at = text.indexOf(code);
  return at < 0 ? text : text.slice(0, at) + symbol + text.slice(at + code.length).trimStart();
}

type MoneyOptions = {
  number: DecimalSource;
  localeCode?: string;
  currencyCode?: string;
  /** The most decimals shown. */
  precision?: number;
  /** The fewest; 0 writes a whole amount without any. */
  leastPrecision?: 0 | 2;
};

/** An amount as the locale writes it, with the currency's symbol. */
export function getIntlCurrency({
  number,
  localeCode = 'en-US',
  currencyCode = 'USD',
  precision = 2,
  leastPrecision = 2,
}: MoneyOptions): string {
  const symbol = symbolText(currencyCode, localeCode);
  if (canFormatForLocales()) {
    try {
      const formatter = formatterFor(localeCode, precision, currencyCode, leastPrecision);
      const text = formatter.format(Number(String(number)));
      return replaceCode(text, currencyCode, symbol);
    } catch {
      // Stored documents may carry a locale or currency that the engine refuses.
    }
  }
  const gap = symbol.includes(NON_BREAK_SPACE) ? '' : NON_BREAK_SPACE;
  return `${symbol}${gap}${plainNumber(new Big(number).round(precision), leastPrecision)}`;
}

export function getIntlNumber({
  number,
  localeCode = 'en-US',
  precision = 2,
}: Omit<MoneyOptions, 'currencyCode' | 'leastPrecision'>): string {
  if (canFormatForLocales()) {
    try {
      return formatterFor(localeCode, precision).format(Number(String(number)));
    } catch {
      // As above.
    }
  }
  return formatNumber(number);
}

/** "en_us" becomes "en-US". */
export function normalizeLocaleCode(code: unknown = 'en-US'): string {
  if (typeof code !== 'string') return 'en-US';
  const [language = '', region, ...rest] = code.replace('_', '-').split('-');
  return [language, ...(region === undefined ? [] : [region.toUpperCase()]), ...rest].join('-');
}
