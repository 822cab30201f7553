import { DocTypes } from '../../domain/docTypes';
import { and, gt, lt, or } from '../database/filters';
import type { RInvoice } from '../database/records';

// Whether an invoice counts as paid, from its stored figures: for its list, its row and its actions.

/** A balance below this counts as settled. */
export const EPSILON = 0.005;

/** The paid tab holds invoices without a price too, once a payment was recorded. */
export const isInPaidList = and(
  or(gt('paymentCount', 0), gt('subtotal', 0)),
  lt('balanceDue', EPSILON),
);

type Figures = Pick<RInvoice, 'balanceDue' | 'total'>;

/** What a row and a screen call paid. */
export const isInvoicePaid = ({ balanceDue, total }: Figures): boolean =>
  (balanceDue ?? 0) <= 0 && (total ?? 0) > 0;

export const PaidStatus = {
  IsNotInvoice: 'isNotInvoice',
  NoTotal: 'noTotal',
  Paid: 'paid',
  PartiallyPaid: 'partiallyPaid',
  Unpaid: 'unpaid',
} as const;
export type PaidStatus = (typeof PaidStatus)[keyof typeof PaidStatus];

/** What can be done next: an invoice without a price can't be paid. */
export function getInvoicePaidStatus({
  docType,
  total,
  balanceDue,
}: Pick<RInvoice, 'docType' | 'total' | 'balanceDue'>): PaidStatus {
  if (docType !== DocTypes.DOCTYPE_INVOICE) return PaidStatus.IsNotInvoice;
  if (!total) return PaidStatus.NoTotal;
  if ((balanceDue ?? 0) <= 0) return PaidStatus.Paid;
  return total === balanceDue ? PaidStatus.Unpaid : PaidStatus.PartiallyPaid;
}
