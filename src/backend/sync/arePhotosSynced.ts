import { type RInvoice, realm, TableName } from '../../models/database';
import { getMaxPhotoUpdatedForInvoice } from '../../models/documents/queries';

/** Whether the server can draw the document with all its pictures. */
export async function arePhotosSynced(document: RInvoice): Promise<boolean> {
  return !getMaxPhotoUpdatedForInvoice(document) || realm().unpushed(TableName.PHOTO).length === 0;
}
