import { PaymentTypes } from '../domain/docTypes';
import { RPayment, realm } from '../models/database';
import { isSame } from '../models/merging/values';
import { getInvoiceIdByRemoteId } from './endpoints';
import { Parse } from './parse';
import { ARRIVAL_CALL, COVERED_CALL, withTimeout } from './withTimeout';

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

/** These calls cover the screen, or a sync waits for them: a connection that died silently must end them. */
async function ask<Reply>(
  cloudFunction: string,
  params: object,
  limit = COVERED_CALL,
): Promise<Reply> {
  let request: AbortController | undefined;
  const options: object = {
    requestTask(task: AbortController) {
      request = task;
    },
  };
  try {
    // `Parse.Cloud.run` hands no request out.
    const asked = Parse.CoreManager.getCloudController().run(cloudFunction, params, options);
    return await withTimeout(asked, limit);
  } catch (error) {
    // What nobody waits for any more must not arrive after the user has tried again.
    request?.abort();
    throw error;
  }
}

export async function getPaymentsFromParse(
  remoteInvoiceId: string,
  limit?: number,
): Promise<Partial<RPayment>[]> {
  const query = { remoteInvoiceId, includeDeleted: true };
  const payments = await ask<Parse.Object[]>('invoiceGetPayments', query, limit);
  return payments.map(payment => ({
    ...Object.fromEntries(mirrored.map(field => [field, payment.get(field)])),
    objectId: payment.id,
    updated: new Date(payment.get('updated')),
  }));
}

/** Whether a failed change has arrived all the same. Nobody waits long to hear that the connection is dead. */
async function hasArrived(
  remoteInvoiceId: string,
  isIt: (record: Partial<RPayment>) => boolean,
): Promise<boolean> {
  const records = await getPaymentsFromParse(remoteInvoiceId, ARRIVAL_CALL).catch(() => []);
  return records.some(isIt);
}

type NewPayment = PaymentPlan & { paymentType?: number; date?: Date; [other: string]: unknown };

/** Tells a deposit, a planned payment and one that came in from each other, and each from one of another size. */
const kindOf = ({ paymentType, paymentMode, paymentValue, date }: Partial<RPayment>) =>
  JSON.stringify([paymentType ?? PaymentTypes.NONE, paymentMode, paymentValue, Boolean(date)]);

/** What may have been added, though the answer got lost; each with the records that were there before. */
const unheard = new Map<string, Set<string | undefined>>();

/** The user tries again when it fails. The client must not be said to have paid twice then. */
async function addPayment(
  cloudFunction: string,
  remoteInvoiceId: string,
  payment: NewPayment,
): Promise<void> {
  const name = `${remoteInvoiceId} ${kindOf(payment)}`;
  const [invoiceId, records] = await Promise.all([
    getInvoiceIdByRemoteId(remoteInvoiceId),
    getPaymentsFromParse(remoteInvoiceId),
  ]);
  const before = unheard.get(name);
  // Whoever sees an earlier try's payment here already and records another one means it.
  const isKnown = ({ remoteId }: Partial<RPayment>) =>
    !before || before.has(remoteId) || realm().get(RPayment, remoteId ?? '') !== null;
  const known = new Set(records.filter(isKnown).map(({ remoteId }) => remoteId));
  const isIt = (record: Partial<RPayment>) =>
    !record.deleted && !known.has(record.remoteId) && kindOf(record) === kindOf(payment);
  try {
    if (!records.some(isIt)) await ask(cloudFunction, { invoiceId, payment });
  } catch (error) {
    if (!(await hasArrived(remoteInvoiceId, isIt))) {
      unheard.set(name, known);
      throw error;
    }
  }
  unheard.delete(name);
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
  try {
    await ask('invoiceUpdatePayment', { ...options, payment });
  } catch (error) {
    const { objectId } = payment;
    const known = realm()
      .all(RPayment)
      .toArray()
      .find(record => record.objectId === objectId);
    const isIt = (record: object) =>
      Object.entries(payment).every(
        ([name, value]) => value === undefined || isSame(value, (record as typeof payment)[name]),
      );
    if (!known?.invoiceRemoteId || !(await hasArrived(known.invoiceRemoteId, isIt))) throw error;
  }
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
  await ask('markPaymentsPaidOrUnpaid', { invoiceRemoteId, paid, paymentMethodValue });
}
