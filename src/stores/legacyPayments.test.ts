/*
 * Checks fixInvoicePaymentsIfNeeded, which takes payments from the legacy database over into
 * today's invoices. The platform, the legacy installation, the backend user and the sync are
 * mocked, while documents go through a test database and the marks through the key-value store.
 * The tests steer the mocks through one shared object that is put back before each of them.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { AsyncStorageKeys } from '../config/keys';
import { saveDocument } from '../models/documents/testing';
import { getInvoiceByRemoteId } from '../models/documents/record';
import { openTestDatabase } from '../models/database/testing';
import { keyValueStore } from '../platform/keyValue';
import { fixInvoicePaymentsIfNeeded } from './legacyPayments';
import { networkingStore } from './networkingStore';

/**
 * Vitest moves vi.mock calls above the imports, so what their factories use must be hoisted as
 * well.
 */
const legacy = vi.hoisted(() => ({
  os: 'ios',
  accountId: 'account',
  read: vi.fn(async (): Promise<Record<string, unknown>[]> => []),
  sync: vi.fn(async (_full?: boolean) => ({})),
  setShowSyncDialog: vi.fn(),
}));
vi.mock('../platform/platformHelpers', async original => ({
  ...(await original<object>()),
  // Reads the field at each call, so a test can change the platform after the modules have loaded.
  isPlatformOS: (os: string) => os === legacy.os,
}));
vi.mock('../platform/legacyDatabase', () => ({ readLegacyDatabase: legacy.read }));
vi.mock('../platform/legacyInstallation', () => ({
  legacyInstallation: { getSessionToken: async () => ({ accountId: legacy.accountId }) },
}));
vi.mock('../backend/parse', () => ({
  Parse: { User: { currentAsync: async () => ({ get: () => ({ id: 'account' }) }) } },
}));
vi.mock('../backend/sync/syncStore', () => ({
  syncStore: { sync: legacy.sync, setShowSyncDialog: legacy.setShowSyncDialog },
}));

const payment = (amount: number) => ({
  amount,
  paymentMethod: 'cash',
  date: '2020-02-03T00:00:00Z',
  notes: '',
});

beforeEach(async () => {
  // Forgets recorded calls but not implementations: rows set with mockResolvedValue stay in place
  // for the tests after it.
  vi.clearAllMocks();
  openTestDatabase();
  Object.assign(legacy, { os: 'ios', accountId: 'account' });
  // Marks left in the store by one test would otherwise carry over into the next.
  await keyValueStore.multiRemove([
    AsyncStorageKeys.MIGRATION_COMPLETE,
    AsyncStorageKeys.IOS_PAYMENT_FIX_COMPLETE,
  ]);
});

it('brings longer payment lists over once, and leaves all others alone', async () => {
  const poorer = await saveDocument();
  // One payment here and one in the legacy row: the list there isn't longer, so the amount must
  // stay 5 and not become 99.
  const same = await saveDocument({ payments: [{ ...payment(5), date: new Date(0) }] });
  legacy.read.mockResolvedValue([
    { ZPROJECTID: poorer.remoteId, ZPAYMENTS: JSON.stringify([payment(10), payment(20)]) },
    { ZPROJECTID: same.remoteId, ZPAYMENTS: JSON.stringify([payment(99)]) },
    { ZPROJECTID: 'gone', ZPAYMENTS: null },
  ]);
  await fixInvoicePaymentsIfNeeded();
  await fixInvoicePaymentsIfNeeded();
  expect(legacy.read).toHaveBeenCalledOnce();
  // The first run syncs twice, in full and then without an argument. The second run adds no sync
  // and no read.
  expect(legacy.sync.mock.calls).toEqual([[true], []]);
  const { payments, balanceDue } = getInvoiceByRemoteId(poorer.remoteId)!;
  expect(payments.map(({ amount }) => amount)).toEqual([10, 20]);
  // The document has nothing to pay by itself, so 10 + 20 paid leaves 0 - 30 = -30.
  expect(balanceDue).toBe(-30);
  expect(getInvoiceByRemoteId(same.remoteId)?.payments[0]?.amount).toBe(5);
});

it('keeps what was paid since, and goes on where a date or a list can’t be read', async () => {
  const online = { ...payment(50), date: new Date(), transactionId: 'online' };
  // Lies 400 ms after the legacy payment of 10 and must still be taken for the same one; otherwise
  // 10 would appear twice below.
  const known = { ...payment(10), date: new Date('2020-02-03T00:00:00.4Z') };
  const invoice = await saveDocument({ payments: [known, online] });
  const other = await saveDocument();
  const earlier = [payment(10), payment(20), { ...payment(30), date: 'last spring' }];
  // The broken list comes first, so the test also shows that the rows after it are still handled.
  legacy.read.mockResolvedValue([
    { ZPROJECTID: other.remoteId, ZPAYMENTS: '{' },
    { ZPROJECTID: invoice.remoteId, ZPAYMENTS: JSON.stringify(earlier) },
  ]);
  await fixInvoicePaymentsIfNeeded();
  const { payments } = getInvoiceByRemoteId(invoice.remoteId)!;
  // Three legacy payments and the online one, which the legacy list doesn't have, make four. The
  // payment with the unreadable date is kept, but without a date.
  expect(payments.map(({ amount, date }) => [amount, Boolean(date)])).toEqual([
    [10, true],
    [20, true],
    [30, false],
    [50, true],
  ]);
  expect(payments.at(-1)?.transactionId).toBe('online');
  // Unreadable entries don't keep the fix from counting as done, so there is no second read.
  await fixInvoicePaymentsIfNeeded();
  expect(legacy.read).toHaveBeenCalledOnce();
});

it('covers the screen no longer than any step of the start when the network never answers', async () => {
  vi.useFakeTimers();
  legacy.sync.mockReturnValueOnce(new Promise(() => undefined));
  // The expectation is attached before the clock moves, so that the rejection already has a
  // handler when it comes.
  const done = expect(fixInvoicePaymentsIfNeeded()).rejects.toThrow('timeout');
  await vi.advanceTimersByTimeAsync(8000);
  await done;
  vi.useRealTimers();
  expect(networkingStore.isNetworkBlocking).toBe(false);
});

it('takes the cover away after a failure, and tries again next time', async () => {
  // Fails for one call only; the retry below gets the standing implementation again.
  legacy.read.mockRejectedValueOnce(new Error('damaged'));
  await expect(fixInvoicePaymentsIfNeeded()).rejects.toThrow('damaged');
  expect(networkingStore.isNetworkBlocking).toBe(false);
  expect(legacy.setShowSyncDialog).toHaveBeenLastCalledWith(false);
  await fixInvoicePaymentsIfNeeded();
  // A second read shows that the failed run wasn't marked as complete.
  expect(legacy.read).toHaveBeenCalledTimes(2);
});

// Each case changes one condition: another platform, or a legacy installation whose account
// differs from the signed-in user's 'account'.
it.each([{ os: 'android' }, { accountId: 'somebody else' }])(
  'has nothing to do for %o',
  async who => {
    Object.assign(legacy, who);
    await fixInvoicePaymentsIfNeeded();
    expect(legacy.read).not.toHaveBeenCalled();
    expect(legacy.sync).not.toHaveBeenCalled();
  },
);
