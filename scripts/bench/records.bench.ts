import { beforeAll, it } from 'vitest';
import { RClient, RInvoice, RItem, realm } from '../../src/models/database';
import { openTestDatabase } from '../../src/models/database/testing';
import { getOutstandingInvoices, InvoiceSortOrders } from '../../src/models/documents/queries';
import { calculate } from '../../src/models/documents/totals';
import { generateData } from '../lib/generateData';
import { measure } from './measure';

const data = generateData();

beforeAll(async () => {
  openTestDatabase();
  const store = () =>
    realm().write(writer => {
      for (const client of data.clients) writer.upsert(RClient, client);
      for (const item of data.items) writer.upsert(RItem, item);
      for (const document of data.documents) writer.upsert(RInvoice, document);
    });
  await measure('store 20,000 documents and 5,000 clients', 10_000, store, 1);
});

it('records', async () => {
  let edits = 0;
  const saveOne = () => {
    edits += 1;
    const document = data.documents[edits * 100] as RInvoice;
    realm().write(writer => writer.upsert(RInvoice, { ...document, title: `Edit ${edits}` }));
  };
  await measure('save one document', 5, saveOne);
  // After an edit, since an unchanged list is remembered.
  await measure('outstanding list: count, sum and first rows', 50, () => {
    saveOne();
    const list = getOutstandingInvoices().sorted(...InvoiceSortOrders.OUTSTANDING);
    return [
      list.length,
      list.sum('balanceDue'),
      Array.from({ length: 30 }, (_, row) => list.at(row)),
    ];
  });

  const lines = Array.from({ length: 200 }, (_, index) => ({
    remoteId: String(index),
    quantity: 1.5,
    rate: 12.34 + index,
    taxable: true,
    taxRate: 7.7,
  }));
  const long = { ...(data.documents[0] as RInvoice), items: lines };
  await measure('amounts of one document with 200 lines', 10, () => calculate(long));
});
