import { expect, it } from 'vitest';
import { keyValueStore } from '../platform/keyValue';
import { AsyncStorageKeys } from '../config/keys';
import { SettingKeys } from '../domain/settingKeys';
import { openTestDatabase } from '../models/database/testing';
import { setSetting } from '../models/settings';
import { dumpAsyncStorage, dumpRealm } from './dumps';

it('sends the state of the app without its secrets', async () => {
  openTestDatabase();
  const secret = 'r:0123456789abcdef';
  await keyValueStore.setItem(AsyncStorageKeys.SESSION_TOKEN, secret);
  await keyValueStore.setItem(AsyncStorageKeys.PAYPAL_TOKEN, 'short');
  await keyValueStore.setItem(
    'Parse/app/currentUser',
    JSON.stringify({ objectId: 'ann', sessionToken: secret }),
  );
  await keyValueStore.setItem(AsyncStorageKeys.LAST_SYNC, '1000');
  await setSetting(SettingKeys.StripeAccessToken, secret);
  await setSetting(SettingKeys.CompanyName, 'Lee');

  const entries = Object.fromEntries(
    (await dumpAsyncStorage()).map(({ key, value }) => [key, value]),
  );
  expect(entries).toMatchObject({
    [AsyncStorageKeys.SESSION_TOKEN]: 'r:0***def',
    [AsyncStorageKeys.PAYPAL_TOKEN]: '***',
    [AsyncStorageKeys.LAST_SYNC]: '1000',
    'Parse/app/currentUser': JSON.stringify({ objectId: 'ann', sessionToken: 'r:0***def' }),
  });
  const text = JSON.stringify(dumpRealm());
  expect(text).toContain('Lee');
  expect(text).not.toContain(secret);
});
