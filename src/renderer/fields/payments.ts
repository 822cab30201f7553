import { PaymentTypes } from '../../domain/docTypes';
import { parseDate } from '../../domain/dateTexts';
import type { Maybe, PaymentRecord, UniversalInvoice } from '../../domain/universalInvoice';
import { getNearestUpcomingPayment, getPaidPayments } from '../../domain/calculation';
import { useDrawing } from '../drawing';
import { useFigures } from './figures';
import { useLabels } from '../labels';

// Payments without a due date are due before all others.
const timeOf = (date: Maybe<Date>) =>
  date ? parseDate(date).getTime() || 0 : Number.NEGATIVE_INFINITY;
const byTime = (one: Maybe<Date>, other: Maybe<Date>) => {
  const [first, second] = [timeOf(one), timeOf(other)];
  return first === second ? 0 : first < second ? -1 : 1;
};

function sortPayments(payments: readonly PaymentRecord[]) {
  return {
    payments,
    nearestUpcomingPayment: getNearestUpcomingPayment(payments),
    upcomingPayments: payments
      .filter(({ date }) => !date)
      .sort((one, other) => byTime(one.dueDate, other.dueDate)),
    completedPayments: payments
      .filter(({ date }) => date)
      .sort((one, other) => byTime(one.date, other.date)),
  };
}

/** What was paid on a document that holds its payments itself; some have no day. */
const enteredPayments = (invoice: UniversalInvoice): PaymentRecord[] =>
  getPaidPayments(invoice)
    .map(payment => ({
      ...payment,
      method: 'paymentMethod' in payment ? payment.paymentMethod : undefined,
    }))
    .sort((one, other) => byTime(one.date, other.date));

export function usePayments() {
  const { invoice, payments } = useDrawing();
  const sorted = sortPayments(payments ?? []);
  return payments?.length ? sorted : { ...sorted, completedPayments: enteredPayments(invoice) };
}

/** What the open amount is called: the payment due next gives it its name. */
export function useBalanceLabel(): string {
  const { nearestUpcomingPayment: next } = usePayments();
  const { getLabel, labels } = useLabels();
  const figures = useFigures();
  // Without scheduled payments, less than all is due only while the document's own deposit is open.
  const isDeposit = next
    ? next.paymentType === PaymentTypes.DEPOSIT
    : figures.balance.lt(figures.remaining);
  if (isDeposit) return getLabel(labels.invoice.depositDue);
  if (!next) return getLabel(labels.invoice.balanceDue);
  return `${next.label || getLabel(labels.invoice.payment)} ${getLabel(labels.invoice.due)}`;
}
