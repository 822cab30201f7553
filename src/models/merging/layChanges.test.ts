import { expect, it } from 'vitest';
import type { RInvoice } from '../database';
import { layDocumentChanges } from '../documents/layDocumentChanges';
import { layChanges } from './merge';

const line = (remoteId: string, rate: number, code = remoteId) => ({ remoteId, rate, code });

const base = {
  remoteId: 'document',
  docType: 0,
  title: 'Wall',
  poNumber: null,
  items: [line('a', 100), line('b', 50)],
  photos: [],
  payments: [{ amount: 10, notes: 'cash' }],
  client: { remoteId: 'c', clientRemoteId: 'anna', name: 'Anna', email: 'anna@example.com' },
  subtotal: 150,
  taxAmount: 0,
  total: 150,
  balanceDue: 140,
} as unknown as RInvoice;

it.each<[string, Partial<RInvoice>, Partial<RInvoice>, Partial<RInvoice>]>([
  [
    'different fields',
    { title: 'Garden wall' },
    { poNumber: '7' },
    { title: 'Garden wall', poNumber: '7' },
  ],
  [
    'the same field, where this one counts',
    { title: 'here' },
    { title: 'there' },
    { title: 'here' },
  ],
  [
    'lines on both sides',
    { items: [line('a', 100, 'stone'), line('new', 1), line('b', 50)] },
    { items: [line('a', 120), line('c', 500), line('b', 50)] },
    {
      items: [{ ...line('a', 120), code: 'stone' }, line('c', 500), line('new', 1), line('b', 50)],
    },
  ],
  [
    'a line removed here and one written into that was removed there',
    { items: [line('b', 60)] },
    { items: [line('a', 100)] },
    { items: [line('b', 60)] },
  ],
  [
    'payments on both sides, equal ones too',
    { payments: [...base.payments, { amount: 10, notes: 'cash' }] },
    { payments: [...base.payments, { amount: 40, transactionId: 't' }] },
    {
      payments: [
        ...base.payments,
        { amount: 40, transactionId: 't' },
        { amount: 10, notes: 'cash' },
      ],
      balanceDue: 90,
    },
  ],
  [
    'another client there, whose address was corrected here',
    { client: { ...base.client!, email: 'anna@example.org' } },
    { client: { remoteId: 'c', clientRemoteId: 'bert', name: 'Bert', fax: '1' } },
    { client: { ...base.client!, email: 'anna@example.org' } },
  ],
])('brings together %s', (_, here, there, expected) => {
  const merged = layDocumentChanges(base, { ...base, ...here }, { ...base, ...there });
  expect(merged).toMatchObject(expected);
  expect(merged.client).toEqual(expected.client ?? base.client);
});

it('adds up lines that never stood together before', () => {
  const mine = { ...base, items: [...base.items, line('new', 1)], total: 151, balanceDue: 141 };
  const stored = { ...base, items: [...base.items, line('c', 500)], total: 650, balanceDue: 640 };
  expect(layDocumentChanges(base, mine, stored)).toMatchObject({ total: 651, balanceDue: 641 });
});

it('tells an emptied field from one that a form doesn’t hold', () => {
  const stored = { name: 'Anna', phone: '1', fax: '2' };
  expect(layChanges(stored, { phone: null } as never, { ...stored, fax: '3' })).toEqual({
    name: 'Anna',
    phone: null,
    fax: '3',
  });
});

it('puts a balance right that both copies have without the last payment', () => {
  const paid = [...base.payments, { amount: 40, transactionId: 't' }] as RInvoice['payments'];
  const stored = { ...base, payments: paid };
  expect(layDocumentChanges(base, { ...stored, title: 'Shed' }, stored)).toMatchObject({
    title: 'Shed',
    total: 150,
    balanceDue: 100,
  });
});

it.each([
  ['the deposit', 45, null],
  ['a part of the deposit', 10, 30],
])('brings together a higher total and the payment of %s', (_, amount, depositRate) => {
  const setting = { remoteId: 's', depositType: 1, depositRate: 30 };
  const asked = { ...base, payments: [], balanceDue: 150, setting } as unknown as RInvoice;
  const paid = { ...asked, payments: [{ amount, transactionId: 't' }], balanceDue: 150 - amount };
  const risen = { ...asked, items: [line('a', 1000)], total: 1000, balanceDue: 1000 };
  for (const [mine, stored] of [
    [risen, paid],
    [paid, risen],
  ] as [RInvoice, RInvoice][]) {
    expect(layDocumentChanges(asked, mine, stored)).toMatchObject({
      balanceDue: 1000 - amount,
      setting: { depositRate },
    });
  }
});
