import type { IntlShape } from 'react-intl';
import { formatNumber, parseNumber } from '../../../i18n/formatting';

/** What a number field starts with; an absent number leaves it empty. */
export const textOf = (
  intl: IntlShape,
  value: number | null | undefined,
  fractionDigits: number,
): string =>
  value === null || value === undefined ? '' : formatNumber(intl, value, fractionDigits);

/** A typed number, or nothing when the field is empty. */
export const numberIn = (text: string, precision: number): number | undefined =>
  text === '' ? undefined : parseNumber(text, precision);
