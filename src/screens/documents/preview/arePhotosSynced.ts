import { getLastPushTimestampForTable } from '../../../backend/sync/engine';
import { type RInvoice, RPhoto } from '../../../models/database';
import { getMaxPhotoUpdatedForInvoice } from '../../../models/documents/queries';

/** Whether the server has every picture that the document shows. */
export async function arePhotosSynced(document: RInvoice): Promise<boolean> {
  const newest = getMaxPhotoUpdatedForInvoice(document);
  return !newest || newest.getTime() <= (await getLastPushTimestampForTable({ type: RPhoto }));
}
