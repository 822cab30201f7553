import { afterAll, beforeEach, expect, it } from 'vitest';
import { startTestBackend } from '../../../local-backend/testing.mjs';
import type {
  RClient,
  RExpense,
  RInvoice,
  RItem,
  RMsg,
  RPhoto,
  RSetting,
} from '../../models/database/records';
import type { StoredObject } from './classes';

const backend = await startTestBackend();
// Read once, while the modules load.
process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
const { Parse } = await import('../parse');
const { initializeParse, setSessionToken } = await import('../session');
const { sessionStateSeam } = await import('../../seams/session');
const records = {
  ...(await import('../paymentFunctions')),
  ...(await import('./clients')),
  ...(await import('./documents')),
  ...(await import('./expenses')),
  ...(await import('./fetch')),
  ...(await import('./items')),
  ...(await import('./messages')),
  ...(await import('./photos')),
  ...(await import('./settings')),
};

const session = { sessionToken: '', loginEmail: '' };
initializeParse();
sessionStateSeam.bind(() => session);

beforeEach(async () => {
  session.sessionToken = await backend.newGuest();
  await setSessionToken(session.sessionToken);
});
afterAll(() => backend.stop());

const common = {
  remoteId: '5f0c2a5e-8d0e-4f5c-9f4b-0d8f6a1f0001',
  updated: new Date('2026-03-01T10:11:12.345Z'),
  deleted: false,
};
const at = (text: string) => new Date(text);

const client: Partial<RClient> = {
  ...common,
  billingName: 'Ada & Söhne',
  email: 'ada@example.com',
  secondaryEmail: 'books@example.com',
  phone: '+49 30 1234',
  mobile: '0170 1',
  fax: '2',
  contact: 'Ada',
  billingAddress1: 'Hof 1',
  billingAddress2: '10115 Berlin',
  billingAddress3: 'DE',
};

const invoice: Partial<RInvoice> = {
  ...common,
  createDate: at('2026-02-28T23:59:59.999Z'),
  docType: 0,
  platform: 'ios',
  invoiceNo: 'INV0007',
  invoiceDate: '2026-02-28',
  dueDate: '2026-03-30',
  poNumber: 'PO-1',
  title: 'Invoice',
  signature: 'photo-1',
  signDate: '2026-02-28',
  taxAmount: 19.01,
  subtotal: 100.05,
  total: 119.06,
  balanceDue: 69.06,
  setting: {
    remoteId: 's-1',
    taxType: 2,
    taxRate: 19,
    taxLabel: 'MwSt.',
    taxInclusive: false,
    discountType: 0,
    discountAmount: 0,
    depositType: 1,
    depositRate: 20,
    comment: 'Thanks',
    estimateSignedAt: at('2026-02-27T08:00:00.001Z'),
  },
  client: { remoteId: 'c-1', clientRemoteId: 'client-1', name: 'Ada', shipAmount: 4.5 },
  company: { remoteId: 'co-1', company: 'Garden & Co', name: 'Gus' },
  sentStatus: { name: 'opened', updatedAt: at('2026-03-01T09:00:00Z') },
  items: [
    { remoteId: 'i-1', code: 'Mowing', quantity: 1.5, rate: 66.7, taxable: true, discountType: 0 },
    { remoteId: 'i-2', code: 'Bag', rate: 0, taxable: false },
  ],
  photos: [{ remoteId: 'p-1', photoRemoteId: 'photo-2', name: 'Before', description: 'Lawn' }],
  payments: [
    { amount: 50, paymentMethod: 'cash', date: at('2026-03-01T09:30:00Z'), notes: 'half' },
    { amount: 1, surcharge: 1, feesType: 1, date: at('2026-03-01T09:31:00Z'), transactionId: 't' },
  ],
};

type Mapper = [
  name: string,
  className: string,
  record: object,
  push: (record: never, existing?: StoredObject) => StoredObject | Promise<StoredObject>,
  pull: (object: StoredObject, base: never) => object | Promise<object>,
];

