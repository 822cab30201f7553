import type { Big } from '../../domain/decimal';
import type {
  CalculationItem,
  PaymentRecord,
  UniversalInvoice,
} from '../../domain/universalInvoice';
import {
  getDiscount,
  getInvoicePaidSurchargeSum,
  getInvoiceTax,
  getInvoiceTotal,
  getInvoiceTotalShipping,
  getInvoiceTotalWithPaidSurcharge,
  getItemDiscount,
  getItemTotal,
  getPaidAmount,
  getRemainingBalance,
  getSubtotal,
  getTaxableAmount,
} from '../../domain/calculation';
import { removeObjectPrototype } from '../database/plainCopy';
import type { RInvoice, RInvoiceItem } from '../database/records';
import { getAllSettings } from '../settings';
import { getPaymentRecords } from './payments';
import { universalInvoiceOf } from './universalInvoice';

export { getPaidDate } from './paidDate';

export interface DocumentTotals {
  subtotal: Big;
  /** Positive for deducted tax too. */
  tax: Big;
  discount: Big;
  shipping: Big;
  total: Big;
  taxable: Big;
  totalWithPaidSurcharge: Big;
}
export interface PaidAmounts {
  paid: Big;
  /** All that is open, not only the deposit or payment that is due next. */
  balance: Big;
  paidSurcharge: Big;
}
export interface DocumentAmounts extends DocumentTotals, PaidAmounts {}

type Records = readonly PaymentRecord[];

export const invoiceToUniversalInvoice = (document: Partial<RInvoice>): UniversalInvoice =>
  universalInvoiceOf(document, getAllSettings());

export const calculateTotals = (
  universal: UniversalInvoice,
  records?: Records,
): DocumentTotals => ({
  subtotal: getSubtotal(universal),
  tax: getInvoiceTax(universal),
  discount: getDiscount(universal),
  shipping: getInvoiceTotalShipping(universal),
  total: getInvoiceTotal(universal),
  taxable: getTaxableAmount(universal),
  totalWithPaidSurcharge: getInvoiceTotalWithPaidSurcharge(universal, records),
});

export function calculatePaid(universal: UniversalInvoice, records?: Records): PaidAmounts {
  const holder = records?.length ? { payments: records } : universal;
  return {
    paid: getPaidAmount(holder),
    balance: getRemainingBalance(universal, records),
    paidSurcharge: getInvoicePaidSurchargeSum(holder),
  };
}

/** What was paid, without working out the rest. */
export function getPaidSum(document: Pick<RInvoice, 'remoteId' | 'payments'>): Big {
  const records = getPaymentRecords(document.remoteId);
  return getPaidAmount(records?.length ? { payments: records } : document);
}

/** Every amount of a local document. Lists show the stored figures instead: this is work for one document. */
export function calculate(document: Partial<RInvoice>): DocumentAmounts {
  const universal = invoiceToUniversalInvoice(document);
  const records = getPaymentRecords(document.remoteId ?? '');
  return { ...calculateTotals(universal, records), ...calculatePaid(universal, records) };
}

const stored = (amount: Big) => Number(amount.toFixed(2));

/** A copy of the document with its four stored figures up to date. The caller stamps and saves it. */
export function updateTotals<Document extends Partial<RInvoice>>(document: Document): Document {
  const { total, tax, subtotal, balance } = calculate(document);
  return {
    ...removeObjectPrototype(document),
    total: stored(total),
    taxAmount: stored(tax),
    subtotal: stored(subtotal),
    balanceDue: stored(balance),
  };
}

/** The line with a value for everything that a line must have. */
export const invoiceItemToCommonInvoiceItem = (item: Partial<RInvoiceItem>): CalculationItem => ({
  ...item,
  remoteId: item.remoteId ?? '',
  code: item.code ?? '',
  description: item.description ?? '',
  rate: item.rate ?? 0,
  unit: item.unit ?? '',
  quantity: item.quantity ?? 1,
  taxable: item.taxable ?? false,
  taxRate: item.taxRate ?? undefined,
  discountRate: item.discountRate ?? undefined,
  discountType: item.discountType ?? undefined,
});

export const calcItemDiscount = (item: Partial<RInvoiceItem>): Big =>
  getItemDiscount(invoiceItemToCommonInvoiceItem(item));

export const calcItemSubtotal = (item: Partial<RInvoiceItem>): Big =>
  getItemTotal(invoiceItemToCommonInvoiceItem(item));
