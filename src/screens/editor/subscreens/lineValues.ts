import type { IntlShape } from 'react-intl';
import {
  discountRateError,
  maxCharacterError,
  negativeDiscountError,
  numberError,
  requiredError,
} from '../../../components/validators';
import type { Big } from '../../../domain/decimal';
import { ItemDiscountTypes } from '../../../domain/docTypes';
import { parseNumber } from '../../../i18n/formatting';
import { invoiceMessages, itemMessages, type MessageDefinition } from '../../../i18n/messages';
import type { RInvoiceItem } from '../../../models/database';
import { calcItemSubtotal } from '../../../models/documents/totals';
import { numberIn, textOf } from './amountTexts';

/** A line as its form holds it: numbers as the texts that are typed. */
export interface LineValues extends RInvoiceItem {
  rateString: string;
  unitString: string;
  quantityString: string;
  taxRateString: string;
  discountRateString: string;
  /** Keep it as an item of the catalogue too. */
  save: boolean;
}

const maxUnit = 20;

export const lineValues = (line: RInvoiceItem, intl: IntlShape): LineValues => ({
  ...line,
  rateString: textOf(intl, line.rate, 3),
  unitString: line.unit ?? '',
  quantityString: textOf(intl, line.quantity, 3),
  taxRateString: textOf(intl, line.taxRate || null, 3),
  discountType: line.discountType ?? ItemDiscountTypes.DISCOUNT_PERCENTAGE,
  discountRateString: textOf(intl, line.discountRate || null, 3),
  save: false,
});

export function lineErrors(values: LineValues, isTaxedPerItem: boolean, intl: IntlShape) {
  const text = (message: MessageDefinition) => intl.formatMessage(message);
  const notANumber = (typed: string, field: MessageDefinition) =>
    Number.isNaN(parseNumber(typed || 0)) ? numberError(intl, text(field)) : undefined;

  const taxError = () => {
    if (!isTaxedPerItem || !values.taxable) return undefined;
    const field = text(invoiceMessages.taxRateLabel);
    if (!values.taxRateString) return requiredError(intl, field);
    return parseNumber(values.taxRateString) > 0 ? undefined : numberError(intl, field);
  };
  const discountError = () => {
    const field = text(itemMessages.discountAmountLabel);
    const discount = parseNumber(values.discountRateString || 0);
    if (Number.isNaN(discount)) return numberError(intl, field);
    if (values.discountType === ItemDiscountTypes.DISCOUNT_FLAT) {
      return discount >= 0 ? undefined : negativeDiscountError(intl, field);
    }
    return discount >= 0 && discount <= 100 ? undefined : discountRateError(intl, field);
  };

  return {
    code: values.code ? undefined : requiredError(intl, text(invoiceMessages.descriptionLabel)),
    rateString: notANumber(values.rateString, invoiceMessages.rateLabel),
    unitString:
      values.unitString.length > maxUnit
        ? maxCharacterError(intl, text(invoiceMessages.unitLabel), maxUnit)
        : undefined,
    quantityString: notANumber(values.quantityString, invoiceMessages.quantityLabel),
    taxRateString: taxError(),
    discountRateString: discountError(),
  };
}

export function lineFrom(values: LineValues, isTaxedPerItem: boolean): RInvoiceItem {
  const {
    rateString,
    unitString,
    quantityString,
    taxRateString,
    discountRateString,
    save: _,
    ...line
  } = values;
  const ownTaxRate = line.taxable ? (numberIn(taxRateString, 3) ?? null) : null;
  return {
    ...line,
    rate: numberIn(rateString, 3) ?? 0,
    quantity: numberIn(quantityString, 3) ?? 1,
    taxRate: isTaxedPerItem ? ownTaxRate : line.taxRate,
    discountRate: numberIn(discountRateString, 3) ?? 0,
    unit: unitString,
  };
}

type TotalFields = Pick<
  LineValues,
  'quantityString' | 'rateString' | 'discountRateString' | 'discountType'
>;

/** The line's total while it is being typed: what isn't a number yet counts as if it were empty. */
export function lineTotal(typed: TotalFields): Big {
  const read = (text: string, otherwise: number) => {
    const value = numberIn(text, 3);
    return value === undefined || Number.isNaN(value) ? otherwise : value;
  };
  return calcItemSubtotal({
    quantity: read(typed.quantityString, 1),
    rate: read(typed.rateString, 0),
    discountRate: read(typed.discountRateString, 0),
    discountType: typed.discountType,
  });
}
