import { keyValueStore } from '../../platform/keyValue';
import { trackEvent } from '../../diagnostics/trackEvent';
import { networkFailureText } from '../../diagnostics/failureText';
import { alertFailure } from '../../diagnostics/supportChat';
import { appMessages } from '../../i18n/messages/appMessages';
import { errorMessages } from '../../i18n/messages/errorMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { RInvoice, realm, TableName } from '../../models/database';
import { isSame } from '../../models/merging/values';
import { showAlert } from '../../seams/alerts';
import { syncStatus } from '../endpoints';
import { asError, IntlError, isNetworkError, isSessionExpiredError } from '../errors';
import { getInvoiceByRemoteIdFromParse } from '../session';
import { loadOwedPayments } from '../loadPayments';
import { debugLog } from './debugLog';
import { parseRecords } from './serverRecords';
import { serverClock } from './serverClock';
import { syncMemory } from './syncMemory';
import { forgetFullPulls, SyncStoppedError, syncTable, type TableResult } from './syncTable';
import { getLabelForTable } from './tableLabels';
import { type SyncedTableName, syncedTables } from './tables';

export { getLabelForTable, type SyncedTableName };

export const tableNames = syncedTables.map(({ type }) => type.name as SyncedTableName);

const memory = syncMemory(keyValueStore);
const clock = serverClock(memory);

/** By the server's clock, when this device has just noted something. */
export const trueTimeOf = clock.timeOf;

/** By the names of the classes: Setting, Photo, Invoice, Item, Client, Msg, Expense. */
export type RunResult = Record<string, TableResult>;

interface RunReport {
  setSyncStatus(status: string): void;
  /** When it ended, by this device's clock; and when it began, by the server's, if it went through all tables. */
  setLastSync(time: number, startedAt?: number): Promise<void>;
}

/** One pass over all tables, or only over those with edits to send, one after another. */
export async function performSync(
  isFull: boolean,
  syncId: string,
  { setSyncStatus, setLastSync }: RunReport,
  isSmall = false,
): Promise<RunResult> {
  const log = (message: string, meta: object = {}) => {
    debugLog(message, { syncId, ...meta }).catch(() => undefined);
  };
  const context = {
    database: realm(),
    server: parseRecords(),
    clock,
    syncId,
    attempts: 3,
    onStatus: setSyncStatus,
    log,
  };
  const startedAt = new Date(clock.now());
  const { generation } = context.database;
  try {
    log(`Perform sync. Full sync: ${isFull}`);
    setSyncStatus(staticIntl.formatMessage(appMessages.startingSync));
    await clock.load();
    const result: RunResult = {};
    for (const table of syncedTables) {
      // Between two tables the account may change as well as within one.
      if (context.database.generation !== generation) throw new SyncStoppedError();
      if (isSmall && context.database.unpushed(table.type.name as TableName).length === 0) continue;
      result[table.ParseClassName] = await syncTable(
        table,
        getLabelForTable(table),
        isFull,
        context,
      );
    }
    await loadOwedPayments();
    if (context.database.generation !== generation) throw new SyncStoppedError();
    if (isFull) forgetFullPulls(context.database);
    setSyncStatus(staticIntl.formatMessage(appMessages.syncSuccessful));
    const lastSync = Date.now();
    const newsStart = isSmall ? undefined : clock.timeOf(startedAt).getTime();
    setLastSync(lastSync, newsStart).catch(() => undefined);
    log('Set lastSync', { lastSync });
    return result;
  } catch (error) {
    const { message } = asError(error);
    setSyncStatus(staticIntl.formatMessage(appMessages.syncError, { error: message }));
    throw error;
  }
}

// Up to which edit each table was pushed. Kept for older versions of the app, which go by it: this one asks the
// record store what is unpushed.

export type MaxUpdated = Partial<Record<SyncedTableName, Date>>;

/** The latest edit of each table, by the clocks of those who made it. */
export function getMaxUpdatedForRealmTables(): MaxUpdated {
  const database = realm();
  return Object.fromEntries(
    tableNames.map(table => [table, database.greatest(table, 'updated') ?? undefined]),
  );
}

