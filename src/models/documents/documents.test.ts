/*
 * Checks the stored life of documents: saving, deleting, the values a new one starts with, the
 * list queries with their sums, and due dates. Each test opens a fresh test database and binds a
 * mock in place of the sync request, so a test can tell whether a save asked for one. The save
 * helper fills a default document and overrides single fields, which keeps each case down to what
 * it is about. Clock and feature spies are undone after each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { flagsmith } from '../../diagnostics/flags';
import { staticIntl } from '../../i18n/staticIntl';
import { requestSyncSeam } from '../../seams/sync';
import { RInvoice, RPhoto, realm } from '../database';
import { openTestDatabase } from '../database/testing';
import { setSetting } from '../settings';
import { defaultInvoice } from './newDocument';
import {
  doesClientHaveInvoices,
  getAllDocs,
  getAllEstimates,
  getClosedEstimates,
  getFirstDocumentByType,
  getInvoicesWithItem,
  getMaxPhotoUpdatedForInvoice,
  getOpenEstimates,
  getOutstandingInvoices,
  getPaidInvoices,
  getSortedInvoicesWithDueDate,
  getSortedInvoicesWithoutDueDate,
  getTotalDefault,
  getTotalOutstanding,
  getTotalPaid,
  InvoiceSortOrders,
} from './queries';
import {
  deleteInvoice,
  getInvoiceByRemoteId,
  getNumberForSms,
  invoiceHasItemAndClient,
  saveInvoice,
  updateLocalSentStatus,
} from './record';
import { getDueDate, getRemainingDays } from './terms';

const sync = vi.fn<() => void>();
beforeEach(() => {
  openTestDatabase();
  sync.mockClear();
  requestSyncSeam.bind(sync);
});
// Some tests fake the clock or turn every feature on, and the next one would inherit that.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * One second after the epoch, so any timestamp taken from the real clock is later. The deletion
 * test relies on this.
 */
const updated = new Date(1000);
/**
 * A call without a remoteId stores a document of its own, while repeating a remoteId overwrites
 * the earlier one.
 */
const save = (more: Partial<RInvoice> = {}) =>
  saveInvoice({ ...defaultInvoice(), updated, ...more });
const ids = (documents: Iterable<RInvoice>) => [...documents].map(({ remoteId }) => remoteId);

describe('a document', () => {
  it('is stored as given, once, and asks for a sync after it is safe', async () => {
    const { remoteId } = await save({ remoteId: 'a', title: 'First' });
    await save({ remoteId: 'a', title: 'Second', client: null });
    expect(getAllDocs().length).toBe(1);
    expect(getInvoiceByRemoteId(remoteId)).toMatchObject({ title: 'Second', updated });

    // The two saves above have already used the mock, so it is cleared to watch the failing one
    // alone.
    sync.mockClear();
    // Without items the save throws before it gets as far as asking for a sync, so a failed write
    // triggers none.
    const { items: _, ...incomplete } = getInvoiceByRemoteId('a')!;
    await expect(saveInvoice(incomplete as RInvoice)).rejects.toThrow(/iterable/);
    expect(sync).not.toHaveBeenCalled();
  });

  it('is deleted by a mark that has to travel', async () => {
    await deleteInvoice(await save({ remoteId: 'a' }));
    expect(getAllDocs().length).toBe(0);
    // The lists skip a deleted document, but reading it by key still finds it. The newer timestamp
    // belongs to the mark, so the deletion counts as a change.
    const stored = getInvoiceByRemoteId('a')!;
    expect(stored.deleted).toBe(true);
    expect(stored.updated.getTime()).toBeGreaterThan(updated.getTime());
  });

  it('notes its message status for this device only', async () => {
    const document = await save({ remoteId: 'a' });
    // Confirming leaves nothing to push, so the last expectation shows that the status updates
    // queued nothing. The document's own timestamp stays the same as well.
    realm().write(w => w.confirm(RInvoice, document));
    updateLocalSentStatus(document, undefined);
    expect(getInvoiceByRemoteId('a')!.localSentStatus).toBeNull();
    updateLocalSentStatus(document, { eventType: 'opened', eventTime: updated });
    expect(getInvoiceByRemoteId('a')).toMatchObject({
      updated,
      localSentStatus: { name: 'opened', updatedAt: updated },
    });
    expect(realm().hasUnpushed()).toBe(false);
  });

  it('gives copies that can be edited down to their lines', async () => {
    await save({ remoteId: 'a', items: [{ remoteId: 'i', code: 'Wall' }] });
    // Reading by key gives a deep copy: editing a line or the setting doesn't reach the store
    // until it is saved.
    const copy = getInvoiceByRemoteId('a')!;
    copy.items[0]!.code = 'Roof';
    copy.setting!.comment = 'Changed';
    expect(getInvoiceByRemoteId('a')!.items[0]!.code).toBe('Wall');
  });

  it('is complete with a line and somebody to send it to', () => {
    const items = [{ remoteId: 'i' }];
    // An email address makes the client count, a phone number alone doesn't.
    expect(invoiceHasItemAndClient({ items, client: { remoteId: 'c', email: 'a@b.c' } })).toBe(
      true,
    );
    expect(invoiceHasItemAndClient({ items, client: { remoteId: 'c', phone: '1' } })).toBe(false);
    // An empty mobile number is passed over for the phone number, just like a missing one.
    expect(getNumberForSms({ remoteId: 'c', mobile: '', phone: '1' })).toBe('1');
    expect(getNumberForSms({ remoteId: 'c' })).toBeUndefined();
  });
});

