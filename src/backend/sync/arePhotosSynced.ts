import { type RInvoice, RPhoto, realm, TableName } from '../../models/database';
import { getPhotoIdsOfInvoice } from '../../models/documents/queries';
import { getLastPushTimestampForTable } from './engine';

/**
 * Whether the server can draw the document with all its pictures, as far as a sync can help: one whose file is lost
 * has been through a run already.
 */
export async function arePhotosSynced(document: RInvoice): Promise<boolean> {
  const unpushed = new Set(realm().unpushed(TableName.PHOTO));
  const waiting = getPhotoIdsOfInvoice(document).filter(id => unpushed.has(id));
  if (waiting.length === 0) return true;
  const lastPush = await getLastPushTimestampForTable({ type: RPhoto });
  return waiting.every(id => realm().get(RPhoto, id)!.updated.getTime() <= lastPush);
}
