import { logError } from '../../diagnostics/logError';
import { type Received, type RecordStore, type RecordType } from '../../models/database';
import { InvalidRecordError } from '../../models/database/codec';
import type { Rules } from '../../models/merging/edits';
import type { Note, Write } from '../../models/merging/writes';
import { isNetworkError, isSessionExpiredError } from '../errors';
import type { StoredObject } from '../records/classes';
import type { ServerData } from '../records/fetch';
import type { serverClock } from './serverClock';
import type { ServerRecords } from './serverRecords';
import type { SyncedModel } from './syncedModels';

export interface SyncedRecord {
  remoteId: string;
  updated: Date;
  updatedAt?: Date | null;
  deleted?: boolean;
}

export interface SyncedTable extends SyncedModel<SyncedRecord> {
  /** How edits of two devices go together; without it, a record is one thing. */
  merge?: Rules<SyncedRecord>['merge'];
  isNeeded?: Rules<SyncedRecord>['isNeeded'];
  /** When the values of the server's object were written, where it can tell of more than its last edit. */
  notesIn?(object: StoredObject): Note[];
  noteWritten?(object: StoredObject, written: readonly Write[]): void;
  /** Under which name failures of single records are logged. */
  problemType?: string;
  /** Making one ready to be sent takes long, as with an image that has to be there first. */
  isSlow?: boolean;
}

export interface SyncContext {
  database: RecordStore;
  server: ServerRecords;
  clock: ReturnType<typeof serverClock>;
  syncId: string;
  /** How far back each pull looks again, for saves that the server stamped before it showed them. */
  overlap?: number;
  /** How often edits are sent, each time together with what is there by then, before the run fails; once if not given. */
  attempts?: number;
  onStatus?: (status: string) => void;
  log?: (message: string, meta?: object) => void;
}

export interface TableResult {
  didPush: number;
  didPull: number;
  didPushIds: string[];
  didPullIds: string[];
}

/** The data was reset, so that what this run still holds belongs to nobody here any more. */
export class SyncStoppedError extends Error {
  constructor() {
    super('Sync stopped: the data on this device was reset');
  }
}

const WRITE_GROUP = 25;

const nextTurn = () => new Promise(resolve => setTimeout(resolve, 0));

export function* groupsOf<T>(list: readonly T[], size: number): Generator<T[]> {
  for (let start = 0; start < list.length; start += size) yield list.slice(start, start + size);
}

/** For the debug log, which shall stay small: thousands of ids tell nobody anything. */
export const listed = (ids: ReadonlySet<string>) => ({
  length: ids.size,
  ids: [...ids].slice(0, 20),
});

/** What pulling and pushing one table have in common: above all, how copies of the server's are stored here. */
export function tableRun(model: SyncedTable, label: string, isFull: boolean, context: SyncContext) {
  const { database, server, clock, syncId, overlap, attempts = 1 } = context;
  const type = model.type as RecordType<SyncedRecord, 'updatedAt'>;
  const table = type.name as Parameters<RecordStore['unpushed']>[0];
  const say = (status: string) => context.onStatus?.(status);
  const log = (message: string, meta: object = {}) => context.log?.(message, { syncId, ...meta });
  const { generation } = database;
  const checkGoing = () => {
    if (database.generation !== generation) throw new SyncStoppedError();
  };

  /**
   * Waits until all that was stored is on disk. False in a browser without room, which has told the user so: what he
   * writes then is safe nowhere but on the server, and has to go there all the same.
   */
  const isOnDisk = () =>
    database.flushed().then(
      () => true,
      () => false,
    );

  /** One record that can't travel must not keep all others from the server, or from this device. */
  function leaveBehind(error: unknown, remoteId?: string) {
    if (isNetworkError(error) || isSessionExpiredError(error)) throw error;
    void logError(error, model.problemType ?? 'sync', { table, remoteId });
  }

  const { merge, isNeeded } = model;
  const rules: Rules<SyncedRecord> = { merge, isNeeded, timeOf: clock.timeOf };

  /** Converts and stores. A copy is only brought together with an edit made here when that `isAboutToGo` there. */
  async function store(copies: readonly ServerData[], isAboutToGo = false) {
    for (const group of groupsOf(copies, WRITE_GROUP)) {
      // Thousands of records come in: let the user's taps in between.
      await nextTurn();
      const received: Received<SyncedRecord>[] = [];
      for (const { serverChangedInfo, parseObject } of group) {
        const { remoteId } = serverChangedInfo;
        const madeFrom = database.get(type, remoteId);
        try {
          const record = await model.updateRealmFromParse(madeFrom, parseObject);
          if (record) received.push({ record, madeFrom, notes: model.notesIn?.(parseObject) });
        } catch (error) {
          leaveBehind(error, remoteId);
        }
      }
      checkGoing();
      database.write(writer => {
        for (const each of received) {
          try {
            writer.receive(type, each, rules, isAboutToGo);
          } catch (error) {
            if (!(error instanceof InvalidRecordError)) throw error;
            leaveBehind(error, each.record.remoteId);
          }
        }
      });
    }
  }

  /** The pull has seen all that the server had by then. */
  async function settle(seenUntil: number) {
    for (const group of groupsOf(database.watched(table), WRITE_GROUP)) {
      await nextTurn();
      checkGoing();
      database.write(writer => writer.settle(type, group, seenUntil));
    }
  }

  return {
    model,
    label,
    isFull,
    database,
    server,
    clock,
    overlap,
    attempts,
    type,
    table,
    say,
    log,
    checkGoing,
    isOnDisk,
    leaveBehind,
    store,
    settle,
  };
}

export type TableRun = ReturnType<typeof tableRun>;
