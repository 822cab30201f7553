import { makeAutoObservable, runInAction } from 'mobx';
import type { IntlShape } from 'react-intl';
import { AsyncStorageKeys } from '../../config/keys';
import { keyValueStore } from '../../platform/keyValue';
import { logError } from '../../diagnostics/logError';
import { formatRelativeDate } from '../../i18n/formatting';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import { onRealmReset, realm } from '../../models/database';
import { getInvoiceByRemoteId } from '../../models/documents/record';
import { onNetworkState } from '../../platform/networkState';
import { oneAtATime } from '../../platform/oneAtATime';
import { uuid } from '../../platform/uuid';
import { lateBound } from '../../seams/lateBound';
import { getSessionState } from '../../seams/session';
import { ensureInvoiceInSyncSeam, requestSyncSeam } from '../../seams/sync';
import { asError, isSessionExpiredError } from '../errors';
import { debugLog, flushDebugLog } from './debugLog';
import {
  ensureInvoiceInSync,
  getMaxUpdatedForRealmTables,
  getSyncData,
  logSyncEnd,
  logSyncStart,
  performSync,
  type RunResult,
  setLastPushedTimestampForTables,
} from './engine';
import { fetchWantedImages } from './photoTransfers';
import { SyncStoppedError } from './syncTable';

/** Fetches the referral rewards anew after a full run. Answered by the referral screens' side. */
export const refetchReferralHistorySeam = lateBound<() => Promise<unknown>>(async () => undefined);

// A run takes several requests, however little was saved.
const GATHER_SAVES = 400;
/** Other devices' changes may wait so long while the user goes on saving. */
const ASK_ALL_AFTER = 5 * 60_000;
/** After a failure, what is still to be sent waits so long for the next run, and twice as long after each further one. */
const TRY_AGAIN_AFTER = 60_000;

interface Run {
  id: string;
  done: Promise<RunResult>;
  resolve(result: RunResult): void;
  reject(error: unknown): void;
}

function createRun(): Run {
  let resolve!: Run['resolve'];
  let reject!: Run['reject'];
  const done = new Promise<RunResult>((onDone, onFailed) => {
    resolve = onDone;
    reject = onFailed;
  });
  // Often nobody waits; a failure is reported all the same.
  done.catch(() => undefined);
  return { id: uuid(), done, resolve, reject };
}

const note = (message: string, meta?: object) => {
  debugLog(message, meta).catch(() => undefined);
};

const sum = (result: RunResult, count: 'didPush' | 'didPull') =>
  Object.values(result).reduce((total, table) => total + table[count], 0);

/** Sees to it that one run goes at a time, and that nothing saved meanwhile has to wait for the next. */
export class SyncStore {
  /** A full run is going; it covers the screen. */
  showSyncDialog = false;
  syncingStatus = '';
  /** When the last good pass ended; 0 when there never was one, absent before it is read. */
  lastSyncTimestamp: number | undefined = undefined;
  /** When a pass through all tables last ended since the app started: only then is everything here. */
  lastPullTimestamp = 0;
  debugSyncIndicator = false;
  /** How many calls the current pass serves. */
  debugSyncCounter = 0;
  syncRequested = false;
  private syncProcess: Run | undefined = undefined;
  private lastRunId = '';
  private newsStart: number | undefined = undefined;
  private soon: ReturnType<typeof setTimeout> | undefined = undefined;
  /** The next pass may leave out the tables in which nothing was saved here. */
  private isSmall = false;
  private isOffline = false;
  private failures = 0;

  constructor() {
    makeAutoObservable<
      SyncStore,
      'syncProcess' | 'lastRunId' | 'soon' | 'isSmall' | 'isOffline' | 'failures'
    >(
      this,
      {
        syncRequested: false,
        syncProcess: false,
        lastRunId: false,
        soon: false,
        isSmall: false,
        isOffline: false,
        failures: false,
        syncId: false,
      },
      { autoBind: true },
    );
  }

  get syncId(): string {
    return this.lastRunId;
  }

  get debugSyncText(): string | undefined {
    return this.debugSyncCounter ? `Sync(calls: ${this.debugSyncCounter})` : undefined;
  }

  waitForSyncProcess(): Promise<RunResult> | undefined {
    return this.syncProcess?.done;
  }

