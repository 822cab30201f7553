import { convertDocument } from '../../../models/documents/convert';
import { isPartialPaymentsMobile } from '../../../models/documents/payments';
import { deleteInvoice, getInvoiceByRemoteId, saveInvoice } from '../../../models/documents/record';
import type { ActedDocument } from './documentActions';

/** A document that isn't open. A sync may change or remove it while a question is open, so each step reads it anew. */
export function storedDocument(remoteId: string): ActedDocument {
  const current = () => {
    const document = getInvoiceByRemoteId(remoteId);
    return document?.deleted ? undefined : document;
  };
  return {
    current,
    save: async () => current(),
    canBeMarked: () => true,
    async change(make) {
      const document = current();
      if (!document) return;
      const changed = await make(document);
      // The backend has changed the stored document by itself.
      if (!isPartialPaymentsMobile()) await saveInvoice(changed);
    },
    async delete() {
      const document = current();
      if (document) await deleteInvoice(document);
      return document !== undefined;
    },
    async convert(intl) {
      const document = current();
      return document && convertDocument(document, intl);
    },
  };
}