describe('a new document', () => {
  it('starts from the settings', async () => {
    // 22:00 local time on 31 January is already February in UTC for zones well west of it, so the
    // date has to be the local one. In the leap year 2028, 30 days on is 1 March.
    vi.useFakeTimers({ now: new Date(2028, 0, 31, 22) });
    await setSetting('payment.terms', 30);
    await setSetting('company.name', '');
    await setSetting('contact.name', 'Sue');
    await setSetting('notes.invoice', 'Thanks');
    await setSetting('notes.estimate', 'Valid for a month');
    // An empty company name stays empty and isn't filled with the contact's name, which goes into
    // its own field.
    expect(defaultInvoice(0, staticIntl)).toMatchObject({
      invoiceNo: 'INV0001',
      invoiceDate: '2028-01-31',
      dueDate: '2028-03-01',
      setting: { termsDay: 30, taxLabel: 'Tax', comment: 'Thanks', template: 1, taxRate: 0 },
      company: { company: '', name: 'Sue', email: null },
    });
    // Without the intl argument the tax label falls back to 'TAX'. An estimate has neither a term
    // nor a due date, although the settings hold a term of 30.
    const estimate = defaultInvoice(1);
    expect(estimate).toMatchObject({
      invoiceNo: 'EST0001',
      dueDate: null,
      setting: { termsDay: null, taxLabel: 'TAX', comment: 'Valid for a month' },
    });
    expect(estimate.setting).not.toHaveProperty('acornFinancing');
  });

  it('offers financing on estimates while that is on and not declined', async () => {
    vi.spyOn(flagsmith, 'hasFeature').mockReturnValue(true);
    expect(defaultInvoice(1).setting!.acornFinancing).toBe(true);
    expect(defaultInvoice(0).setting).not.toHaveProperty('acornFinancing');
    // Declining in the settings outweighs the feature, and the field is then left out rather than
    // set to false.
    await setSetting('acornFinancing', false);
    expect(defaultInvoice(1).setting).not.toHaveProperty('acornFinancing');
  });
});

