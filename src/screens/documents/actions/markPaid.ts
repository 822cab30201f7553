import { markPaidUnpaidInParse } from '../../../backend/paymentFunctions';
import { loadPayments } from '../../../backend/loadPayments';
import { ARRIVAL_CALL } from '../../../backend/withTimeout';
import { trackButtonTap } from '../../../diagnostics/trackEvent';
import { ZERO } from '../../../domain/decimal';
import type { RInvoice, RInvoicePayment } from '../../../models/database';
import { getInvoicePaidStatus, PaidStatus } from '../../../models/documents/paidStatus';
import { isPaidOnline, isPartialPaymentsMobile } from '../../../models/documents/payments';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { calculate, updateTotals } from '../../../models/documents/totals';
import { syncCovered } from '../syncCovered';

async function markInBackend(
  { remoteId }: RInvoice,
  paid: boolean,
  method?: string,
): Promise<void> {
  // The backend must know the document as it stands here: a later push would undo the mark.
  await syncCovered(remoteId);
  try {
    await markPaidUnpaidInParse(remoteId, paid, method);
  } catch (error) {
    // It may have arrived all the same.
    await syncCovered(remoteId, ARRIVAL_CALL).catch(() => undefined);
    const isPaid = getInvoicePaidStatus(getInvoiceByRemoteId(remoteId)!) === PaidStatus.Paid;
    if (isPaid !== paid) throw error;
    return;
  }
  await syncCovered(remoteId);
}

async function reloaded({ remoteId }: RInvoice): Promise<RInvoice> {
  await loadPayments(remoteId);
  return getInvoiceByRemoteId(remoteId)!;
}

/** Gives the document to keep: read again after the backend changed it, or a changed copy to save. */
export async function markInvoicePaid(
  document: RInvoice,
  paymentMethod: string,
): Promise<RInvoice> {
  void trackButtonTap({
    action: 'mark-invoice-paid',
    invoiceId: document.remoteId,
    invoiceValue: document.total,
    paymentMethod,
  });
  if (isPartialPaymentsMobile()) {
    await markInBackend(document, true, paymentMethod);
    return reloaded(document);
  }
  const { balance } = calculate(document);
  // Too much paid is no reason to invent a refund.
  if (balance.lte(ZERO)) return { ...document };
  const payment = { amount: balance.toNumber(), paymentMethod, date: new Date(), notes: '' };
  const payments = [...(document.payments ?? []), payment].filter(({ amount }) => amount);
  return { ...updateTotals({ ...document, payments }), updated: new Date() };
}

/** The server keeps payments in an order of its own. */
function withoutLatest(payments: readonly RInvoicePayment[]): RInvoicePayment[] {
  const times = payments.map(({ date }) => date?.getTime() ?? 0);
  const latest = times.lastIndexOf(Math.max(...times));
  return payments.filter((_, place) => place !== latest);
}

export async function markInvoiceUnpaid(document: RInvoice): Promise<RInvoice> {
  if (isPartialPaymentsMobile()) {
    await markInBackend(document, false);
    void trackButtonTap({ action: 'mark-invoice-unpaid' });
    return reloaded(document);
  }
  const known = document.payments ?? [];
  const online = known.filter(isPaidOnline);
  // The money that came in online is there still. With nothing else to take back, the last of it may have been refunded.
  const payments = online.length < known.length ? online : withoutLatest(known);
  return { ...updateTotals({ ...document, payments }), updated: new Date() };
}
