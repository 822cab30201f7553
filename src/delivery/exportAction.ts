import { asError } from '../backend/errors';
import { handleSyncError, syncDespiteLostAnswer } from '../backend/sync/engine';
import { syncStore } from '../backend/sync/syncStore';
import { COVERED_CALL, whileThingsArrive } from '../backend/withTimeout';
import { logError } from '../diagnostics/logError';
import { trackEvent } from '../diagnostics/trackEvent';
import type { RClient, RInvoice } from '../models/database';
import { uuid } from '../platform/uuid';
import { networkingStore } from '../stores/networkingStore';
import { ensureReadyToSend } from './documentToSend';

interface ExportAction {
  /** Labels the operation in its events. */
  name: string;
  /** Is brought to the server first, with its newest edits. */
  invoice?: RInvoice;
  /** Whatever is new is brought there first: the export sums up all of the client's documents. */
  client?: RClient;
  exportActionFunction: () => Promise<unknown>;
}

/** Brings all that is new here to the server, for as long as the line lets anything through: the screen is covered. */
export const syncForExport = (sync = syncDespiteLostAnswer(syncStore)): Promise<void> =>
  whileThingsArrive(sync, COVERED_CALL);

export function reportExportFailure(error: unknown): void {
  void logError(error, 'share');
  handleSyncError(error, true);
}

/** Runs one export with the screen covered. Tells the user of a failure, and then ends well. */
export async function exportAction({
  name,
  invoice,
  client,
  exportActionFunction,
}: ExportAction): Promise<void> {
  const subject = invoice ?? client;
  if (!subject) throw new Error('One of invoice or client is required');
  const operation = { id: uuid(), name, remoteId: subject.remoteId };
  const report = (meta: object) =>
    void trackEvent({ name: 'timed-operation', meta: { ...operation, ...meta } });

  report({ start: Date.now() });
  networkingStore.setNetworkBlocking(true);
  try {
    await syncForExport(invoice && ensureReadyToSend(invoice));
    await exportActionFunction();
    report({ end: Date.now() });
  } catch (error) {
    report({ end: Date.now(), error: asError(error).message });
    reportExportFailure(error);
  } finally {
    networkingStore.setNetworkBlocking(false);
  }
}
