import type { RInvoice, RInvoicePayment } from '../../../models/database';
import { isPaidDepositOpenAgain, noDeposit } from '../../../models/documents/paidDeposit';
import { getInvoiceByRemoteId, saveInvoice } from '../../../models/documents/record';
import { updateTotals } from '../../../models/documents/totals';
import { layChanges } from '../../../models/merging/merge';
import { isSame } from '../../../models/merging/values';

interface Known {
  versionPayments: readonly object[];
  /** The document just before the version came back. */
  before: RInvoice;
}

/**
 * What was paid belongs to the document and not to its versions. Should the service have brought back a version's
 * payments too, the document gets its own again, and keeps what has come in since.
 */
export async function keepPayments(
  remoteId: string,
  { versionPayments, before }: Known,
): Promise<void> {
  const restored = getInvoiceByRemoteId(remoteId);
  if (!restored) return;
  const { payments } = layChanges<{ payments: readonly object[] }>(
    { payments: versionPayments },
    { payments: before.payments },
    { payments: restored.payments },
  );
  const next = updateTotals({ ...restored, payments: payments as RInvoicePayment[] });
  if (next.setting && isPaidDepositOpenAgain(before, next)) {
    next.setting = { ...next.setting, ...noDeposit };
  }
  const isKept =
    isSame(next.payments, restored.payments) &&
    isSame(next.balanceDue, restored.balanceDue) &&
    isSame(next.setting, restored.setting);
  if (!isKept) await saveInvoice({ ...next, updated: new Date() });
}
