import { parseRecords, type Position } from '../backend/sync/serverRecords';
import { syncedTables } from '../backend/sync/tables';
import { AsyncStorageKeys } from '../config/keys';
import { type RInvoice, realm } from '../models/database';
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
  realm().write(writer => {
    for (const table of syncedTables) {
      const type = table.type as typeof RInvoice;
      for (const remoteId of realm().all(type).keys()) {
        writer.upsert(type, { remoteId, updatedAt: null });
        // Where an earlier try has brought an older copy there, this one counts.
        writer.claim(type, remoteId);
      }
    }
  });
  await keyValueStore.multiRemove(keysOfServices);
  forgetAccountInMemory();
}

/** Whether the account of that session has no record that isn't here too, so that these can go there. */
export async function hasOnlyRecordsFromHere(sessionToken: string): Promise<boolean> {
  const server = parseRecords(sessionToken);
  for (const { type, ParseClassName } of syncedTables) {
    let position: Position | undefined;
    for (let isLast = false; !isLast; ) {
      const page = await server.changedAfter(ParseClassName, position);
      const isHere = ({ serverChangedInfo: { remoteId } }: (typeof page.records)[number]) =>
        realm().get(type, remoteId) !== null;
      if (!page.records.every(isHere)) return false;
      ({ end: position, isLast } = page);
    }
  }
  return true;
}