  async init(): Promise<void> {
    this.syncingStatus = '';
  }

  setSyncStatus(status: string): void {
    this.syncingStatus = status;
  }

  setShowSyncDialog(isShown: boolean): void {
    this.showSyncDialog = isShown;
  }

  setDebugSyncIndicator(isOn: boolean): void {
    this.debugSyncIndicator = isOn;
  }

  async setLastSync(time: number): Promise<void> {
    await keyValueStore.setItem(AsyncStorageKeys.LAST_SYNC, String(time));
    runInAction(() => {
      this.lastSyncTimestamp = time;
    });
  }

  /** Since when things are news: a change may reach the server after its table was read, and before the run ended. */
  async getNewsStart(): Promise<number> {
    if (this.newsStart === undefined) {
      const stored = await keyValueStore.getItem(AsyncStorageKeys.LAST_SYNC_START);
      this.newsStart ??= Number.parseInt(stored ?? '0', 10) || 0;
    }
    return this.newsStart;
  }

  async setNewsStart(time: number): Promise<void> {
    this.newsStart = time;
    await keyValueStore.setItem(AsyncStorageKeys.LAST_SYNC_START, String(time));
  }

  async getLastSync(): Promise<number> {
    if (this.lastSyncTimestamp === undefined) {
      const stored = await keyValueStore.getItem(AsyncStorageKeys.LAST_SYNC);
      runInAction(() => {
        this.lastSyncTimestamp ??= Number.parseInt(stored ?? '0', 10) || 0;
      });
    }
    return this.lastSyncTimestamp ?? 0;
  }

  getLastSyncedText(locale: string, intl: IntlShape): string {
    if (!this.lastSyncTimestamp) return intl.formatMessage(settingsMessages.neverSynced);
    const when = formatRelativeDate(locale, new Date(this.lastSyncTimestamp));
    return `${intl.formatMessage(settingsMessages.lastSync)} ${when}`;
  }

  syncFireAndForget(): void {
    this.sync().catch(() => undefined);
  }

  /** After a local write: gathers quick saves into one run, which only sends them. */
  syncSoon(): void {
    // What counts are the failures that nobody's saves have brought about.
    this.failures = 0;
    this.syncIn(GATHER_SAVES);
  }

  /** Sends later what this run couldn't. */
  private tryAgain(): void {
    if (realm().hasUnpushed()) this.syncIn(TRY_AGAIN_AFTER * 2 ** Math.min(this.failures++, 6));
    else this.failures = 0;
  }

  private syncIn(delay: number): void {
    clearTimeout(this.soon);
    this.soon = undefined;
    // A returning network asks again.
    if (this.isOffline) return;
    this.soon = setTimeout(() => {
      this.soon = undefined;
      // Signed out meanwhile: the next login sends it.
      if (!getSessionState().sessionToken) return;
      // Ahead of now when the clock was set back: that may be by a year.
      const isRecent = Math.abs(Date.now() - this.lastPullTimestamp) < ASK_ALL_AFTER;
      this.request(false, isRecent).catch(() => undefined);
    }, delay);
  }

  /** What was written without a network goes out as soon as there is one again. */
  noteNetwork(isConnected: boolean): void {
    this.isOffline = !isConnected;
    if (isConnected && getSessionState().sessionToken && realm().hasUnpushed()) this.syncSoon();
  }

  /** Starts a run, or joins the one that is going, which then makes one more pass. */
  sync(full = false): Promise<RunResult> {
    return this.request(full, false);
  }

  private request(full: boolean, isSmall: boolean): Promise<RunResult> {
    note(`Sync requested. Full sync: ${full}`);
    clearTimeout(this.soon);
    this.soon = undefined;
    if (this.syncProcess) {
      note('Sync in progress. Waiting');
      this.debugSyncCounter++;
      this.isSmall = isSmall && (this.isSmall || !this.syncRequested);
      this.syncRequested = true;
      return this.syncProcess.done;
    }
    const run = createRun();
    this.syncProcess = run;
    this.isSmall = isSmall;
    this.lastRunId = run.id;
    this.showSyncDialog = full;
    note('Sync Start', { syncId: run.id });
    void this.run(run, full);
    return run.done;
  }

