import { beforeEach, afterEach, expect, it, vi } from 'vitest';
import { invoke } from '../../backend/invoke';
import { AppError, ParseErrorCodes } from '../../backend/errors';
import { AsyncStorageKeys, EncryptedStorageKeys } from '../../config/keys';
import { openTestDatabase } from '../../models/database/testing';
import { clearAsyncStorage, keyValueStore } from '../../platform/keyValue';
import {
  pictureScanner,
  type ReceiptScanner,
  receiptScannerSdk,
} from '../../platform/receiptScanner';
import { rsaKeys } from '../../platform/rsaKeys';
import { answerAlert } from '../editor/testing';
import { onPictureTaken, openVeryfiLens, VERYFI_ERRORS } from './lens';

// The phone's camera and pictures.
vi.mock('../../components/photos/photoCapture', () => ({ pickPicture: undefined }));
vi.mock('../../backend/invoke', async original => ({
  ...(await original<object>()),
  invoke: vi.fn<typeof invoke>(),
}));

const issued = { apiKey: 'key', clientId: 'client', username: 'user' };
const storedKey = EncryptedStorageKeys.VERYFI_CREDENTIALS;
const ask = vi.mocked(invoke);
const configure = vi.fn<ReceiptScanner['configureWithCredentials']>();
const pick = vi.fn(async () => undefined);

beforeEach(async () => {
  openTestDatabase();
  await clearAsyncStorage();
  await keyValueStore.setItem(AsyncStorageKeys.SESSION_TOKEN, 'token');
  vi.spyOn(rsaKeys, 'isAvailable').mockReturnValue(true);
  vi.spyOn(rsaKeys, 'generate').mockResolvedValue({ tag: 'tag', publicKey: 'public' });
  vi.spyOn(rsaKeys, 'decrypt').mockResolvedValue(JSON.stringify(issued));
  ask.mockReset().mockResolvedValue({ veryfiCredentials: 'encrypted' });
  configure.mockReset().mockImplementation((_credentials, _settings, done) => done(true));
  pick.mockClear();
  receiptScannerSdk.connect({ ...pictureScanner(pick), configureWithCredentials: configure });
});
afterEach(() => receiptScannerSdk.disconnect());

const open = () => openVeryfiLens(onPictureTaken(async () => undefined));

it.each([null, 'no JSON', '{"apiKey":"key"}'])(
  'fetches credentials once where it finds %s, and forgets them with the account',
  async found => {
    if (found) await keyValueStore.setItem(storedKey, found);
    await open();
    await open();
    expect(ask).toHaveBeenCalledOnce();
    expect(pick).toHaveBeenCalledTimes(2);
    const { username: userName, ...others } = issued;
    expect(configure.mock.lastCall?.slice(0, 2)).toEqual([
      { ...others, userName, url: expect.any(String) },
      expect.objectContaining({
        dataExtractionEngine: 'none',
        documentTypes: ['long_receipt', 'receipt'],
      }),
    ]);
    await clearAsyncStorage();
    expect(await keyValueStore.getItem(storedKey)).toBeNull();
  },
);

const offline = new AppError('Unable to connect to fm-api').withCode(
  ParseErrorCodes.CONNECTION_FAILED,
);

it.each<[string, () => unknown, string]>([
  [
    'there is no network',
    () => ask.mockRejectedValueOnce(offline),
    VERYFI_ERRORS.NOT_AVAILABLE_OFFLINE,
  ],
  ['none are issued', () => ask.mockResolvedValueOnce({}), VERYFI_ERRORS.GENERIC],
  [
    'the scanner refuses them',
    () => configure.mockImplementationOnce((_credentials, _settings, done) => done(false)),
    VERYFI_ERRORS.GENERIC,
  ],
])('says so when %s, and opens the next time', async (_, fail, text) => {
  fail();
  await open();
  expect(await answerAlert('OK')).toBe(text);
  expect(pick).not.toHaveBeenCalled();
  await open();
  expect(pick).toHaveBeenCalledOnce();
});
