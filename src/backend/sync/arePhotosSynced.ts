import { type RInvoice, realm, TableName } from '../../models/database';
import { getMaxPhotoUpdatedForInvoice } from '../../models/documents/queries';
import { getLastPushTimestampForTable } from './engine';
import { photoModel } from './photoTransfers';

/** Whether the server can draw the document with all its pictures. */
export async function arePhotosSynced(document: RInvoice): Promise<boolean> {
  const updated = getMaxPhotoUpdatedForInvoice(document);
  if (!updated) return true;
  const lastPush = await getLastPushTimestampForTable(photoModel);
  return updated.getTime() <= lastPush && realm().unpushed(TableName.PHOTO).length === 0;
}