  /** The user's data was reset: what is still under way belongs to the account before. */
  forget(): void {
    const run = this.syncProcess;
    clearTimeout(this.soon);
    this.lastSyncTimestamp = undefined;
    this.lastPullTimestamp = 0;
    this.newsStart = undefined;
    if (!run) return;
    this.close(run);
    run.reject(new SyncStoppedError());
  }

  private async run(run: Run, full: boolean): Promise<void> {
    try {
      await oneAtATime('sync', () => this.makePasses(run, full));
    } catch (error) {
      const isCurrent = this.syncProcess === run;
      this.close(run);
      run.reject(error);
      if (isCurrent && !(error instanceof SyncStoppedError)) {
        note('Sync error', { syncId: run.id, error: asError(error).message });
        void logError(error, 'sync', { syncId: run.id });
        if (!isSessionExpiredError(error)) this.tryAgain();
      }
    }
    note('Sync End', { syncId: run.id });
    flushDebugLog().catch(() => undefined);
  }

  private close(run: Run): void {
    if (this.syncProcess !== run) return;
    this.syncProcess = undefined;
    this.showSyncDialog = false;
    this.debugSyncCounter = 0;
  }

  private beginPass(run: Run): void {
    if (this.syncProcess !== run) throw new SyncStoppedError();
    this.debugSyncCounter = 1;
    this.syncRequested = false;
  }

  private async makePasses(run: Run, full: boolean): Promise<void> {
    const syncId = run.id;
    const report = {
      setSyncStatus: (status: string) => {
        if (this.syncProcess === run) this.setSyncStatus(status);
      },
      setLastSync: async (time: number, startedAt?: number) => {
        if (this.syncProcess !== run) return;
        if (startedAt !== undefined) {
          await this.setNewsStart(startedAt);
          runInAction(() => {
            this.lastPullTimestamp = time;
          });
        }
        await this.setLastSync(time);
      },
    };
    let data = getSyncData();
    void logSyncStart(syncId, data, full);
    let pushed = 0;
    let pulled = 0;

    // What is saved during a first sync needn't bring everything a second time.
    for (let isFull = full; ; isFull = false) {
      this.beginPass(run);
      const before = getMaxUpdatedForRealmTables();
      note('Begin of sync iteration', {
        syncId,
        beginSyncData: data,
        beforeSyncMaxUpdated: before,
      });
      const result = await performSync(isFull, syncId, report, this.isSmall);
      if (this.syncProcess !== run) throw new SyncStoppedError();
      if (isFull) {
        // A side feature mustn't fail a login whose data has all come.
        refetchReferralHistorySeam.call().catch(error => logError(error, 'client'));
      }
      pushed += sum(result, 'didPush');
      pulled += sum(result, 'didPull');

      // What was edited during the pass counts as not yet pushed; after a first full run all that is here came from
      // the server.
      const wasEmpty = Object.values(before).every(updated => !updated);
      await setLastPushedTimestampForTables(
        isFull && wasEmpty ? getMaxUpdatedForRealmTables() : before,
      );
      if (this.syncProcess !== run) throw new SyncStoppedError();
      data = getSyncData();
      note('End of sync iteration', { syncId, endSyncData: data });

      if (!this.syncRequested) {
        // In the same turn as the check, so that no request falls between.
        this.close(run);
        // What is being typed has its own run ahead.
        if (!this.soon) this.tryAgain();
        run.resolve(result);
        // What doesn't come now comes when a screen shows it.
        fetchWantedImages().catch(() => undefined);
        void logSyncEnd(syncId, pushed, pulled, data, full);
        return;
      }
    }
  }
}

export const syncStore = new SyncStore();

/** Lets the models below and a returning network ask for syncs. The start-up calls this once. */
export function connectSync(): void {
  onRealmReset(syncStore.forget);
  requestSyncSeam.bind(syncStore.syncSoon);
  onNetworkState(syncStore.noteNetwork);
  ensureInvoiceInSyncSeam.bind(async remoteId => {
    const document = getInvoiceByRemoteId(remoteId);
    if (!document) throw new Error(`No document to sync: ${remoteId}`);
    await ensureInvoiceInSync(syncStore, document);
  });
}
