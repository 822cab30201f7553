import { PaymentTypes } from '../domain/docTypes';
import { RPayment, realm } from '../models/database';
import { getInvoiceIdByRemoteId } from './endpoints';
import { Parse } from './parse';
import { COVERED_CALL, withTimeout } from './withTimeout';

// Payment records belong to the backend: every change is asked of it, and then
// read back into the local mirror.

/** A scheduled part of a document's total, or the deposit. */
type PaymentPlan = { paymentMode: number; paymentValue: number };
type Named = { objectId: string };
type InDocument = { remoteInvoiceId: string };

export interface HistoricalPayment extends PaymentPlan {
  date: Date;
  amount: number;
  method?: string;
  notes?: string | null;
}

const mirrored = [
  'remoteId',
  'amount',
  'date',
  'notes',
  'method',
  'provider',
  'transactionId',
  'payerObj',
  'surcharge',
  'deleted',
  'paymentType',
  'paymentMode',
  'paymentValue',
  'dueDate',
  'paymentTriggeredDate',
  'label',
  'invoiceRemoteId',
] as const;

export async function getPaymentsFromParse(remoteInvoiceId: string): Promise<Partial<RPayment>[]> {
  const query = { remoteInvoiceId, includeDeleted: true };
  // Syncs wait for it, and would for ever on a connection that died silently.
  const payments: Parse.Object[] = await withTimeout(
    Parse.Cloud.run('invoiceGetPayments', query),
    COVERED_CALL,
  );
  return payments.map(payment => ({
    ...Object.fromEntries(mirrored.map(field => [field, payment.get(field)])),
    objectId: payment.id,
    updated: new Date(payment.get('updated')),
  }));
}

type NewPayment = PaymentPlan & { date?: Date; [other: string]: unknown };

/** Whether the backend has such a payment of which this device doesn't know: one that nobody can have seen here. */
async function hasArrived(remoteInvoiceId: string, payment: NewPayment): Promise<boolean> {
  const records = await getPaymentsFromParse(remoteInvoiceId);
  return records.some(
    ({ remoteId, deleted, date, paymentMode, paymentValue }) =>
      !deleted &&
      Boolean(date) === Boolean(payment.date) &&
      paymentMode === payment.paymentMode &&
      paymentValue === payment.paymentValue &&
      !realm().get(RPayment, remoteId ?? ''),
  );
}

/** What may have been added, though the answer got lost. */
const unheard = new Set<string>();

/** The user tries again when it fails. The client must not be said to have paid twice then. */
async function addPayment(
  cloudFunction: string,
  remoteInvoiceId: string,
  payment: NewPayment,
): Promise<void> {
  const { paymentMode, paymentValue, date } = payment;
  const name = JSON.stringify([remoteInvoiceId, paymentMode, paymentValue, Boolean(date)]);
  const invoiceId = await getInvoiceIdByRemoteId(remoteInvoiceId);
  const isThere = unheard.has(name) && (await hasArrived(remoteInvoiceId, payment));
  try {
    if (!isThere) await Parse.Cloud.run(cloudFunction, { invoiceId, payment });
    unheard.delete(name);
  } catch (error) {
    if (await hasArrived(remoteInvoiceId, payment).catch(() => false)) return;
    unheard.add(name);
    throw error;
  }
}

export const addUpcomingPayment = ({
  paymentMode,
  paymentValue,
  label,
  dueDate,
  remoteInvoiceId,
}: PaymentPlan & InDocument & { label?: string; dueDate?: Date }): Promise<void> =>
  addPayment('invoiceAddPayment', remoteInvoiceId, {
    paymentType: PaymentTypes.NONE,
    paymentMode,
    paymentValue,
    dueDate,
    label,
  });

export const addDeposit = ({
  paymentMode,
  paymentValue,
  label,
  remoteInvoiceId,
}: PaymentPlan & InDocument & { label?: string }): Promise<void> =>
  addPayment('invoiceAddPayment', remoteInvoiceId, {
    paymentType: PaymentTypes.DEPOSIT,
    paymentMode,
    paymentValue,
    label,
  });

export const addHistoricalPayment = ({
  remoteInvoiceId,
  payment: { paymentMode, paymentValue, date, amount, method, notes },
}: InDocument & { payment: HistoricalPayment }): Promise<void> =>
  // Only here does the backend call the method "paymentMethod".
  addPayment('addHistoricalPayments', remoteInvoiceId, {
    paymentMode,
    paymentValue,
    date,
    amount,
    paymentMethod: method,
    notes,
  });

async function updatePayment(
  payment: Named & Record<string, unknown>,
  options?: { markPaid: true },
): Promise<void> {
  await Parse.Cloud.run('invoiceUpdatePayment', { ...options, payment });
}

export const updateUpcomingPayment = ({
  paymentMode,
  paymentValue,
  objectId,
  dueDate,
}: PaymentPlan & Named & { dueDate?: Date }): Promise<void> =>
  updatePayment({ objectId, paymentType: PaymentTypes.NONE, paymentMode, paymentValue, dueDate });

export const updateDeposit = ({
  paymentMode,
  paymentValue,
  objectId,
}: PaymentPlan & Named): Promise<void> =>
  updatePayment({ objectId, paymentType: PaymentTypes.DEPOSIT, paymentMode, paymentValue });

export const updateHistoricalPayment = ({
  payment: { objectId, paymentMode, paymentValue, method, date, notes, amount },
}: {
  payment: HistoricalPayment & Named;
}): Promise<void> =>
  updatePayment({ objectId, paymentMode, paymentValue, method, date, notes, amount });

type Paid = { method: string; amount: number };

export const markPaidUpcomingPayment = ({
  paymentMode,
  paymentValue,
  objectId,
  method,
  dueDate,
  amount,
}: PaymentPlan & Named & Paid & { dueDate?: Date }): Promise<void> =>
  updatePayment(
    {
      objectId,
      paymentType: PaymentTypes.NONE,
      paymentMode,
      paymentValue,
      dueDate,
      amount,
      date: new Date(),
      method,
    },
    { markPaid: true },
  );

export const markPaidDeposit = ({
  paymentMode,
  paymentValue,
  objectId,
  method,
  amount,
}: PaymentPlan & Named & Paid): Promise<void> =>
  updatePayment(
    {
      objectId,
      paymentType: PaymentTypes.DEPOSIT,
      paymentMode,
      paymentValue,
      amount,
      date: new Date(),
      method,
    },
    { markPaid: true },
  );

export const deleteUpcomingOrDepositPayment = ({
  payment: { objectId },
}: {
  payment: Named;
}): Promise<void> => updatePayment({ objectId, deleted: true });

/** Marks all of a document paid, or none of it. */
export async function markPaidUnpaidInParse(
  invoiceRemoteId: string,
  paid: boolean,
  paymentMethodValue?: string,
): Promise<void> {
  await Parse.Cloud.run('markPaymentsPaidOrUnpaid', { invoiceRemoteId, paid, paymentMethodValue });
}
