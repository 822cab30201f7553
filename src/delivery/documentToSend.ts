import { IntlError } from '../backend/errors';
import { getPhotoPath } from '../backend/photoFiles';
import { ensureInvoiceInSync, syncDespiteLostAnswer } from '../backend/sync/engine';
import { syncStore } from '../backend/sync/syncStore';
import { errorMessages } from '../i18n/messages/errorMessages';
import { invoiceMessages } from '../i18n/messages/invoiceMessages';
import { type RInvoice, RPhoto, realm, TableName } from '../models/database';
import { getPhotoIdsOfInvoice } from '../models/documents/queries';
import { getInvoiceByRemoteId } from '../models/documents/record';
import { files } from '../platform/files';

/** The document as it is stored now, if it can be sent. */
export function documentToSend(remoteId: string): RInvoice {
  const document = getInvoiceByRemoteId(remoteId);
  if (!document) throw new IntlError(errorMessages.noInvoiceFoundWithId, { id: remoteId });
  if (!document.remoteId) throw new IntlError(errorMessages.invoiceReturnedWithNoRemoteId);
  if (!document.updated) throw new IntlError(errorMessages.invoiceReturnedWithNoUpdatedField);
  return document;
}

/** Whether the server still lacks a picture that a sync could bring there. One whose file is lost never will. */
async function isPictureMissing(document: RInvoice): Promise<boolean> {
  const unpushed = new Set(realm().unpushed(TableName.PHOTO));
  for (const id of getPhotoIdsOfInvoice(document).filter(one => unpushed.has(one))) {
    const photo = realm().get(RPhoto, id);
    if (!photo?.fileName || photo.deleted) continue;
    if (await files.size(getPhotoPath(photo.fileName)).catch(() => 0)) return true;
  }
  return false;
}

/** Done once the server holds the document as it is here, with its pictures: clients keep what they were sent. */
export async function ensureReadyToSend(document: RInvoice): Promise<void> {
  await ensureInvoiceInSync(syncStore, document);
  if (!(await isPictureMissing(document))) return;
  // A sync goes on without a picture that was refused, often only for a moment.
  await syncDespiteLostAnswer(syncStore);
  if (await isPictureMissing(document)) throw new IntlError(invoiceMessages.uploadingPhotoError);
}
