import { tableNames } from '../backend/sync/engine';
import { AsyncStorageKeys } from '../config/keys';
import { mainTables, type RInvoice, realm } from '../models/database';
import { keyValueStore } from '../platform/keyValue';
import { forgetAccountInMemory } from './accountEvents';

/** What services know the last account by. With it, the next one would see, and use, somebody else's payments. */
const keysOfServices = [
  AsyncStorageKeys.PAYPAL_STATUS,
  AsyncStorageKeys.PAYPAL_TOKEN,
  AsyncStorageKeys.STRIPE_STATUS,
  AsyncStorageKeys.STRIPE_TOKEN,
  AsyncStorageKeys.PAYMENTS_WEB_TOKEN,
  AsyncStorageKeys.FM_PAYMENTS_TOKEN,
  AsyncStorageKeys.SURCHARGE_CONSENT,
  AsyncStorageKeys.REFERRAL_CONSENT_GIVEN,
];

/**
 * Makes all records on this device new ones of the account that comes next. For a guest whose session has ended: the
 * guest's own account can't be entered any more, so that these are the only copies left.
 */
export async function takeRecordsAlong(): Promise<void> {
  const types = tableNames.map(name => mainTables[name] as typeof RInvoice);
  const updated = new Date();
  realm().write(writer => {
    for (const type of types) {
      for (const remoteId of realm().all(type).keys()) {
        writer.upsert(type, { remoteId, updated, updatedAt: null });
      }
    }
  });
  await keyValueStore.multiRemove(keysOfServices);
  forgetAccountInMemory();
}
