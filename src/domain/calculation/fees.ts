import { type Big, bigAmount, bigRate, ONE_HUNDRED, ZERO } from '../decimal';
import type {
  CalculationDocument,
  CalculationItem,
  FeeSchedule,
  Maybe,
  PaymentRecord,
} from '../universalInvoice';
import { centsOf, decimal, getInvoiceTotal } from './amounts';
import { getInvoiceBalance } from './payments';

/**
 * What must be added to an amount so that the owner still gets the whole
 * amount. The provider takes its percentage of everything that is paid, the
 * added fees included.
 */
function feesToCover(amount: Big, fees: Maybe<FeeSchedule>): Big {
  if (!fees || amount.lte(ZERO)) return ZERO;
  const percentage = decimal(fees.percentage);
  const kept = ONE_HUNDRED.minus(percentage);
  if (kept.lte(ZERO)) return ZERO;
  const toCover = centsOf(
    amount.times(percentage).plus(decimal(fees.fixedAmount).times(ONE_HUNDRED)),
    kept,
  );
  const most = decimal(fees.maxAmount);
  return most.gt(ZERO) && toCover.gt(most) ? most : toCover;
}

/** The surcharge for a client who pays online what is due now: with a deposit, only that. */
export const getInvoiceSurcharge = (
  document: CalculationDocument,
  fees: Maybe<FeeSchedule>,
  records?: readonly PaymentRecord[],
): Big => feesToCover(getInvoiceBalance(document, records), fees);

/** Large enough that the cents by which totals are rounded don't matter. */
const PROBE = 1000;

/**
 * How much of the total follows the rates. Shipping and flat discounts stay
 * as they are when rates go up, so the other amounts have to carry the fees.
 */
function amountThatFollowsRates(document: CalculationDocument): Big {
  const items = (document.items ?? []).map(item => ({
    ...item,
    rate: decimal(item.rate)
      .times(PROBE + 1)
      .toNumber(),
  }));
  return getInvoiceTotal({ ...document, items })
    .minus(getInvoiceTotal(document))
    .div(PROBE);
}

/** Gives for each line of the document the rate that makes it carry its part of the fees. */
export function ratesWithPaymentFees(
  invoice: CalculationDocument,
  paymentFees: Maybe<FeeSchedule>,
) {
  // These take in every line, so they are worked out once for all.
  const fees = feesToCover(getInvoiceTotal(invoice), paymentFees);
  const carrying = fees.eq(ZERO) ? ZERO : amountThatFollowsRates(invoice);
  return (item: CalculationItem): Big => {
    const rate = decimal(item.rate);
    if (carrying.lte(ZERO)) return rate;
    const raised = rate.plus(rate.times(fees).div(carrying));
    // A price has cents, unless the quantity would make the rounding felt.
    const price = bigAmount(raised);
    const shift = price.minus(raised).times(decimal(item.quantity ?? 1));
    return shift.abs().lte(0.01) ? price : bigRate(raised);
  };
}

type RateWithFees = {
  invoice: CalculationDocument;
  item: CalculationItem;
  paymentFees: Maybe<FeeSchedule>;
};

export const getItemRateWithPaymentFees = ({ invoice, item, paymentFees }: RateWithFees): Big =>
  ratesWithPaymentFees(invoice, paymentFees)(item);
