import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { loadPayments } from '../../../backend/loadPayments';
import { logError } from '../../../diagnostics/logError';
import { type RInvoice, RPayment, realm } from '../../../models/database';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import { syncCovered } from '../syncCovered';
import { tellOfFailedAction } from '../tellOfFailedAction';

/** What the server changed comes here with the next sync at the latest; a failure now must not look like a lost payment. */
export async function bringPaymentsHere(invoiceRemoteId: string): Promise<void> {
  void loadPayments(invoiceRemoteId);
  await syncCovered(invoiceRemoteId).catch((error: unknown) => logError(error, 'sync'));
}

/**
 * The record as the backend has it by now. Another device may have corrected it, or a client paid it online, since it was
 * last seen here. Rejects when it was deleted elsewhere.
 */
export async function getLatestPayment(known: RPayment): Promise<RPayment> {
  if (known.invoiceRemoteId) await loadPayments(known.invoiceRemoteId);
  const stored = realm().get(RPayment, known.remoteId) ?? known;
  if (stored.deleted) throw new Error('This payment was deleted elsewhere');
  return stored;
}

/** What a share of the total is taken from: lines may have changed since the form was opened. */
export const latestDocument = (opened: RInvoice) =>
  invoiceToUniversalInvoice(getInvoiceByRemoteId(opened.remoteId) ?? opened);

/**
 * Payment records are changed by the backend. `run` asks it for one change at a time and brings the result here;
 * when the backend couldn't do it, the user is told. It resolves once the screen may close, to `false` if the change
 * says that it is to stay.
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
      if ((await change()) === false) return false;
      await bringPaymentsHere(invoiceRemoteId);
    } catch (error) {
      setBusy(false);
      await tellOfFailedAction(error, intl);
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
    return true;
  };
  return { isBusy, run };
}
