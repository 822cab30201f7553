import { type Big, bigAmount, ONE_HUNDRED, ZERO } from '../decimal';
import { DepositTypes, PaymentModes, PaymentTypes } from '../docTypes';
import type {
  CalculationDocument,
  EmbeddedPayment,
  Maybe,
  PaymentRecord,
} from '../universalInvoice';
import { centsOf, decimal, getInvoiceTotal, sum } from './amounts';

/*
 * What was paid and what is due.
 *
 * - A payment's amount contains its surcharge, so what is open is the total
 *   plus the surcharges paid, less the payments.
 * - Payments come as entries inside the document or as records of their own.
 *   A record without a date is only scheduled; an entry without a date was
 *   paid on a day that nobody wrote down.
 * - An empty list of records means that the document's payments are the ones
 *   inside it.
 */

type AnyPayment = EmbeddedPayment | PaymentRecord;
type PaymentsHolder = { payments?: Maybe<readonly AnyPayment[]> };

const isRecord = (payment: AnyPayment): payment is PaymentRecord =>
  ('objectId' in payment && Boolean(payment.objectId)) ||
  ('paymentMode' in payment && payment.paymentMode !== null && payment.paymentMode !== undefined);

const isDeleted = (payment: AnyPayment) => 'deleted' in payment && Boolean(payment.deleted);

const isPaid = (payment: AnyPayment) =>
  !isDeleted(payment) && (Boolean(payment.date) || !isRecord(payment));

/** What was paid, of a document's own payments or of records. */
export const getPaidPayments = (holder: PaymentsHolder) => (holder.payments ?? []).filter(isPaid);

export const getPaidAmount = (holder: PaymentsHolder): Big =>
  sum(getPaidPayments(holder).map(payment => bigAmount(decimal(payment.amount))));

export const getInvoicePaidSurchargeSum = (holder: PaymentsHolder): Big =>
  sum(getPaidPayments(holder).map(payment => bigAmount(decimal(payment.surcharge))));

export function getLastPaymentDate(holder: PaymentsHolder): Date | undefined {
  let latest: Date | undefined;
  for (const { date } of getPaidPayments(holder)) {
    if (date && (!latest || date > latest)) latest = date;
  }
  return latest;
}

const paymentsHolder = (
  document: CalculationDocument,
  records?: Maybe<readonly PaymentRecord[]>,
): PaymentsHolder => (records?.length ? { payments: records } : document);

export const getInvoiceTotalWithPaidSurcharge = (
  document: CalculationDocument,
  records?: Maybe<readonly PaymentRecord[]>,
): Big =>
  getInvoiceTotal(document).plus(getInvoicePaidSurchargeSum(paymentsHolder(document, records)));

/** All that is still open, whenever it falls due. Below zero for an overpaid document. */
export const getRemainingBalance = (
  document: CalculationDocument,
  records?: Maybe<readonly PaymentRecord[]>,
): Big =>
  getInvoiceTotalWithPaidSurcharge(document, records).minus(
    getPaidAmount(paymentsHolder(document, records)),
  );

/** The money that a scheduled payment stands for; percentages are of the document's total. */
export function getUpcomingPaymentAmount(
  document: CalculationDocument,
  payment: PaymentRecord,
): Big {
  const value = decimal(payment.paymentValue);
  if (payment.paymentMode === PaymentModes.PERCENT) {
    return centsOf(getInvoiceTotal(document).times(value), ONE_HUNDRED);
  }
  return payment.paymentMode === PaymentModes.FLAT ? value : decimal(payment.amount);
}

/** Deposits come first, then what has no due date, then the earliest due date. */
function dueOrder(payment: PaymentRecord): number {
  if (payment.paymentType === PaymentTypes.DEPOSIT) return Number.NEGATIVE_INFINITY;
  return payment.dueDate ? payment.dueDate.getTime() : -Number.MAX_VALUE;
}

export function getNearestUpcomingPayment<T extends PaymentRecord>(
  records: readonly T[],
): T | undefined {
  let nearest: T | undefined;
  for (const payment of records) {
    if (payment.date || payment.deleted) continue;
    if (!nearest || dueOrder(payment) < dueOrder(nearest)) nearest = payment;
  }
  return nearest;
}

export const isDepositPercentage = ({ setting }: CalculationDocument): boolean =>
  setting?.depositType === DepositTypes.PERCENT && decimal(setting.depositRate).gt(ZERO);

export const isDepositFlatAmount = ({ setting }: CalculationDocument): boolean =>
  setting?.depositType === DepositTypes.FLAT && decimal(setting.depositAmount).gt(ZERO);

export const isDepositEligible = (document: CalculationDocument): boolean =>
  isDepositPercentage(document) || isDepositFlatAmount(document);

/** What is left to pay of the deposit that the document itself asks for. */
function openDeposit(document: CalculationDocument): Big {
  if (!isDepositEligible(document)) return ZERO;
  const { depositRate, depositAmount } = document.setting ?? {};
  const deposit = isDepositPercentage(document)
    ? centsOf(getInvoiceTotal(document).times(decimal(depositRate)), ONE_HUNDRED)
    : bigAmount(decimal(depositAmount));
  return deposit.plus(getInvoicePaidSurchargeSum(document)).minus(getPaidAmount(document));
}

/** What is due now: the open deposit or the next scheduled payment, else all that is open. */
export function getInvoiceBalance(
  document: CalculationDocument,
  records?: Maybe<readonly PaymentRecord[]>,
): Big {
  const open = getRemainingBalance(document, records);
  let dueNow = ZERO;
  if (records?.length) {
    const next = getNearestUpcomingPayment(records);
    if (next) dueNow = getUpcomingPaymentAmount(document, next);
  } else {
    dueNow = openDeposit(document);
  }
  return dueNow.gt(ZERO) && dueNow.lt(open) ? dueNow : open;
}

/** Whether and how much a document can be paid: its total and all that is open. */
export const calculate = (document: CalculationDocument): { total: Big; balanceDue: Big } => ({
  total: getInvoiceTotal(document),
  balanceDue: getRemainingBalance(document),
});