describe('the lists', () => {
  const payment = { amount: 5, surcharge: 1.5 };
  // The limit is half a cent: 0.004 counts as settled and 0.005 as open. An unknown balance is
  // open, and so is an invoice with nothing billed, unless a payment was made on it.
  it.each<[string, Partial<RInvoice>, boolean]>([
    ['nothing billed', { subtotal: 0, balanceDue: 0 }, false],
    ['a rest below half a cent', { subtotal: 5, balanceDue: 0.004 }, true],
    ['half a cent left', { subtotal: 5, balanceDue: 0.005 }, false],
    ['no balance known', { subtotal: 5, balanceDue: null }, false],
    ['too much paid', { subtotal: 5, balanceDue: -1 }, true],
    ['a payment on nothing', { payments: [payment], balanceDue: 0 }, true],
  ])('an invoice with %s', async (_what, fields, isPaid) => {
    await save(fields);
    // Both lists are counted, so an invoice that showed up in both or in neither would fail.
    expect([getPaidInvoices().length, getOutstandingInvoices().length]).toEqual(
      isPaid ? [1, 0] : [0, 1],
    );
  });

  it('leave an estimate that is neither open nor closed in the list of all', async () => {
    const estimate = (fullyPaid: boolean | null) =>
      save({ docType: 1, setting: { remoteId: `${fullyPaid}`, fullyPaid } });
    // With the document that has no setting at all, this stores four estimates. A null state and a
    // missing setting put an estimate in neither the open nor the closed list, hence 1, 1 and 4.
    for (const state of [true, false, null]) await estimate(state);
    await save({ docType: 1, setting: null });
    expect(
      [getOpenEstimates(), getClosedEstimates(), getAllEstimates()].map(x => x.length),
    ).toEqual([1, 1, 4]);
  });

  it('order and add up documents', async () => {
    // Each entry holds the invoice date and the due date. An empty due date has to be treated like
    // null, as 'c' shows.
    const days = {
      a: ['2026-01-01', '2026-03-01'],
      b: ['2026-02-01', null],
      c: ['2026-01-05', ''],
    };
    for (const [remoteId, [invoiceDate, dueDate]] of Object.entries(days)) {
      await save({ remoteId, invoiceDate, dueDate, total: 10, balanceDue: 4, payments: [payment] });
    }
    await save({ remoteId: 'd', invoiceDate: '2026-01-09', dueDate: '2026-02-01' });
    const all = getAllDocs();
    const { DEFAULT, OUTSTANDING } = InvoiceSortOrders;
    // Documents with a due date come earliest due first, those without one latest invoice date
    // first.
    expect(ids(getSortedInvoicesWithDueDate(all, OUTSTANDING))).toEqual(['d', 'a']);
    expect(ids(getSortedInvoicesWithoutDueDate(all, DEFAULT))).toEqual(['b', 'c']);
    expect(getFirstDocumentByType(0)!.remoteId).toBe('b');
    // Three documents count 10 plus a surcharge of 1.5 each, which makes 34.5, and 4 open each
    // makes 12. The paid sum is the difference, 22.5, not the recorded payments, which would give
    // 19.5. Document 'd' adds nothing.
    expect([getTotalDefault(all), getTotalOutstanding(all), getTotalPaid(all)]).toEqual([
      34.5, 12, 22.5,
    ]);
    expect(getTotalDefault(getAllEstimates())).toBe(0);
  });

  it('find documents by their lines and clients', async () => {
    const client = { remoteId: 'c', clientRemoteId: 'ann' };
    await save({ remoteId: 'a', items: [{ remoteId: 'i', code: '100% Façade' }] });
    await save({ remoteId: 'b', docType: 1, client });
    // The search ignores case, even for "Ç", and takes "%" and "_" as plain characters, not as
    // wildcards.
    expect(ids(getInvoicesWithItem('% FAÇ'))).toEqual(['a']);
    expect(getInvoicesWithItem('_').length).toBe(0);
    // The client is only on an estimate so far. Saving the same document as an invoice changes the
    // answer.
    expect(doesClientHaveInvoices('ann')).toBe(false);
    await save({ remoteId: 'b', docType: 0, client });
    expect(doesClientHaveInvoices('ann')).toBe(true);
  });

  it('know when the pictures of a document last changed', async () => {
    const document = await save({ photos: [{ remoteId: 'l', photoRemoteId: 'p1' }] });
    // The link exists but its photo record doesn't, so there is no time to report.
    expect(getMaxPhotoUpdatedForInvoice(document)).toBeUndefined();
    // The company logo counts as a picture of the document, so p2 with 9 wins over p1 with 5. The
    // later p3 belongs to neither and is ignored.
    await setSetting('company.logo', 'p2');
    realm().write(w => {
      for (const [remoteId, time] of [
        ['p1', 5],
        ['p2', 9],
        ['p3', 99],
      ] as const) {
        w.upsert(RPhoto, { remoteId, updated: new Date(time), deleted: false });
      }
    });
    expect(getMaxPhotoUpdatedForInvoice(document)).toEqual(new Date(9));
  });
});

describe('terms', () => {
  // The cases cross a leap day, a month's end and the spring clock change in many European zones.
  // A term of -1 means the same day, while 0 and -2 give no due date.
  it.each([
    ['2028-02-28', 1, '2028-02-29'],
    ['2028-02-28', 30, '2028-03-29'],
    ['2026-03-28', 2, '2026-03-30'],
    ['2026-03-28', -1, '2026-03-28'],
    ['2026-03-28', 0, undefined],
    ['2026-03-28', -2, undefined],
  ])('%s and %i days', (from, days, due) => expect(getDueDate(from, days)).toBe(due));

  it('counts calendar days', () => {
    // One minute before midnight, a count by elapsed hours would go wrong, yet today must be 0 and
    // yesterday -1.
    vi.useFakeTimers({ now: new Date(2026, 5, 15, 23, 59) });
    expect(getRemainingDays('2026-06-15')).toBe(0);
    expect(getRemainingDays('2026-06-14')).toBe(-1);
    expect(getRemainingDays(null)).toBeNull();
  });
});
