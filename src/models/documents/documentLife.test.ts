/*
 * Checks how a document's money is worked out and how documents are copied, against a test
 * database opened anew before each test. The money tests pass plain objects to the calculations
 * and add payment records where these matter. The copy tests start from storedEstimate, which
 * seeds photos, settings and one estimate, then compare the result with that estimate by key and
 * by content. Event tracking is mocked for the whole run, and only its recorded calls are cleared
 * between tests.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { flagsmith } from '../../diagnostics/flags';
import * as events from '../../diagnostics/trackEvent';
import { dateToString } from '../../domain/dateTexts';
import { staticIntl } from '../../i18n/staticIntl';
import { type RInvoice, RInvoice as Invoices, RPayment, RPhoto, realm } from '../database';
import { openTestDatabase } from '../database/testing';
import { setSettings } from '../settings';
import { duplicateInvoice } from './duplicate';
import { makeInvoiceFromEstimate, parseComment } from './makeInvoice';
import { getInvoicePaidStatus } from './paidStatus';
import {
  getCompletedPayments,
  getInitialPaymentValues,
  getUpcomingPayments,
  parseRealmPayments,
} from './payments';
import { getInvoiceByRemoteId, saveInvoice } from './record';
import { calculate, invoiceToUniversalInvoice, updateTotals } from './totals';

/**
 * The resolved value outlives mockClear, which forgets calls but keeps the implementation, so one
 * spy serves every test.
 */
const track = vi.spyOn(events, 'trackEvent').mockResolvedValue(undefined);
const day = new Date('2026-01-31T12:00:00Z');

beforeEach(() => {
  openTestDatabase();
  track.mockClear();
});

/**
 * Gives the least a calculation needs: one taxable line of 100 and no setting, so total and
 * balance are 100 unless a test overrides something.
 */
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

describe('totals', () => {
  it('stores rounded figures on a copy and counts a deposit as open', () => {
    // The line of 10.005 rounds up to 10.01, 10 % tax comes to 1.00, and 12 paid on 11.01 leaves
    // -0.99. The 50 % deposit must not change that balance.
    const invoice = document({
      items: [{ remoteId: 'line', rate: 10.005, taxable: true }],
      setting: { remoteId: 's', taxType: 2, taxRate: 10, depositType: 1, depositRate: 50 },
      payments: [{ amount: 12 }],
    });
    // A deep clone, because comparing the invoice with itself later would not reveal a change made
    // in place.
    const before = structuredClone(invoice);
    const updated = updateTotals(invoice);
    expect(updated).toMatchObject({
      subtotal: 10.01,
      taxAmount: 1,
      total: 11.01,
      balanceDue: -0.99,
      updated: day,
    });
    // The copy is shallow: it shares the lines with its source, so whoever edits a line of the
    // result edits the source too.
    expect(updated.items).toBe(invoice.items);
    expect(invoice).toEqual(before);
  });

  it('asks the payment records only while they are the payments', () => {
    const invoice = document({ payments: [{ amount: 30, date: day }] });
    const record = { deleted: false, updated: day, objectId: 'o', invoiceRemoteId: 'source' };
    // Only 'paid' may count as money received: 'plan' has no date or amount yet, 'gone' is deleted
    // and 'other' belongs to another invoice.
    realm().write(writer => {
      writer.upsert(RPayment, { ...record, remoteId: 'paid', amount: 45, date: day });
      writer.upsert(RPayment, { ...record, remoteId: 'plan', paymentMode: 2, paymentValue: 20 });
      writer.upsert(RPayment, { ...record, remoteId: 'gone', amount: 5, date: day, deleted: true });
      writer.upsert(RPayment, { ...record, remoteId: 'other', amount: 5, invoiceRemoteId: 'x' });
    });
    // With the feature off, the document's own payment counts: 100 - 30 = 70. The records are
    // ignored.
    expect(calculate(invoice).balance.toNumber()).toBe(70);
    expect(parseRealmPayments(getUpcomingPayments('source')).map(p => p.remoteId)).toEqual([
      'plan',
    ]);
    expect(getCompletedPayments('source').keys()).toEqual(['paid']);

    // With the feature on, the record of 45 replaces the embedded 30, so 55 stays open. An invoice
    // without records, such as 'bare', falls back to its embedded payments and is at 70 again.
    const flag = vi.spyOn(flagsmith, 'hasFeature').mockReturnValue(true);
    expect(calculate(invoice).paid.toNumber()).toBe(45);
    expect(calculate(invoice).balance.toNumber()).toBe(55);
    expect(calculate({ ...invoice, remoteId: 'bare' }).balance.toNumber()).toBe(70);
    // The beforeEach here doesn't restore this spy, so the feature would stay on for the tests
    // below.
    flag.mockRestore();
  });
});

