import {
  getInvoiceBalance,
  getRemainingBalance,
  isDepositEligible,
} from '../../domain/calculation';
import type { CalculationDocument } from '../../domain/universalInvoice';
import type { RInvoice } from '../database/records';
import { isSame } from '../merging/values';
import { isPartialPaymentsMobile } from './payments';

export const noDeposit = { depositAmount: null, depositRate: null, depositType: null };

const depositOf = ({ setting }: RInvoice) => [
  setting?.depositAmount,
  setting?.depositRate,
  setting?.depositType,
];

/** Whether clients are asked for less than all that is open. */
function isDepositOpen(document: RInvoice): boolean {
  const calculated = document as CalculationDocument;
  return (
    isDepositEligible(calculated) &&
    getInvoiceBalance(calculated).lt(getRemainingBalance(calculated))
  );
}

/**
 * The deposit was paid before the total rose. Clients would be asked for more of it, instead of for all that is open.
 * Whoever asks for another deposit, or takes a payment back, wants it. Payment records know by themselves what was paid.
 */
export const isPaidDepositOpenAgain = (before: RInvoice, after: RInvoice): boolean =>
  !isPartialPaymentsMobile() &&
  before.payments.length > 0 &&
  isSame(depositOf(before), depositOf(after)) &&
  before.payments.every(paid => after.payments.some(payment => isSame(paid, payment))) &&
  !isDepositOpen(before) &&
  isDepositOpen(after);
