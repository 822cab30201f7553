import type { DecimalSource } from '../../domain/decimal';
import { getIntlCurrency, getIntlNumber } from '../../domain/money';
import { numberLocale } from '../../domain/numberLocale';
import { useDrawing } from '../drawing';

/** Numbers and amounts as the document's locale and currency write them. */
export function useIntlFormat() {
  const { localeCode: language = 'en-US', currencyCode } = useDrawing();
  const localeCode = numberLocale(language, currencyCode);
  return {
    formatIntlNumber: (number: DecimalSource, precision: number) =>
      getIntlNumber({ number, localeCode, precision }),
    formatIntlCurrency: (number: DecimalSource, precision: number) =>
      getIntlCurrency({ number, currencyCode, localeCode, precision }),
  };
}
