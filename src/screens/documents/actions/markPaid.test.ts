import { beforeEach, expect, it, vi } from 'vitest';
import * as events from '../../../diagnostics/trackEvent';
import type { RInvoice } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { getInvoicePaidStatus } from '../../../models/documents/paidStatus';
import { updateTotals } from '../../../models/documents/totals';
import { markInvoicePaid, markInvoiceUnpaid } from './markPaid';

const track = vi.spyOn(events, 'trackEvent').mockResolvedValue(undefined);
const day = new Date('2026-01-31T12:00:00Z');

beforeEach(() => {
  openTestDatabase();
  track.mockClear();
});

const document = (more: Partial<RInvoice> = {}): RInvoice => ({
  remoteId: 'source',
  updated: day,
  deleted: false,
  createDate: day,
  docType: 0,
  invoiceDate: '2026-01-31',
  items: [{ remoteId: 'line', code: 'Work', rate: 100, taxable: true }],
  photos: [],
  payments: [],
  ...more,
});

it('pays all that is open, whatever the deposit, and takes it back', async () => {
  const setting = { remoteId: 's', depositType: 1, depositRate: 20 };
  const invoice = updateTotals(document({ setting, payments: [{ amount: 0 }, { amount: 30 }] }));
  const paid = await markInvoicePaid(invoice, 'cash');
  expect(paid.payments).toMatchObject([{ amount: 30 }, { amount: 70, paymentMethod: 'cash' }]);
  expect(paid.balanceDue).toBe(0);
  expect(paid.updated > day).toBe(true);

  const unpaid = await markInvoiceUnpaid(paid);
  expect(unpaid).toMatchObject({ payments: [], balanceDue: 100 });
  expect(getInvoicePaidStatus(unpaid)).toBe('unpaid');
});

it('takes back what was recorded by hand, and the last that came in online when there is nothing else', async () => {
  const online = { amount: 40, transactionId: 'stripe' };
  const paid = updateTotals(document({ payments: [{ amount: 10 }, online, { amount: 50 }] }));
  const unpaid = await markInvoiceUnpaid(paid);
  expect(unpaid).toMatchObject({ payments: [online], balanceDue: 60 });
  expect((await markInvoiceUnpaid(unpaid)).payments).toEqual([]);

  const earlier = { ...online, date: new Date('2026-01-30') };
  const later = { amount: 60, transactionId: 'paypal', date: day };
  const both = updateTotals(document({ payments: [later, earlier] }));
  expect((await markInvoiceUnpaid(both)).payments).toEqual([earlier]);
});

it.each([100, 120])('leaves an invoice of 100 with %i paid as it is', async amount => {
  const invoice = document({ payments: [{ amount }] });
  expect(await markInvoicePaid(invoice, 'cash')).toEqual(invoice);
});
