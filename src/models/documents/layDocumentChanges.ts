import {
  getInvoicePaidSurchargeSum,
  getInvoiceTax,
  getInvoiceTotal,
  getPaidAmount,
  getRemainingBalance,
  getSubtotal,
} from '../../domain/calculation';
import { Big } from '../../domain/decimal';
import type { CalculationDocument } from '../../domain/universalInvoice';
import type { RInvoice } from '../database/records';
import { type IsMine, layChanges, merge } from '../merging/merge';
import { isSame } from '../merging/values';
import { isPaidDepositOpenAgain, noDeposit } from './paidDeposit';

type Figures = Pick<RInvoice, 'subtotal' | 'taxAmount' | 'total' | 'balanceDue'>;

const figuresOf = ({ subtotal, taxAmount, total, balanceDue }: Figures): Figures => ({
  subtotal,
  taxAmount,
  total,
  balanceDue,
});

/** All that the stored figures are made from. */
const moneyOf = ({ items, payments, setting, client }: RInvoice) => [
  items.map(({ quantity, rate, taxable, taxRate, discountRate, discountType }) => [
    quantity,
    rate,
    taxable,
    taxRate,
    discountRate,
    discountType,
  ]),
  payments.map(({ amount, surcharge }) => [amount, surcharge]),
  setting?.taxType,
  setting?.taxRate,
  setting?.taxInclusive,
  setting?.discountType,
  setting?.discountRate,
  setting?.discountAmount,
  client?.shipAmount,
];

export function addUp(document: RInvoice): Figures {
  const calculated = document as CalculationDocument;
  return {
    subtotal: getSubtotal(calculated).toNumber(),
    taxAmount: getInvoiceTax(calculated).toNumber(),
    total: getInvoiceTotal(calculated).toNumber(),
    balanceDue: getRemainingBalance(calculated).toNumber(),
  };
}

/** Of a document whose total came about by the rules of an older version. */
const withBalance = (document: RInvoice): Figures => ({
  ...figuresOf(document),
  balanceDue: new Big(document.total ?? 0)
    .plus(getInvoicePaidSurchargeSum(document))
    .minus(getPaidAmount(document))
    .toNumber(),
});

const addsUp = (document: RInvoice) => isSame(addUp(document), figuresOf(document));

/** Figures follow from the lines and payments that come together, whoever worked them out without the others'. */
function withFigures(merged: RInvoice, mine: RInvoice, stored: RInvoice): RInvoice {
  const money = moneyOf(merged);
  const sources = [mine, stored].filter(document => isSame(moneyOf(document), money));
  const right = sources.find(addsUp);
  if (right) return { ...merged, ...figuresOf(right) };
  const isByOldRules = sources.length > 0 && !addsUp(mine);
  return { ...merged, ...(isByOldRules ? withBalance(sources[0]!) : addUp(merged)) };
}

/** One side has the payment of the deposit, and the other one a higher total. */
function withoutPaidDeposit(merged: RInvoice, mine: RInvoice, stored: RInvoice): RInvoice {
  const isPaid =
    !isSame(mine.payments, stored.payments) &&
    [mine, stored].some(document => isPaidDepositOpenAgain(document, merged));
  return merged.setting && isPaid
    ? { ...merged, setting: { ...merged.setting, ...noDeposit } }
    : merged;
}

const derive = (merged: RInvoice, mine: RInvoice, stored: RInvoice): RInvoice =>
  withoutPaidDeposit(withFigures(merged, mine, stored), mine, stored);

/** `layChanges` for a document. */
export const layDocumentChanges = (base: RInvoice, mine: RInvoice, stored: RInvoice): RInvoice =>
  derive(layChanges(base, mine, stored), mine, stored);

/** `merge` for documents. */
export const mergeDocuments = (mine: RInvoice, stored: RInvoice, isMine: IsMine): RInvoice =>
  derive(merge(mine, stored, isMine) as RInvoice, mine, stored);

/** A client has paid online what whoever deleted the document didn't know of: that money must stay in sight. */
export function isPaidUnawares(both: RInvoice, deleted: RInvoice): boolean {
  const known = new Set(deleted.payments.map(({ transactionId }) => transactionId));
  return both.payments.some(({ transactionId }) => transactionId && !known.has(transactionId));
}
