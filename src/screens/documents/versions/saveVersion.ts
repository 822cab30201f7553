import { saveManualVersion } from '../../../backend/versionHistory';
import { syncStore } from '../../../backend/sync/syncStore';
import { staticIntl } from '../../../i18n/staticIntl';
import { ensureInvoiceInSync } from '../../../seams/sync';
import { versionHistoryStore } from '../../../stores/versionHistoryStore';
import { tellOfFailure } from './tellOfFailure';
import { toDate } from './versionTexts';

interface DocumentToKeep {
  invoiceRemoteId: string;
  accountId: string;
  /** Stores what was typed so far. */
  saveDoc: () => unknown;
}

/** Keeps the open document as it is just now as a version of its own. */
export async function handleManualSave({
  invoiceRemoteId,
  accountId,
  saveDoc,
}: DocumentToKeep): Promise<void> {
  const store = versionHistoryStore;
  if (store.isSaving && store.isAbout(invoiceRemoteId)) return;
  store.takeUp(invoiceRemoteId);
  store.updateIsSaving(true);
  try {
    // The service keeps what the server has, so that has to be what the user sees.
    await saveDoc();
    await ensureInvoiceInSync(invoiceRemoteId);
    const { msgDocVersion } = await saveManualVersion({ invoiceRemoteId, accountId });
    if (store.isAbout(invoiceRemoteId)) {
      store.updateDocVersion({
        id: msgDocVersion?.versionId ?? '',
        createdAt: toDate(msgDocVersion?.createdAt),
        restoredCreatedAt: toDate(msgDocVersion?.restoredCreatedAt),
      });
      store.updateIsSaving(false);
    }
    // Brings the version into the document's history.
    await syncStore.sync();
  } catch (error) {
    if (store.isAbout(invoiceRemoteId)) store.updateIsSaving(false);
    tellOfFailure('version-manual-save', error, staticIntl);
  }
}
