import { COVERED_CALL, withTimeout } from '../../backend/withTimeout';
import { ensureInvoiceInSync } from '../../seams/sync';

/** Brings the document in step with the server while the user has to wait, which a dead connection must not prolong. */
export const syncCovered = (remoteId: string, limit = COVERED_CALL): Promise<void> =>
  withTimeout(ensureInvoiceInSync(remoteId), limit);
