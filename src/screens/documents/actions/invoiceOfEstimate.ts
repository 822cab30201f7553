import type { IntlShape } from 'react-intl';
import { syncStore } from '../../../backend/sync/syncStore';
import { withTimeout } from '../../../backend/withTimeout';
import type { RInvoice } from '../../../models/database';
import { getInvoiceOfEstimate } from '../../../models/documents/queries';
import { isConnected } from '../../../platform/networkState';
import { networkingStore } from '../../../stores/networkingStore';
import { askWhetherToBillAgain } from '../confirmations';

/** Nobody waits longer than this for a new invoice, however slow the network is. */
const PATIENCE = 3000;

/** Offline, or when it takes too long, the user goes on with what is here. */
const syncBriefly = () =>
  networkingStore
    .blockWhile(async () => {
      if (await isConnected()) await withTimeout(syncStore.sync(), PATIENCE);
    })
    .catch(() => undefined);

/**
 * The invoice to open instead of making one from the estimate. Once a client has signed, every partner is told, and
 * another one may have made it a moment ago. Billing an estimate again remains possible, for those who mean it.
 */
export async function findInvoiceToOpen(
  estimate: RInvoice,
  intl: IntlShape,
): Promise<RInvoice | undefined> {
  const known = getInvoiceOfEstimate(estimate.remoteId);
  if (known) return (await askWhetherToBillAgain(estimate, known, intl)) ? undefined : known;
  await syncBriefly();
  return getInvoiceOfEstimate(estimate.remoteId);
}
