import { parseNumber } from '../../../i18n/formatting';
import type { RInvoicePayment } from '../../../models/database';
import type { PaymentFormValues } from '../../../models/documents/payments';

/** A payment has no key of its own; its place in the list goes along while it is edited. */
export type PlacedPayment = RInvoicePayment & { index?: number };

export const withPayment = (
  payments: readonly RInvoicePayment[],
  { index, ...payment }: PlacedPayment,
): RInvoicePayment[] =>
  index === undefined
    ? [...payments, payment]
    : payments.map((known, place) => (place === index ? payment : known));

/** The place in the document's list, and whatever the form doesn't show, travel along. */
export type PaymentValues = PaymentFormValues & { index?: number };

/** What is typed as the amount, in cents' precision; not-a-number when it isn't one. */
export const amountOf = (typed: string): number => parseNumber(typed || 0, 2);

export const paymentFrom = ({
  amountString,
  paymentMethod,
  date,
  notes,
  ...kept
}: PaymentValues): PlacedPayment => ({
  ...kept,
  amount: amountOf(amountString),
  paymentMethod: paymentMethod ?? null,
  date: date ?? null,
  notes: notes ?? null,
});
