import type { IntlShape } from 'react-intl';
import { maxCharacterError, numberError, requiredError } from '../../components/validators';
import { formatNumber, parseNumber } from '../../i18n/formatting';
import { invoiceMessages } from '../../i18n/messages';
import type { RItem } from '../../models/database';

/** An item as its form holds it: the rate as the text that is typed. */
export interface ItemValues extends Omit<RItem, 'rate' | 'unit' | 'description'> {
  rateString: string;
  unit: string;
  description: string;
}

const maxUnit = 20;

/** A new item has no rate yet. */
export type EditedItem = Partial<RItem> & Pick<RItem, 'remoteId'>;

export const itemValues = ({ rate, ...item }: EditedItem, intl: IntlShape): ItemValues => ({
  updated: new Date(),
  updatedAt: null,
  deleted: false,
  taxable: true,
  ...item,
  code: item.code ?? '',
  unit: item.unit ?? '',
  description: item.description ?? '',
  rateString: rate === undefined ? '' : formatNumber(intl, rate, 3),
});

export const itemFrom = ({ rateString, ...item }: ItemValues): RItem => ({
  ...item,
  description: item.description || null,
  rate: parseNumber(rateString, 3),
});

export function itemErrors({ code, rateString, unit }: ItemValues, intl: IntlShape) {
  const rate = intl.formatMessage(invoiceMessages.rateLabel);
  const rateError = () => {
    if (!rateString) return requiredError(intl, rate);
    return Number.isNaN(parseNumber(rateString)) ? numberError(intl, rate) : undefined;
  };
  return {
    code: code
      ? undefined
      : requiredError(intl, intl.formatMessage(invoiceMessages.descriptionLabel)),
    rateString: rateError(),
    unit:
      unit.length > maxUnit
        ? maxCharacterError(intl, intl.formatMessage(invoiceMessages.unitLabel), maxUnit)
        : undefined,
  };
}
