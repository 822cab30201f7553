import { beforeEach, expect, it, vi } from 'vitest';
import { AsyncStorageKeys } from '../../config/keys';
import { openTestDatabase } from '../../models/database/testing';
import { keyValueStore } from '../../platform/keyValue';
import { scanLostReceipt } from './newReceipt';
import { scanReceipt } from './scannedReceipts';

vi.mock('./scannedReceipts', () => ({ scanReceipt: vi.fn(async () => undefined) }));
vi.mock('../../platform/imageResizer', () => ({
  resizeImage: async () => 'data:image/jpeg,small',
}));
vi.mock('expo-image-picker', () => ({
  getPendingResultAsync: async () => ({
    canceled: false,
    assets: [{ uri: 'data:image/jpeg,receipt', width: 3000, height: 4000 }],
  }),
}));

beforeEach(() => void openTestDatabase());

it('scans the receipt for which the phone ended the app, once, and takes no other picture for one', async () => {
  await scanLostReceipt();
  expect(scanReceipt).not.toHaveBeenCalled();
  await keyValueStore.setItem(AsyncStorageKeys.RECEIPT_BEING_TAKEN, 'true');
  await scanLostReceipt();
  await vi.waitFor(() => expect(scanReceipt).toHaveBeenCalled(), { timeout: 30_000 });
  await scanLostReceipt();
  expect(scanReceipt).toHaveBeenCalledOnce();
  expect(vi.mocked(scanReceipt).mock.lastCall?.[0]).toMatchObject({ fileName: expect.any(String) });
});
