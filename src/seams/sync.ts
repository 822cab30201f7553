import { lateBound } from './lateBound';

/** Asks for a sync after a local write, without waiting. Answered by the sync store. */
export const requestSyncSeam = lateBound<() => void>(() => undefined);
export const requestSync = requestSyncSeam.call;

/** Resolves once the server holds this document as it is stored here; rejects if it can't. */
export const ensureInvoiceInSyncSeam = lateBound<(remoteId: string) => Promise<void>>(() =>
  Promise.reject(new Error('Sync is not running')),
);
export const ensureInvoiceInSync = ensureInvoiceInSyncSeam.call;
