import { syncStore } from '../backend/sync/syncStore';
import type { RMsg } from '../models/database';
import { getInvoiceByRemoteId, updateLocalSentStatus } from '../models/documents/record';

/** Shows on a document what became of a message about it. News from before the last sync is old. */
export async function handleNewMsg({ invoiceRemoteId, status }: RMsg): Promise<void> {
  const lastSync = await syncStore.getLastSync();
  if (!status || !lastSync || status.eventTime.getTime() < lastSync) return;
  const document = getInvoiceByRemoteId(invoiceRemoteId);
  if (document) updateLocalSentStatus(document, status);
}
