import type { RInvoicePayment } from '../../../models/database';
import { getInvoiceByRemoteId, saveInvoice } from '../../../models/documents/record';
import { updateTotals } from '../../../models/documents/totals';
import { layChanges } from '../../../models/merging/merge';
import { isSame } from '../../../models/merging/values';

interface Known {
  versionPayments: readonly object[];
  /** Those of the document just before the version came back. */
  payments: RInvoicePayment[];
}

/**
 * What was paid belongs to the document and not to its versions. Should the service have brought back a version's
 * payments too, the document gets its own again, and keeps what has come in since.
 */
export async function keepPayments(
  remoteId: string,
  { versionPayments, payments: own }: Known,
): Promise<void> {
  const restored = getInvoiceByRemoteId(remoteId);
  if (!restored) return;
  const { payments } = layChanges<{ payments: readonly object[] }>(
    { payments: versionPayments },
    { payments: own },
    { payments: restored.payments },
  );
  const next = updateTotals({ ...restored, payments: payments as RInvoicePayment[] });
  const isKept =
    isSame(next.payments, restored.payments) && isSame(next.balanceDue, restored.balanceDue);
  if (!isKept) await saveInvoice({ ...next, updated: new Date() });
}