describe('paid status', () => {
  // The estimate has the same figures as the unpaid invoice, so the kind of document decides
  // before the money does. A missing balance reads as nothing left to pay, and an overpaid invoice
  // is still 'paid'.
  it.each([
    [{ docType: 1, total: 100, balanceDue: 100 }, 'isNotInvoice'],
    [{ docType: 0, total: 0, balanceDue: 0 }, 'noTotal'],
    [{ docType: 0, total: 100 }, 'paid'],
    [{ docType: 0, total: 100, balanceDue: -5 }, 'paid'],
    [{ docType: 0, total: 100, balanceDue: 40 }, 'partiallyPaid'],
    [{ docType: 0, total: 100, balanceDue: 100 }, 'unpaid'],
  ])('reads %o as %s', (figures, status) => expect(getInvoicePaidStatus(figures)).toBe(status));
});

/** Keys of the document and of every record in it. */
const keysOf = ({ remoteId, setting, client, company, items, photos }: RInvoice) =>
  [
    remoteId,
    ...[setting, client, company, ...items, ...photos].map(record => record?.remoteId),
  ].filter(Boolean);

/**
 * Stores the photos and settings before the estimate and returns what the database gives back, so
 * later comparisons are between two stored forms. No photo record exists for 'nowhere', which
 * gives the copying code a broken link to deal with.
 */
async function storedEstimate(): Promise<RInvoice> {
  const photo = { updated: day, deleted: false, type: 0, url: 'https://example.com/p' };
  realm().write(writer => {
    writer.upsert(RPhoto, { ...photo, remoteId: 'photo' });
    writer.upsert(RPhoto, { ...photo, remoteId: 'signature' });
  });
  // "$&" stands for the matched text in a replacement string, so a plain replace would yield "Pay
  // Valid 30 days soon". The last number INV0041 makes INV0042 the next one.
  await setSettings([
    { name: 'notes.estimate', value: 'Valid 30 days' },
    { name: 'notes.invoice', value: 'Pay $& soon' },
    { name: 'payment.terms', value: 14 },
    { name: 'company.name', value: 'New name' },
    { name: 'invoice.last-no', value: 'INV0041' },
  ]);
  await saveInvoice(
    document({
      docType: 1,
      title: 'My estimate',
      poNumber: 'PO',
      signature: 'signature',
      signDate: '2026-01-30',
      client: { remoteId: 'client', name: 'Ada', shipAmount: 5 },
      company: { remoteId: 'company', company: 'Old name' },
      photos: [
        { remoteId: 'link', photoRemoteId: 'photo' },
        { remoteId: 'broken', photoRemoteId: 'nowhere' },
      ],
      payments: [{ amount: 10, paymentMethod: 'cash', date: day }],
      setting: {
        remoteId: 'setting',
        termsDay: 30,
        taxType: 2,
        taxRate: 10,
        comment: 'Hello.\nValid 30 days',
        depositType: 1,
        depositRate: 20,
        estimateSignatureRequired: true,
        estimateSignedAt: day,
        estimateSignedText: 'Ada',
      },
    }),
  );
  return getInvoiceByRemoteId('source')!;
}

