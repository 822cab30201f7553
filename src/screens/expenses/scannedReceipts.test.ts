import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { receiptOCR } from '../../backend/endpoints';
import { ensureRealmPhotoIsInCorrectState } from '../../backend/sync/photoTransfers';
import { syncStore } from '../../backend/sync/syncStore';
import { deleteRealm } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import {
  defaultExpense,
  getAllExpenses,
  getExpenseByRemoteId,
  saveExpense,
} from '../../models/expenses';
import { defaultPhoto, savePhoto } from '../../models/photos';
import { failForgottenReadings, retryReading, scanReceipt } from './scannedReceipts';

// The routers load React Native's own sources.
vi.mock('@react-navigation/native', () => ({ StackActions: {} }));
vi.mock(import('../../backend/sync/photoTransfers'), async original => ({
  ...(await original()),
  ensureRealmPhotoIsInCorrectState: vi.fn(async photo => photo),
}));
vi.mock(import('../../backend/endpoints'), async original => ({
  ...(await original()),
  receiptOCR: vi.fn(async () => ({})),
}));
vi.mock('../../backend/sync/syncStore', () => ({
  syncStore: observable(
    { lastPullTimestamp: 0, sync: vi.fn(), syncFireAndForget: vi.fn() },
    {},
    { deep: false },
  ),
}));

const upload = vi.mocked(ensureRealmPhotoIsInCorrectState);
const ask = vi.mocked(receiptOCR);
const sync = vi.mocked(syncStore.sync);

beforeEach(() => {
  openTestDatabase();
  vi.useFakeTimers({ now: new Date('2026-03-04T12:00:00Z') });
  upload.mockReset().mockImplementation(async photo => photo);
  ask.mockReset().mockResolvedValue({});
  sync.mockReset().mockResolvedValue({});
});
afterEach(() => vi.useRealTimers());

const scanned = () =>
  getAllExpenses()
    .toArray()
    .find(({ photoRemoteId }) => photoRemoteId)!;

it('makes an expense of a receipt before anything travels, then has it read', async () => {
  for (let count = 0; count < 3; count++) await saveExpense(defaultExpense());
  const photo = defaultPhoto();
  upload.mockImplementation(async sent => {
    expect(scanned()).toMatchObject({
      merchantName: 'Expense 4',
      purchaseDate: '2026-03-04',
      ocr: { status: 'processing' },
    });
    return sent;
  });
  await scanReceipt(photo);
  expect(ask).toHaveBeenCalledWith(scanned().remoteId, photo.remoteId, expect.any(String));
  expect(sync).toHaveBeenCalledTimes(2);
});

it('tells why a reading failed, and tries it again', async () => {
  upload.mockRejectedValue(new Error('Unable to connect to fm-api'));
  await scanReceipt(defaultPhoto());
  expect(scanned().ocr).toMatchObject({
    status: 'failed',
    errorMessage: 'Unable to connect to fm-api',
  });

  // Once the photo is there, a lost answer on the way is made up for.
  upload.mockResolvedValue(defaultPhoto()).mockRejectedValueOnce(new Error('Failed to fetch'));
  ask.mockRejectedValueOnce(new Error('Too many requests'));
  await retryReading(scanned().remoteId);
  expect(scanned().ocr).toMatchObject({ status: 'failed', errorMessage: 'Too many requests' });

  await retryReading(scanned().remoteId);
  expect(scanned().ocr).toMatchObject({ status: 'processing' });
  expect(scanned().ocr?.errorMessage).toBeFalsy();
});

it('takes over what the backend has read although its answer got lost', async () => {
  ask.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  sync.mockImplementation(async () => {
    const ocr = { status: 'processed', statusUpdatedAt: new Date() };
    if (ask.mock.calls.length > 0) await saveExpense({ remoteId: scanned().remoteId, ocr });
    return {};
  });
  await scanReceipt(defaultPhoto());
  expect(scanned().ocr?.status).toBe('processed');
});

it('waits for a result that the backend has promised, though the sync after it fails', async () => {
  sync.mockResolvedValueOnce({}).mockRejectedValueOnce(new Error('XMLHttpRequest failed'));
  await scanReceipt(defaultPhoto());
  expect(scanned().ocr?.status).toBe('processing');
});

it.each<[string, () => unknown, string | undefined]>([
  ['took too long', () => vi.advanceTimersByTimeAsync(30_000), 'failed'],
  ['was deleted', () => saveExpense({ remoteId: scanned().remoteId, deleted: true }), 'processing'],
  ['belongs to an account that has left', () => deleteRealm(), undefined],
])('does not go on with a receipt that %s', async (_, happen, status) => {
  let finishUpload!: () => void;
  upload.mockImplementation(
    photo =>
      new Promise(resolve => {
        finishUpload = () => resolve(photo);
      }),
  );
  const scan = scanReceipt(defaultPhoto());
  await vi.advanceTimersByTimeAsync(0);
  const { remoteId } = scanned();
  await happen();
  finishUpload();
  await scan;
  await vi.advanceTimersByTimeAsync(0);
  expect(sync).not.toHaveBeenCalled();
  expect(ask).not.toHaveBeenCalled();
  expect(getExpenseByRemoteId(remoteId)?.ocr?.status).toBe(status);
});

it('gives up receipts that were being read when the app was stopped', async () => {
  const leave = async (minutesAgo: number) => {
    const statusUpdatedAt = new Date(Date.now() - minutesAgo * 60_000);
    const photo = await savePhoto(defaultPhoto());
    const ocr = { status: 'processing', statusUpdatedAt };
    const expense = { ...defaultExpense(), photoRemoteId: photo.remoteId, ocr };
    return (await saveExpense(expense)).remoteId;
  };
  const [old, young, readSince] = [await leave(60), await leave(1), await leave(60)];
  const statusOf = (remoteId: string) => getExpenseByRemoteId(remoteId)?.ocr?.status;

  const repair = failForgottenReadings();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(statusOf(old)).toBe('processing');
  const ocr = { status: 'processed', statusUpdatedAt: new Date() };
  await saveExpense({ remoteId: readSince, ocr });
  runInAction(() => {
    syncStore.lastPullTimestamp = Date.now();
  });
  await vi.advanceTimersByTimeAsync(60_000);
  await repair;
  expect([old, young, readSince].map(statusOf)).toEqual(['failed', 'failed', 'processed']);
});
