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
  exportActionFunction: Fetching;
}

/** Fetches something for the user, and then shows it, if they still want it. */
export type Fetching = (isWanted: () => boolean) => Promise<unknown>;

/** Brings all that is new here to the server, for as long as the line lets anything through: the screen is covered. */
export const syncForExport = (sync = syncDespiteLostAnswer(syncStore)): Promise<void> =>
  whileThingsArrive(sync, COVERED_CALL);

export function reportExportFailure(error: unknown): void {
  void logError(error, 'share');
  handleSyncError(error, true);
}

/** Covers the screen until the user has it, or calls it off. Tells them of a failure, and then ends well. */
export const fetchCovered = (fetching: Fetching): Promise<unknown> =>
  networkingStore.blockWhileWanted(calledOff => {
    let isWanted = true;
    void calledOff.then(() => {
      isWanted = false;
    });
    const done = fetching(() => isWanted).catch(error => {
      if (isWanted) reportExportFailure(error);
      else void logError(error, 'share');
    });
    return Promise.race([done, calledOff]);
  });

/** Runs one export of a document, or of what concerns a client. */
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
  await fetchCovered(async isWanted => {
    try {
      await syncForExport(invoice && ensureReadyToSend(invoice));
      if (isWanted()) await exportActionFunction(isWanted);
      report({ end: Date.now() });
    } catch (error) {
      report({ end: Date.now(), error: asError(error).message });
      throw error;
    }
  });
}