describe('copies', () => {
  it('turns an estimate into an invoice of its own', async () => {
    const estimate = await storedEstimate();
    const invoice = await makeInvoiceFromEstimate(estimate, staticIntl);

    // The total is 100 for the line, 10 tax and 5 shipping, and the payment of 10 leaves 105.
    // Terms come from the settings (14, not the estimate's 30), while the deposit and the company
    // block come from the estimate.
    expect(invoice).toMatchObject({
      docType: 0,
      invoiceNo: 'INV0042',
      title: null,
      poNumber: 'PO',
      signDate: '2026-01-30',
      company: { company: 'Old name' },
      payments: [{ amount: 10 }],
      total: 115,
      balanceDue: 105,
      setting: { termsDay: 14, depositRate: 20, estimateId: 'source', fullyPaid: false },
    });
    expect(invoice.setting?.comment).toBe('Hello.\nPay $& soon');
    // Accepts both a missing field and null, since either means unsigned.
    expect(invoice.setting?.estimateSignedAt ?? null).toBeNull();
    expect(track).toHaveBeenCalledWith({
      name: 'estimate-to-invoice',
      meta: expect.objectContaining({ 'client-signature': 'signed', estimateRemoteId: 'source' }),
    });

    // A shared key would let a change to one document's record reach the other's. keysOf leaves
    // out photoRemoteId, which is why the photos are checked separately below.
    const shared = keysOf(invoice).filter(key => keysOf(estimate).includes(key));
    expect(shared).toEqual([]);
    const [copied, broken] = invoice.photos;
    expect(realm().get(RPhoto, copied!.photoRemoteId)?.url).toBe('https://example.com/p');
    expect([copied!.photoRemoteId, invoice.signature]).not.toEqual(
      expect.arrayContaining(['photo']),
    );
    // A photo that can't be found keeps its old key instead of losing the link.
    expect(broken!.photoRemoteId).toBe('nowhere');

    // Saving the result must add a second document and leave the estimate exactly as it was read.
    await saveInvoice(invoice);
    expect(getInvoiceByRemoteId('source')).toEqual(estimate);
    expect(realm().all(Invoices).length).toBe(2);
  });

  it('duplicates without payments, signature, deposit and the old business details', async () => {
    // Turned into an invoice, because only invoices get a due date when duplicated.
    const source = { ...(await storedEstimate()), docType: 0 };
    const copy = await duplicateInvoice(source);
    const today = new Date();
    // The Date constructor carries days past the end of a month: 20 January plus 30 is day 50,
    // which becomes 19 February. The 30 is the source's own term, not the 14 in the settings.
    const due = new Date(today.getFullYear(), today.getMonth(), today.getDate() + 30);
    // Without the payment of 10 the whole 115 is open again. The note is the current default
    // alone, so the source's "Hello." is gone.
    expect(copy).toMatchObject({
      invoiceNo: 'INV0042',
      invoiceDate: dateToString(today),
      dueDate: dateToString(due),
      company: { company: 'New name' },
      payments: [],
      signature: null,
      signDate: null,
      balanceDue: 115,
      setting: { comment: 'Pay $& soon', estimateSignedAt: null, taxRate: 10 },
    });
    expect(copy.setting).not.toHaveProperty('depositRate');
    expect(keysOf(copy).filter(key => keysOf(source).includes(key))).toEqual([]);
    expect((await duplicateInvoice({ ...source, docType: 1 })).dueDate).toBeNull();
  });

  // Only the first match is swapped. An empty or absent search text appends the new note after a
  // blank line, an empty new note changes nothing, and a missing note leaves no blank lines in
  // front.
  it.each([
    ['Hi. OLD OLD', 'OLD', 'NEW', 'Hi. NEW OLD'],
    ['Hi.', 'OLD', 'NEW', 'Hi.\n\nNEW'],
    ['Hi.', '', 'NEW', 'Hi.\n\nNEW'],
    ['Hi.', 'OLD', '', 'Hi.'],
    [null, 'OLD', 'NEW', 'NEW'],
    [undefined, undefined, undefined, ''],
  ])('makes of the note %j, with %j for %j: %j', (comment, find, put, expected) => {
    expect(parseComment({ setting: { comment } }, find, put)).toBe(expected);
  });
});

// The stored 'cheque' comes back as the form's 'check', and an amount of 0 gives an empty field
// instead of "0".
it('fills the payment form again with what was recorded', () => {
  const values = getInitialPaymentValues({ amount: 1234.5, paymentMethod: 'cheque' }, staticIntl);
  expect(values).toMatchObject({ amountString: '1234.5', paymentMethod: 'check', notes: '' });
  expect(getInitialPaymentValues({ amount: 0 }, staticIntl).amountString).toBe('');
});

// The page's notes are taken from the comment in the document's setting, as the value 'x' shows.
it('gives the page the figures that the editor shows', () => {
  const universal = invoiceToUniversalInvoice(
    document({ setting: { remoteId: 's', comment: 'x' } }),
  );
  expect(universal).toMatchObject({ notes: 'x', invoiceDate: '2026-01-31', docType: 0 });
});
