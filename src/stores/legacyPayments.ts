import { uploadBackup } from '../backend/diagnosticUploads';
import { Parse } from '../backend/parse';
import { syncStore } from '../backend/sync/syncStore';
import { AsyncStorageKeys } from '../config/keys';
import { trackEvent } from '../diagnostics/trackEvent';
import type { RInvoicePayment } from '../models/database';
import { getAllInvoices } from '../models/documents/queries';
import { updateTotals } from '../models/documents/totals';
import { saveToRealm } from '../models/messages';
import { keyValueStore } from '../platform/keyValue';
import { readLegacyDatabase } from '../platform/legacyDatabase';
import { legacyInstallation } from '../platform/legacyInstallation';
import { isPlatformOS, PlatformOS } from '../platform/platformHelpers';
import { networkingStore } from './networkingStore';

const isSet = async (key: string) => (await keyValueStore.getItem(key)) === 'true';

/** Whether the data of an earlier installation was taken over once on this device. */
export const getMigrationComplete = () => isSet(AsyncStorageKeys.MIGRATION_COMPLETE);
export const setMigrationComplete = () =>
  keyValueStore.setItem(AsyncStorageKeys.MIGRATION_COMPLETE, 'true');

const paymentsIn = (text: unknown): RInvoicePayment[] =>
  (JSON.parse(String(text ?? '[]')) as RInvoicePayment[]).map(payment => ({
    ...payment,
    date: payment.date ? new Date(payment.date) : null,
  }));

/** Gives invoices the payments that only the earlier app's own database still knows. Returns how many got some. */
export async function migrateIOSV2Payments(): Promise<number> {
  const rows = await readLegacyDatabase('Vedidediz.sqlite', 'SELECT * from ZPROJECT');
  const known = new Map(
    rows.map(({ ZPROJECTID, ZPAYMENTS }) => [String(ZPROJECTID), paymentsIn(ZPAYMENTS)]),
  );
  const changed = getAllInvoices()
    .toArray()
    .flatMap(invoice => {
      const payments = known.get(invoice.remoteId) ?? [];
      return payments.length > invoice.payments.length
        ? [updateTotals({ ...invoice, payments, updated: new Date() })]
        : [];
    });
  await saveToRealm('RInvoice', changed);
  return changed.length;
}

/** Whether the signed-in account is the one that the earlier app was signed in to. */
async function isLegacyAccount(): Promise<boolean> {
  const legacy = await legacyInstallation.getSessionToken();
  const accountId = (await Parse.User.currentAsync())?.get('account')?.id;
  return Boolean(accountId) && legacy?.accountId === accountId;
}

/** After a login beside an earlier installation, whose data might otherwise go with the phone. */
export async function keepLegacyInstallation(): Promise<void> {
  if (!(await legacyInstallation.getSessionToken())) return;
  const path = await legacyInstallation.getDatabases();
  if (path) await uploadBackup(path);
  await fixInvoicePaymentsIfNeeded();
}

async function repair(): Promise<void> {
  if (!(await getMigrationComplete())) {
    await syncStore.sync(true);
    await setMigrationComplete();
  }
  const count = await migrateIOSV2Payments();
  await keyValueStore.setItem(AsyncStorageKeys.IOS_PAYMENT_FIX_COMPLETE, 'true');
  void trackEvent({ name: 'invoice-payments-migrated', meta: { count } });
  await syncStore.sync();
}

/** Runs on an iPhone that took over an earlier installation, until it has worked once. */
export async function fixInvoicePaymentsIfNeeded(): Promise<void> {
  if (!isPlatformOS(PlatformOS.IOS) || (await isSet(AsyncStorageKeys.IOS_PAYMENT_FIX_COMPLETE))) {
    return;
  }
  if (!(await isLegacyAccount())) return;
  syncStore.setShowSyncDialog(true);
  try {
    await networkingStore.blockWhile(repair);
  } finally {
    // A missing or damaged database must not leave the cover over the app.
    syncStore.setShowSyncDialog(false);
  }
}