const mappers: Mapper[] = [
  [
    'a client',
    'Client',
    client,
    records.createParseClientFromClient,
    records.createClientFromParseClient,
  ],
  [
    'an invoice',
    'Invoice',
    invoice,
    records.createParseInvoiceFromInvoice,
    records.createInvoiceFromParseInvoice,
  ],
  [
    'an item',
    'Item',
    {
      ...common,
      rate: 12.345,
      unit: 'h',
      taxable: true,
      code: 'Work',
      description: 'Per hour',
    } satisfies Partial<RItem>,
    records.createParseItemFromItem,
    records.createItemFromParseItem,
  ],
  [
    'a message',
    'Msg',
    {
      ...common,
      body: 'Hello',
      to: 'ada@example.com',
      from: 'gus@example.com',
      invoiceRemoteId: 'inv',
      receiptId: 'r',
      sendTime: 1_772_000_000_123,
      status: { eventType: 'opened', eventTime: at('2026-03-01T09:00:00.5Z'), desc: 'Read' },
      docVersion: {
        versionId: 'v1',
        createdAt: at('2026-03-01T08:00:00Z'),
        restoredCreatedAt: at('2026-02-01T08:00:00Z'),
      },
    } satisfies Partial<RMsg>,
    records.createParseMsgFromMsg,
    records.createMsgFromParseMsg,
  ],
  [
    'a photo',
    'Photo',
    {
      ...common,
      url: 'https://example.com/a.jpg',
      md5: 'abc',
      type: 0,
      fileName: 'a.jpg',
    } satisfies Partial<RPhoto>,
    records.createParsePhotoFromPhoto,
    records.createPhotoFromParsePhoto,
  ],
  [
    'a setting',
    'Setting',
    {
      ...common,
      remoteId: 'tax1.rate',
      type: 'dec',
      valDec: 7.5,
    } satisfies Partial<RSetting>,
    records.createParseSettingFromSetting,
    records.createSettingFromParseSetting,
  ],
  [
    'an expense',
    'Expense',
    {
      ...common,
      totalAmount: 11.9,
      taxAmount: 1.9,
      purchaseDate: '2026-02-03',
      description: 'Nails',
      merchantName: 'Shop',
      photoRemoteId: 'ph',
      category: 'tools',
      ocr: {
        documentId: 5,
        status: 'done',
        reviewedAt: at('2026-02-04T00:00:00Z'),
        statusUpdatedAt: at('2026-02-04T00:00:01Z'),
      },
    } satisfies Partial<RExpense>,
    records.createParseExpenseFromExpense,
    records.createExpenseFromParseExpense,
  ],
];

it.each(mappers)('brings %s to the backend and back', async (_, className, record, push, pull) => {
  await (await push(record as never)).save();
  const { remoteId } = record as typeof common;
  const found = await records.getParseObjectWithServerData(remoteId, className);
  const { updatedAt } = found!.serverChangedInfo;
  expect(found!.serverChangedInfo).toEqual({ remoteId, updated: common.updated, updatedAt });

  // A photo's file is only known where the photo was taken.
  const base = className === 'Photo' ? record : {};
  expect(await pull(found!.parseObject, base as never)).toMatchObject({ ...record, updatedAt });
});

const refetched = async (className: string, remoteId = common.remoteId) =>
  (await records.getParseObjectWithServerData(remoteId, className))!.parseObject;

