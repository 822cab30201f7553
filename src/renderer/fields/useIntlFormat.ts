import type { DecimalSource } from '../../domain/decimal';
import { getIntlCurrency, getIntlNumber } from '../../domain/money';
import { useDrawing } from '../drawing';

/** Numbers and amounts as the document's locale and currency write them. */
export function useIntlFormat() {
  const { localeCode, currencyCode } = useDrawing();
  return {
    formatIntlNumber: (number: DecimalSource, precision: number) =>
      getIntlNumber({ number, localeCode, precision }),
    formatIntlCurrency: (number: DecimalSource, precision: number) =>
      getIntlCurrency({ number, currencyCode, localeCode, precision }),
  };
}
