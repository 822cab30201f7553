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
import { type IsMine, isSame, layChanges } from '../layChanges';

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

/** Of a document whose total came about by the rules of an older version. */
const withBalance = (document: RInvoice): Figures => ({
  ...figuresOf(document),
  balanceDue: new Big(document.total ?? 0)
    .plus(getInvoicePaidSurchargeSum(document))
    .minus(getPaidAmount(document))
    .toNumber(),
});

/** `layChanges` for a document: its figures follow from the lines and payments that come together. */
export function layDocumentChanges(
  base: RInvoice,
  mine: RInvoice,
  stored: RInvoice,
  isMine?: IsMine,
): RInvoice {
  const merged = layChanges(base, mine, stored, isMine);
  const money = moneyOf(merged);
  const sources = [mine, stored].filter(document => isSame(moneyOf(document), money));
  // A payment that came in the moment of a save leaves a balance behind that knows nothing of it.
  const right = sources.find(document => isSame(addUp(document), figuresOf(document)));
  if (right) return { ...merged, ...figuresOf(right) };
  return { ...merged, ...(sources[0] ? withBalance(sources[0]) : addUp(merged)) };
}

/**
 * Two devices that save at the same moment each send figures that know nothing of the other's lines and payments. So
 * the one that meets its own save (`saved`) again adds up what came together.
 */
export function putFiguresRight(document: RInvoice, saved: RInvoice): RInvoice {
  const figures = figuresOf(document);
  if (isSame([moneyOf(document), figures], [moneyOf(saved), figuresOf(saved)])) return document;
  const right = isSame(addUp(saved), figuresOf(saved)) ? addUp(document) : withBalance(document);
  return isSame(right, figures) ? document : { ...document, ...right };
}
