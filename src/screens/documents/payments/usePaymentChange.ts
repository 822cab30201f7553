import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { loadPayments } from '../../../backend/loadPayments';
import { alertMessage } from '../../../components/alerts';
import { logError } from '../../../diagnostics/logError';
import { errorMessages } from '../../../i18n/messages';
import { ensureInvoiceInSync } from '../../../seams/sync';

/** What the server changed comes here with the next sync at the latest; a failure now must not look like a lost payment. */
export async function bringPaymentsHere(invoiceRemoteId: string): Promise<void> {
  void loadPayments(invoiceRemoteId);
  await ensureInvoiceInSync(invoiceRemoteId).catch((error: unknown) => logError(error, 'sync'));
}

/**
 * Payment records are changed by the backend. `run` asks it for one change at a time and brings the result here;
 * when the backend couldn't do it, the user is told. It resolves once the screen may close.
 */
export function usePaymentChange(invoiceRemoteId: string) {
  const intl = useIntl();
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);

  const run = async (change: () => Promise<unknown>): Promise<boolean> => {
    if (isRunning.current) return false;
    isRunning.current = true;
    setBusy(true);
    try {
      await change();
      await bringPaymentsHere(invoiceRemoteId);
    } catch {
      setBusy(false);
      await new Promise<void>(resolve => {
        alertMessage({
          message: intl.formatMessage(errorMessages.errorHasOccurred),
          intl,
          onPress: resolve,
        });
      });
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
    return true;
  };
  return { isBusy, run };
}
