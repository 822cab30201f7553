import { beforeEach, expect, it, vi } from 'vitest';
import { PClient, PInvoice, PMsg } from '../records/registry';
import { newMsgSeam, signedEstimateSeam } from './syncedRecords';
import { defaultInvoice } from '../../models/documents/newDocument';
import { RClient, RInvoice, realm } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import {
  clientModel,
  expenseModel,
  invoiceModel,
  itemModel,
  msgModel,
  type SyncedModel,
} from './syncedModels';

beforeEach(() => void openTestDatabase());

const document = (docType: number, estimateSignedAt: Date | null) => {
  const local = { ...defaultInvoice(docType), updated: new Date(5) };
  return { ...local, setting: { ...local.setting!, estimateSignedAt } };
};

it('stores a pulled estimate although its notice fails, and never announces an invoice', async () => {
  const announce = vi.fn(async () => Promise.reject(new Error('No permission')));
  const undo = signedEstimateSeam.bind(announce);
  for (const [docType, calls] of [
    [0, 0],
    [1, 1],
  ] as const) {
    const local = document(docType, new Date(7));
    const object = (await invoiceModel.updateParseFromRealm(local))!;
    const localSentStatus = { name: 'opened' };
    const pulled = await invoiceModel.updateRealmFromParse({ ...local, localSentStatus }, object);
    expect(pulled).toMatchObject({ remoteId: local.remoteId, localSentStatus });
    expect(announce).toHaveBeenCalledTimes(calls);
  }
  undo();
});

it('takes no other object for a document', async () => {
  const local = document(0, null);
  const client = new PClient();
  expect(invoiceModel.updateParseFromRealm(local, client)).toBeUndefined();
  expect(await invoiceModel.updateRealmFromParse(local, client)).toBeUndefined();
  expect(await invoiceModel.updateRealmFromParse(local, null)).toBeUndefined();
  expect(await invoiceModel.updateParseFromRealm(local, new PInvoice())).toBeDefined();
});

it('can store a document whose records another client left without keys', async () => {
  const object = new PInvoice({
    remoteId: 'd',
    updated: 5,
    createDate: new Date(5),
    setting: { taxRate: 5 },
    company: { name: 'Miller' },
    client: { name: 'Ann' },
    items: [{ code: 'Work' }, { code: 'Way' }],
    photos: [{ name: 'lost' }],
  });
  const pulled = (await invoiceModel.updateRealmFromParse(null, object))!;
  const stored = realm().write(writer => writer.upsert(RInvoice, pulled));
  expect(stored).toMatchObject({ company: { name: 'Miller' }, setting: { taxRate: 5 } });
  expect(stored.items.map(({ code }) => code)).toEqual(['Work', 'Way']);
});

it('hands over each pulled message before it is stored', async () => {
  const seen: string[] = [];
  const undo = newMsgSeam.bind(async message => void seen.push(message.remoteId));
  const object = new PMsg({ remoteId: 'm', updated: 5, sendTime: 5 });
  expect(await msgModel.updateRealmFromParse(null, object)).toMatchObject({ remoteId: 'm' });
  expect(seen).toEqual(['m']);
  undo();
});

it('empties on the server what was emptied here', async () => {
  const object = new PClient({ phone: '1', email: 'a@b.c' });
  object.id = 'onServer';
  const local = { remoteId: 'c', updated: new Date(5), deleted: false, phone: null, email: 'new' };
  const pushed = (await clientModel.updateParseFromRealm(local, object))!;
  expect([pushed.get('phone'), pushed.get('email')]).toEqual([undefined, 'new']);
});

it('sends and takes over a field that records have only just got, without it being named again', async () => {
  for (const { type, updateParseFromRealm, updateRealmFromParse } of [
    clientModel,
    itemModel,
    expenseModel,
  ] as SyncedModel<object>[]) {
    const fields = type.fields as Record<string, unknown>;
    fields.taxNumber = RClient.fields.email;
    try {
      const local = { remoteId: 'r', updated: new Date(5), deleted: false, taxNumber: 'DE1' };
      const pushed = (await updateParseFromRealm(local))!;
      expect(pushed.get('taxNumber')).toBe('DE1');
      expect(await updateRealmFromParse(null, pushed)).toMatchObject({ taxNumber: 'DE1' });
    } finally {
      delete fields.taxNumber;
    }
  }
});
