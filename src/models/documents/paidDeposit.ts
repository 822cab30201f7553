import {
  getInvoiceBalance,
  getInvoiceTotal,
  getRemainingBalance,
  isDepositPercentage,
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

/** Whether a line has gone, while the deposit and what has come in are the same. */
export const isLineBeingReplaced = (before: RInvoice, after: RInvoice): boolean =>
  isSame([depositOf(before), before.payments], [depositOf(after), after.payments]) &&
  before.items.some(line => !after.items.some(({ remoteId }) => remoteId === line.remoteId));

/** Whether clients are asked for less than all that is open. */
function isDepositOpen(document: RInvoice): boolean {
  const calculated = document as CalculationDocument;
  return getInvoiceBalance(calculated).lt(getRemainingBalance(calculated));
}

/** While its only line is being replaced, a document doesn't tell whether its deposit was paid. */
const hasTotal = (document: RInvoice) => getInvoiceTotal(document as CalculationDocument).gt(0);

/**
 * The deposit was paid before the total rose. Clients would be asked for more of it, instead of for all that is open.
 * Whoever asks for another deposit, or takes a payment back, wants it. Payment records know by themselves what was paid.
 */
export const isPaidDepositOpenAgain = (before: RInvoice, after: RInvoice): boolean =>
  !isPartialPaymentsMobile() &&
  isDepositPercentage(before as CalculationDocument) &&
  before.payments.length > 0 &&
  isSame(depositOf(before), depositOf(after)) &&
  before.payments.every(paid => after.payments.some(payment => isSame(paid, payment))) &&
  hasTotal(before) &&
  !isDepositOpen(before) &&
  (isDepositOpen(after) || !hasTotal(after));
