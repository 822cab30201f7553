import type { IntlShape } from 'react-intl';
import { syncStore } from '../../../backend/sync/syncStore';
import { whileThingsArrive, withTimeout } from '../../../backend/withTimeout';
import type { RInvoice } from '../../../models/database';
import { getInvoiceOfEstimate } from '../../../models/documents/queries';
import { isConnected } from '../../../platform/networkState';
import { networkingStore } from '../../../stores/networkingStore';
import { askWhetherToBillAgain } from '../confirmations';

/** On a dead line nobody waits longer than this for a new invoice. */
const SILENCE = 3000;

/** On a slow one it takes longer to learn that a partner has made the invoice, and a client mustn't get a second. */
const PATIENCE = 20_000;

/** Offline, or when it takes too long, the user goes on with what is here. */
const syncBriefly = () =>
  networkingStore
    .blockWhile(async () => {
      if (await isConnected())
        await withTimeout(whileThingsArrive(syncStore.sync(), SILENCE), PATIENCE);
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
