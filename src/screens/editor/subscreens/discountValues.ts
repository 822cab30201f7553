import { DiscountTypes } from '../../../domain/docTypes';
import type { RInvoiceSetting } from '../../../models/database';
import { numberIn } from './amountTexts';

export type DiscountValues = Partial<RInvoiceSetting> & {
  discountRateString: string;
  discountAmountString: string;
};

export function discountFrom({
  discountRateString,
  discountAmountString,
  discountType,
}: DiscountValues): Partial<RInvoiceSetting> {
  return {
    discountType,
    discountRate:
      discountType === DiscountTypes.DISCOUNT_PERCENTAGE
        ? numberIn(discountRateString, 3)
        : undefined,
    discountAmount:
      discountType === DiscountTypes.DISCOUNT_FLAT_AMOUNT
        ? numberIn(discountAmountString, 2)
        : undefined,
  };
}
