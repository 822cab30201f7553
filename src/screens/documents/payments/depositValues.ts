import { DepositRates, DepositTypes } from '../../../domain/docTypes';
import type { RInvoiceSetting } from '../../../models/database';
import { numberIn } from '../../editor/subscreens/amountTexts';

export type DepositValues = Partial<RInvoiceSetting> & {
  depositRateString: string;
  depositAmountString: string;
};

/** The percentages on offer. */
export const depositRates: readonly number[] = Object.values(DepositRates);

/** A kind of deposit without a rate or an amount is no deposit. */
export function depositFrom({
  depositRateString,
  depositAmountString,
  ...setting
}: DepositValues): Partial<RInvoiceSetting> {
  const { depositType } = setting;
  const depositRate =
    (depositType === DepositTypes.PERCENT && numberIn(depositRateString, 2)) || undefined;
  const depositAmount =
    (depositType === DepositTypes.FLAT && numberIn(depositAmountString, 2)) || undefined;
  const hasDeposit = depositRate !== undefined || depositAmount !== undefined;
  return {
    ...setting,
    depositRate,
    depositAmount,
    depositType: hasDeposit ? depositType : DepositTypes.NONE,
  };
}
