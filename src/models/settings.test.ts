import { beforeEach, expect, it, vi } from 'vitest';
import { requestSyncSeam } from '../seams/sync';
import { RInvoice, RSetting, realm } from './database';
import { openTestDatabase } from './database/testing';
import {
  getAllSettings,
  getPaymentInstructions,
  getSetting,
  incrementLastInvoiceNo,
  nextNumber,
  type SettingType,
  type SettingValue,
  setSetting,
  setSettings,
} from './settings';

const sync = vi.fn<() => void>();
beforeEach(() => {
  openTestDatabase();
  sync.mockClear();
  requestSyncSeam.bind(sync);
});

type Write = [value: SettingValue, type?: SettingType];

it.each<[string, Write[], Partial<RSetting>]>([
  ['a whole number', [[5]], { type: 'num', valNum: 5 }],
  ['a fraction', [[5.5]], { type: 'dec', valDec: 5.5 }],
  ['a whole rate', [[5, 'dec'], [6]], { type: 'dec', valDec: 6 }],
  ['a fraction over a whole number', [[5], [5.5]], { type: 'dec', valDec: 5.5 }],
  ['a text over a number', [[5], ['five']], { type: 'str', valStr: 'five' }],
  ['an answer', [['x'], [false]], { type: 'bool', valBool: false }],
])('keeps %s in the one fitting field', async (_what, writes, expected) => {
  for (const [value, type] of writes) await setSetting('key', value, type);
  const empty = { valStr: null, valBool: null, valDec: null, valNum: null };
  expect(realm().get(RSetting, 'key')).toMatchObject({ ...empty, ...expected });
  expect(getSetting('key')).toBe(writes.at(-1)![0]);
});

it('hides deleted settings until they are written again', async () => {
  await setSetting('key', 'old');
  realm().write(w => w.upsert(RSetting, { remoteId: 'key', deleted: true }));
  expect(getSetting('key')).toBeUndefined();
  expect(getAllSettings()).toEqual({});
  await setSetting('key', 'new');
  expect(getAllSettings()).toEqual({ key: 'new' });
});

it('writes nothing for an empty value but still asks for a sync', async () => {
  expect(await setSetting('key', null)).toBeNull();
  expect(sync).toHaveBeenCalledTimes(1);
  expect(realm().isEmpty()).toBe(true);
});

it('writes the other entries when one is refused, and then rejects', async () => {
  const wrong = { name: 'b', value: {} as SettingValue };
  await expect(
    setSettings([{ name: 'a', value: 1 }, wrong, { name: 'c', value: 3 }]),
  ).rejects.toThrow('A setting holds');
  expect(getAllSettings()).toEqual({ a: 1, c: 3 });
  expect(sync).not.toHaveBeenCalled();
});

it.each([
  ['INV0007', 'INV0008'],
  ['INV9999', 'INV10000'],
  ['INV-0007', 'INV-0008'],
  ['09', '10'],
  ['A1B2', 'AB13'],
  ['20261224000000000007', '20261224000000000008'],
  ['Draft', 'Draft1'],
])('counts from %s to %s', (last, next) => expect(nextNumber(last)).toBe(next));

it('numbers invoices and estimates apart, and only moves on when told', async () => {
  expect([incrementLastInvoiceNo(), incrementLastInvoiceNo(1)]).toEqual(['INV0001', 'EST0001']);
  await setSetting('invoice.last-no', 'INV0041');
  expect([incrementLastInvoiceNo(0), incrementLastInvoiceNo(0)]).toEqual(['INV0042', 'INV0042']);
  expect(incrementLastInvoiceNo(1)).toBe('EST0001');
});

it('gives no number that a document has already, from another device that was offline', () => {
  const now = new Date();
  const store = (remoteId: string, invoiceNo: string, deleted = false) =>
    realm().write(writer =>
      writer.upsert(RInvoice, {
        remoteId,
        invoiceNo,
        deleted,
        docType: 0,
        updated: now,
        createDate: now,
        items: [],
        photos: [],
        payments: [],
      }),
    );
  store('a', 'INV0001');
  store('b', 'INV0002');
  store('c', 'INV0003', true);
  expect([incrementLastInvoiceNo(0), incrementLastInvoiceNo(1)]).toEqual(['INV0003', 'EST0001']);
});

it('leaves out how fees are passed on until that is chosen', async () => {
  const none = { paypalEmail: '', cheque: '', bank: '', other: '', qrCodeEnabled: false };
  await setSetting('payment.alwaysAddSurcharge', true);
  expect(getPaymentInstructions()).toEqual(none);
  await setSetting('payment.feesType', 1);
  expect(getPaymentInstructions()).toEqual({ ...none, feesType: 1, alwaysAddSurcharge: true });
});
