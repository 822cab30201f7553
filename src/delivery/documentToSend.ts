import { IntlError } from '../backend/errors';
import { errorMessages } from '../i18n/messages/errorMessages';
import type { RInvoice } from '../models/database';
import { getInvoiceByRemoteId } from '../models/documents/record';

/** The document as it is stored now, if it can be sent. */
export function documentToSend(remoteId: string): RInvoice {
  const document = getInvoiceByRemoteId(remoteId);
  if (!document) throw new IntlError(errorMessages.noInvoiceFoundWithId, { id: remoteId });
  if (!document.remoteId) throw new IntlError(errorMessages.invoiceReturnedWithNoRemoteId);
  if (!document.updated) throw new IntlError(errorMessages.invoiceReturnedWithNoUpdatedField);
  return document;
}
