import type { RInvoice } from '../../../models/database';
import { updateTotals } from '../../../models/documents/totals';

/** The payments that a client made online. */
export const onlinePayments = ({ payments }: RInvoice): string[] =>
  payments.flatMap(({ transactionId }) => transactionId ?? []);

/**
 * The working copy with what a sync brought while the document was open and nobody can edit here: its
 * sending state, the client's signature, and online payments that the copy hasn't seen. Writing the
 * copy would undo them otherwise.
 */
export function withArrivals(
  invoice: RInvoice,
  stored: RInvoice,
  seenPayments: ReadonlySet<string>,
): RInvoice {
  const { updatedAt, sentStatus, localSentStatus } = stored;
  const { estimateSignedAt, estimateSignedText } = stored.setting ?? {};
  const isNewlySigned = estimateSignedAt && invoice.setting && !invoice.setting.estimateSignedAt;
  const newPayments = stored.payments.filter(
    ({ transactionId }) => transactionId && !seenPayments.has(transactionId),
  );
  const current: RInvoice = {
    ...invoice,
    updatedAt,
    sentStatus,
    localSentStatus,
    ...(isNewlySigned && {
      setting: { ...invoice.setting!, estimateSignedAt, estimateSignedText },
    }),
  };
  return newPayments.length === 0
    ? current
    : updateTotals({ ...current, payments: [...current.payments, ...newPayments] });
}
