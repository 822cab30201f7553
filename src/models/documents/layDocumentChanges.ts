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
import { isSame, layChanges } from '../layChanges';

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

function addUp(document: RInvoice): Figures {
  const calculated = document as CalculationDocument;
  return {
    subtotal: getSubtotal(calculated).toNumber(),
    taxAmount: getInvoiceTax(calculated).toNumber(),
    total: getInvoiceTotal(calculated).toNumber(),
    balanceDue: getRemainingBalance(calculated).toNumber(),
  };
}

/** `layChanges` for a document: its figures follow from the lines and payments that come together. */
export function layDocumentChanges(base: RInvoice, mine: RInvoice, stored: RInvoice): RInvoice {
  const merged = layChanges(base, mine, stored);
  const money = moneyOf(merged);
  const source = [mine, stored].find(document => isSame(moneyOf(document), money));
  return { ...merged, ...(source ? figuresOf(source) : addUp(merged)) };
}

/** The balance that was sent knew nothing of a payment which came in just before it. */
export function countPayments(document: RInvoice, sent: RInvoice): RInvoice {
  if (isSame(document.payments, sent.payments)) return document;
  const balanceDue = new Big(document.total ?? 0)
    .plus(getInvoicePaidSurchargeSum(document))
    .minus(getPaidAmount(document))
    .toNumber();
  return isSame(balanceDue, document.balanceDue) ? document : { ...document, balanceDue };
}