export const getLastPushTimestampForTable = ({ type }: { type: { name: string } }) =>
  memory.getLastPush(type.name);

export async function setLastPushedTimestampForTables(maxima: MaxUpdated): Promise<void> {
  for (const table of tableNames) {
    const updated = maxima[table];
    if (updated instanceof Date) await memory.setLastPush(table, updated.getTime());
  }
}

interface SyncRunner {
  waitForSyncProcess(): Promise<unknown> | undefined;
  sync(): Promise<unknown>;
}

function ignoreLostAnswer(error: unknown): void {
  if (!isNetworkError(error)) throw error;
}

/** For whoever waits for the result: on the move an answer gets lost now and then, and the next one comes. */
export async function syncDespiteLostAnswer(store: Pick<SyncRunner, 'sync'>): Promise<void> {
  await store.sync().catch(error => {
    ignoreLostAnswer(error);
    return store.sync();
  });
}

async function isOnServer(document: RInvoice): Promise<boolean> {
  const found = await getInvoiceByRemoteIdFromParse(document.remoteId);
  return Boolean(
    found &&
      document.updatedAt &&
      found.get('updated') === document.updated.getTime() &&
      found.updatedAt?.getTime() === document.updatedAt.getTime(),
  );
}

/** Resolves once the server holds the document as it is here: before it is sent, exported or paid. */
export async function ensureInvoiceInSync(store: SyncRunner, document: RInvoice): Promise<void> {
  await store.waitForSyncProcess()?.catch(ignoreLostAnswer);
  if (!realm().hasUnpushed() && (await isOnServer(document).catch(ignoreLostAnswer))) return;
  await syncDespiteLostAnswer(store);
  // What the server refused stays here, and its older version must not go to a client instead.
  const now = realm().get(RInvoice, document.remoteId);
  const isThisVersion = isSame({ ...now, updated: null }, { ...document, updated: null });
  if (isThisVersion && realm().unpushed(TableName.INVOICE).includes(document.remoteId)) {
    throw new IntlError(errorMessages.somethingWentWrong);
  }
}

// What is told of a run

const namesInReports: Record<SyncedTableName, string> = {
  RInvoice: 'invoice',
  RSetting: 'setting',
  RClient: 'client',
  RPhoto: 'photo',
  RItem: 'item',
  RMsg: 'msg',
  RExpense: 'expense',
};

export type SyncData = Record<string, { count: number; updated?: number }>;

export function getSyncData(): SyncData {
  const database = realm();
  return Object.fromEntries(
    Object.entries(namesInReports).map(([table, name]) => {
      const { type } = syncedTables.find(each => each.type.name === table)!;
      const updated = database.greatest(table as SyncedTableName, 'updated')?.getTime();
      return [name, { count: database.all(type).length, updated }];
    }),
  );
}

export const logSyncStart = (syncId: string, data: SyncData, full = false) =>
  trackEvent({ name: 'sync-start', meta: { syncId, data, full } });

export const logSyncEnd = (
  syncId: string,
  dataPushed: number,
  dataPulled: number,
  data: SyncData,
  full = false,
) => trackEvent({ name: 'sync-end', meta: { syncId, dataPushed, dataPulled, data, full } });

/** What the server finds wrong with this account's data; nothing when it can't be asked. */
export async function getSyncStatus(): Promise<{ errors: string[] } | undefined> {
  try {
    return await syncStatus();
  } catch (error) {
    console.warn(asError(error).message);
    return undefined;
  }
}

/** For actions that the user started: says what went wrong. An expired session speaks for itself. */
export function handleSyncError(error: unknown, showGeneric = false): void {
  if (isNetworkError(error)) {
    showAlert({
      title: '',
      message: networkFailureText(),
      buttons: [{ text: staticIntl.formatMessage(appMessages.ok) }],
      isDismissable: false,
    });
  }
  if (showGeneric && !isSessionExpiredError(error)) alertFailure(error);
}
