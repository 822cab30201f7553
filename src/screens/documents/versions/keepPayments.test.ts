import { beforeEach, expect, it } from 'vitest';
import { openTestDatabase } from '../../../models/database/testing';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { saveDocument } from '../../../models/documents/testing';
import { keepPayments } from './keepPayments';

beforeEach(() => void openTestDatabase());

const payment = (amount: number, transactionId?: string) => ({
  amount,
  date: new Date('2026-03-01T10:00:00Z'),
  paymentMethod: transactionId ? 'stripe' : 'cash',
  notes: '',
  ...(transactionId && { transactionId }),
});
const [mistaken, cash, online, late] = [
  payment(1),
  payment(10),
  payment(20, 'online'),
  payment(30, 'late'),
];

it.each([
  ['brought its own payments back', [mistaken, cash]],
  ['brought its own payments back, and a client paid just then', [mistaken, cash, late]],
  ['left the payments alone', [cash, online]],
  ['left the payments alone, and a client paid just then', [cash, online, late]],
])('leaves a document what was paid when a version %s', async (_, restored) => {
  const document = await saveDocument({
    items: [{ remoteId: 'line', rate: 100, quantity: 1, taxable: false }],
    total: 100,
    balanceDue: 89,
    payments: restored,
  });
  const { remoteId } = document;
  // As the service tells them, with dates as text.
  const versionPayments = JSON.parse(JSON.stringify([mistaken, cash]));
  await keepPayments(remoteId, {
    versionPayments,
    before: { ...document, payments: [cash, online] },
  });
  const { payments, balanceDue } = getInvoiceByRemoteId(remoteId)!;
  const isLate = restored.includes(late);
  expect(payments.map(({ amount }) => amount).sort()).toEqual(isLate ? [10, 20, 30] : [10, 20]);
  expect(balanceDue).toBe(isLate ? 40 : 70);
});

it('asks for all that is open when the deposit was paid and a version with a higher total comes back', async () => {
  const line = { remoteId: 'line', rate: 100, quantity: 1, taxable: false };
  const before = await saveDocument({
    items: [line],
    payments: [online],
    setting: { remoteId: 'setting', depositType: 1, depositRate: 20 },
  });
  await saveDocument({ ...before, items: [{ ...line, rate: 500 }] });
  await keepPayments(before.remoteId, { versionPayments: [], before });
  expect(getInvoiceByRemoteId(before.remoteId)).toMatchObject({
    balanceDue: 480,
    setting: { depositRate: null },
  });
});
