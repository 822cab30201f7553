import { isSameDay } from 'date-fns/isSameDay';
import { uploadBackup } from '../backend/diagnosticUploads';
import { Parse } from '../backend/parse';
import { syncStore } from '../backend/sync/syncStore';
import { STARTUP_STEP, withTimeout } from '../backend/withTimeout';
import { AsyncStorageKeys } from '../config/keys';
import { logError } from '../diagnostics/logError';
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

/** What can't be read is left out: it must not keep all other invoices from their payments, at every start anew. */
function readDate(date: unknown, invoiceId: string): Date | null {
  const time = date ? new Date(date as string) : null;
  if (!time || !Number.isNaN(time.getTime())) return time;
  void logError(new Error('Unreadable date of an earlier payment'), 'migration', { invoiceId });
  return null;
}

function paymentsIn(text: unknown, invoiceId: string): RInvoicePayment[] {
  try {
    const payments = JSON.parse(String(text ?? '[]')) as RInvoicePayment[];
    return payments.map(payment => ({ ...payment, date: readDate(payment.date, invoiceId) }));
  } catch (error) {
    void logError(error, 'migration', { invoiceId });
    return [];
  }
}

/** Both databases were filled from the same entries, though each may keep a time with a precision of its own. */
const isSamePayment = (one: RInvoicePayment, other: RInvoicePayment): boolean =>
  one.amount === other.amount &&
  (one.transactionId || null) === (other.transactionId || null) &&
  (!one.date || !other.date || isSameDay(one.date, other.date));

/** The earlier app's payments, and those that it can't know: a client may have paid online since. */
function withUnknown(earlier: RInvoicePayment[], own: readonly RInvoicePayment[]) {
  const unmatched = [...earlier];
  const unknown = own.filter(payment => {
    const place = unmatched.findIndex(known => isSamePayment(known, payment));
    if (place >= 0) unmatched.splice(place, 1);
    return place < 0;
  });
  return [...earlier, ...unknown];
}

/** Gives invoices the payments that only the earlier app's own database still knows. Returns how many got some. */
export async function migrateIOSV2Payments(): Promise<number> {
  const rows = await readLegacyDatabase('Vedidediz.sqlite', 'SELECT * from ZPROJECT');
  const known = new Map(
    rows.map(({ ZPROJECTID, ZPAYMENTS }) => [
      String(ZPROJECTID),
      paymentsIn(ZPAYMENTS, String(ZPROJECTID)),
    ]),
  );
  const changed = getAllInvoices()
    .toArray()
    .flatMap(invoice => {
      const earlier = known.get(invoice.remoteId) ?? [];
      if (earlier.length <= invoice.payments.length) return [];
      const payments = withUnknown(earlier, invoice.payments);
      return [updateTotals({ ...invoice, payments, updated: new Date() })];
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
    // Nobody is kept from the app longer than by any other step. What is still under way then goes on behind it.
    await networkingStore.blockWhile(() => withTimeout(repair(), STARTUP_STEP));
  } finally {
    // A missing or damaged database must not leave the cover over the app.
    syncStore.setShowSyncDialog(false);
  }
}
