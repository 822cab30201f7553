import { parseNumber } from '../../../i18n/formatting';
import type { RInvoicePayment } from '../../../models/database';
import type { PaymentFormValues } from '../../../models/documents/payments';
import { layTyped } from '../../../models/merging/layTyped';
import { isSame } from '../../../models/merging/values';

/** A payment has no key of its own; its place in the list goes along while it is edited. */
export type PlacedPayment = RInvoicePayment & { index?: number };

/** Where the payment stands by now that was at the place `index` of the `known` list; -1 when it is gone. */
function placeNow(
  payments: readonly RInvoicePayment[],
  known: readonly RInvoicePayment[],
  index: number,
): number {
  const place = payments.findIndex(payment => isSame(payment, known[index]));
  if (place >= 0 || payments.length !== known.length) return place;
  // One that is new in the same place is the same payment, corrected elsewhere.
  return known.some(payment => isSame(payment, payments[index])) ? -1 : index;
}

/** Only what they say tells payments apart. Of two that are alike, the second gets another millisecond of its day. */
function unlike(payment: RInvoicePayment, others: readonly RInvoicePayment[]): RInvoicePayment {
  const { date } = payment;
  if (!date || !others.some(other => isSame(other, payment))) return payment;
  return unlike({ ...payment, date: new Date(date.getTime() + 1) }, others);
}

/** The list with what was typed into one of its payments, or into a new one. The form was opened from the `known` list. */
export function withPayment(
  payments: readonly RInvoicePayment[],
  { index, ...typed }: PlacedPayment,
  known: readonly RInvoicePayment[] = payments,
): RInvoicePayment[] {
  const opened = index === undefined ? undefined : known[index];
  const place = opened && index !== undefined ? placeNow(payments, known, index) : -1;
  if (!opened || place < 0) return [...payments, unlike(typed, payments)];
  const others = payments.filter((_, each) => each !== place);
  return payments.map((payment, each) =>
    each === place ? unlike(layTyped(opened, typed, payment), others) : payment,
  );
}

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