it('removes on the server what was emptied here', async () => {
  await records.createParseClientFromClient(client).save();
  const { phone: _, email: __, ...emptied } = client;
  await records.createParseClientFromClient(emptied, await refetched('Client')).save();
  const pulled = records.createClientFromParseClient(await refetched('Client'), client);
  expect(pulled).toMatchObject({ phone: null, email: null, billingName: 'Ada & Söhne' });

  await records.createParseInvoiceFromInvoice(invoice).save();
  const server = await refetched('Invoice');
  const { updatedAt } = server;
  const bare = { ...invoice, updatedAt, title: null, dueDate: undefined, payments: [] };
  await records.createParseInvoiceFromInvoice({ ...bare, setting: null }, server).save();
  const document = await refetched('Invoice');
  const emptyFields = ['title', 'dueDate', 'paidDate', 'setting'];
  expect(emptyFields.filter(field => document.has(field))).toEqual([]);
  expect(document.get('payments')).toEqual([]);
});

it('sends only what was changed, so that a payment of this very moment stays', async () => {
  const saved = await records.createParseInvoiceFromInvoice(invoice).save();
  const local = records.createInvoiceFromParseInvoice(saved, {});
  const [before, now] = [await refetched('Invoice'), await refetched('Invoice')];
  await now.set('payments', [{ amount: 21, transactionId: 'online' }]).save();

  await records.createParseInvoiceFromInvoice({ ...local, title: 'New' }, before).save();
  const merged = records.createInvoiceFromParseInvoice(await refetched('Invoice'), local);
  expect(merged).toMatchObject({ title: 'New', payments: [{ transactionId: 'online' }] });
});

it('lets nothing of a nested local record outlive the server’s', async () => {
  const { feesType: _, ...setting } = { ...invoice.setting!, feesType: 1 };
  await records.createParseInvoiceFromInvoice({ ...invoice, setting }).save();
  const server = await refetched('Invoice');
  const local = { ...invoice, setting: { ...setting, feesType: 1 } };
  expect(records.createInvoiceFromParseInvoice(server, local).setting?.feesType).toBeNull();
});

it('fetches every changed object in pages', async () => {
  const count = 1205;
  const clients = Array.from({ length: count }, (_, index) =>
    records.createParseClientFromClient({ ...client, remoteId: `c${index}` }),
  );
  await Parse.Object.saveAll(clients, { batchSize: 100 });
  const seen: number[] = [];
  const fetched = await records.getParseObjectsWithServerData({
    parseClassName: 'Client',
    onFetchedNewData: total => seen.push(total),
    fromDate: new Date(0),
  });
  expect(seen).toEqual([1000, count]);
  expect(new Set(fetched.map(data => data?.serverChangedInfo.remoteId)).size).toBe(count);
});

it('plans, records and marks payments of a document', async () => {
  await records.createParseInvoiceFromInvoice({ ...invoice, setting: null, payments: [] }).save();
  const remoteInvoiceId = common.remoteId;
  const due = at('2026-04-01T00:00:00Z');
  const payment = { paymentMode: 2, paymentValue: 40, dueDate: due, label: 'Rest' };
  await records.addUpcomingPayment({ ...payment, remoteInvoiceId });

  const [planned] = await records.getPaymentsFromParse(remoteInvoiceId);
  expect(planned).toMatchObject({ ...payment, invoiceRemoteId: remoteInvoiceId, deleted: false });
  expect(planned!.date).toBeUndefined();

  const plan = { paymentMode: 2, paymentValue: 40, objectId: planned!.objectId! };
  await records.markPaidUpcomingPayment({ ...plan, method: 'cash', dueDate: due, amount: 40 });
  const [paid] = await records.getPaymentsFromParse(remoteInvoiceId);
  expect(paid).toMatchObject({ amount: 40, method: 'cash', date: expect.any(Date), label: 'Rest' });

  await records.markPaidUnpaidInParse(remoteInvoiceId, true, 'check');
  expect((await refetched('Invoice')).get('balanceDue')).toBe(0);
  await records.deleteUpcomingOrDepositPayment({ payment: { objectId: planned!.objectId! } });
  const deleted = await records.getPaymentsFromParse(remoteInvoiceId);
  expect(deleted.map(({ amount, deleted }) => [amount, deleted])).toEqual([
    [40, true],
    [79.06, false],
  ]);
});
