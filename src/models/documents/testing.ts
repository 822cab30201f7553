import type { RInvoice } from '../database';

/** Stores an invoice without anything on it but what is given. */
export async function saveDocument(fields: Partial<RInvoice> = {}): Promise<RInvoice> {
  const { saveInvoice } = await import('./record');
  return saveInvoice({
    remoteId: crypto.randomUUID(),
    invoiceNo: 'INV0042',
    docType: 0,
    createDate: new Date(),
    updated: new Date(),
    deleted: false,
    items: [],
    photos: [],
    payments: [],
    ...fields,
  });
}
