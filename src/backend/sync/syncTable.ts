import { logError } from '../../diagnostics/logError';
import { gt, type PulledRecord, type RecordStore, type RecordType } from '../../models/database';
import { InvalidRecordError } from '../../models/database/codec';
import type { SyncedModel } from './syncedModels';
import { isNetworkError, isSessionExpiredError } from '../errors';
import type { StoredObject } from '../records/classes';
import type { ServerData } from '../records/fetch';
import { decide, type LocalCopy, type ServerCopy } from './decide';
import type { Refusal, ServerRecords } from './serverRecords';
import type { PushAttempts, SyncMemory } from './syncMemory';

export interface SyncedRecord {
  remoteId: string;
  updated: Date;
  updatedAt?: Date | null;
}

export interface SyncedTable extends SyncedModel<SyncedRecord> {
  /** Under which name failures of single records are logged. */
  problemType?: string;
  /** How many records are made ready before they are sent; fewer where that takes long. */
  pushGroup?: number;
}

export interface SyncContext {
  database: RecordStore;
  server: ServerRecords;
  memory: SyncMemory;
  syncId: string;
  /** How far back each pull looks again, for saves that the server stamped before it showed them. */
  overlap?: number;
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

/** A copy of the server's that is to be stored here, and the edit that it was weighed against. */
interface Pulled {
  data: ServerData;
  expectedUpdated: Date | null;
}

const OVERLAP = 15_000;
const PUSH_GROUP = 100;
const WRITE_GROUP = 25;

const nextTurn = () => new Promise(resolve => setTimeout(resolve, 0));

function* groupsOf<T>(list: readonly T[], size: number): Generator<T[]> {
  for (let start = 0; start < list.length; start += size) yield list.slice(start, start + size);
}

const isAttempt = (attempts: PushAttempts, remoteId: string, updated: Date) =>
  attempts.get(remoteId)?.includes(updated.getTime()) ?? false;

function asServerCopy(data: ServerData, attempts: PushAttempts): ServerCopy {
  const { remoteId, updated, updatedAt } = data.serverChangedInfo;
  return { updated, updatedAt, isOwnAttempt: isAttempt(attempts, remoteId, updated) };
}

/** Brings one table and its class on the server into step: first everything new comes in, then edits go out. */
export async function syncTable(
  model: SyncedTable,
  label: string,
  isFull: boolean,
  context: SyncContext,
): Promise<TableResult> {
  const { database, server, memory, syncId } = context;
  const type = model.type as RecordType<SyncedRecord, 'updated' | 'remoteId'>;
  const table = type.name as Parameters<RecordStore['unpushed']>[0];
  const say = (status: string) => context.onStatus?.(status);
  const log = (message: string, meta: object = {}) => context.log?.(message, { syncId, ...meta });
  const { generation } = database;
  const checkGoing = () => {
    if (database.generation !== generation) throw new SyncStoppedError();
  };

  log(`Start sync for table: ${table}`);
  say(`→ ${label}`);

  let unpushed = new Set(database.unpushed(table));
  const localCopy = (remoteId: string): (LocalCopy & SyncedRecord) | undefined => {
    const record = database.get(type, remoteId);
    if (!record) return undefined;
    const wasSent = isAttempt(attempts, remoteId, record.updated);
    return { ...record, isUnpushed: unpushed.has(remoteId), wasSent };
  };

  const lastPush = await memory.getLastPush(table);
  const attempts = await memory.getAttempts(table);
  checkGoing();

  /** One record that can't travel must not keep all others from the server, or from this device. */
  function leaveBehind(error: unknown, remoteId?: string) {
    if (isNetworkError(error) || isSessionExpiredError(error)) throw error;
    logError(error, model.problemType ?? 'sync', { table, remoteId });
  }

  // Pull

  const pulledIds = new Set<string>();
  const pushIds = new Set<string>();
  const seenIds = new Set<string>();

  /** Converts and stores; an edit made here since the decision to pull stays and waits for its push. */
  async function store(pulled: readonly Pulled[]) {
    for (const group of groupsOf(pulled, WRITE_GROUP)) {
      // Thousands of records come in: let the user's taps in between.
      await nextTurn();
      const drafts: PulledRecord<SyncedRecord>[] = [];
      for (const { data, expectedUpdated } of group) {
        const { serverChangedInfo, parseObject } = data;
        const { remoteId } = serverChangedInfo;
        const local = database.get(type, remoteId);
        try {
          const record = await model.updateRealmFromParse(local, parseObject);
          if (record) drafts.push({ record, expectedUpdated });
        } catch (error) {
          leaveBehind(error, remoteId);
        }
      }
      checkGoing();
      database.write(writer => {
        for (const draft of drafts) {
          try {
            writer.upsertPulled(type, draft);
          } catch (error) {
            if (!(error instanceof InvalidRecordError)) throw error;
            leaveBehind(error, draft.record.remoteId);
          }
        }
      });
    }
  }

  async function pullPage(records: readonly ServerData[]) {
    unpushed = new Set(database.unpushed(table));
    // Two devices may have made the same setting; everybody takes the one that was saved last.
    const latest = new Map(records.map(data => [data.serverChangedInfo.remoteId, data]));
    const wanted: Pulled[] = [];
    for (const data of latest.values()) {
      const { remoteId } = data.serverChangedInfo;
      pulledIds.add(remoteId);
      const local = localCopy(remoteId);
      const step = decide(local, asServerCopy(data, attempts), isFull);
      // An edit of this device's own is weighed when it is sent, against the server's copy of that moment.
      if (step === 'push' || local?.isUnpushed) {
        pushIds.add(remoteId);
        continue;
      }
      seenIds.add(remoteId);
      if (step === 'pull') wanted.push({ data, expectedUpdated: local?.updated ?? null });
    }
    await store(wanted);
    return wanted.length;
  }

  // Without any record of the server's, the positions are those of data which is gone.
  const hasRecords = database.greatest(table, 'updatedAt') !== null;
  const pulledBefore = hasRecords ? await memory.getPulled(table) : undefined;
  const goesOnFrom = isFull && hasRecords ? await memory.getFullPull(table) : pulledBefore;
  const start = goesOnFrom && {
    updatedAt: goesOnFrom.updatedAt - (context.overlap ?? OVERLAP),
  };
  log('Table last server sync', { lastServerTime: start?.updatedAt });
  let stored = 0;
  let coming = server.changedAfter(model.ParseClassName, start);
  for (;;) {
    const { records, end, isLast } = await coming;
    checkGoing();
    if (!end) break;
    if (!isLast) {
      // Travels while this page is stored; a failure is met when its turn comes.
      coming = server.changedAfter(model.ParseClassName, end);
      coming.catch(() => undefined);
    }
    stored += await pullPage(records);
    say(`↓ ${pulledIds.size} ${label}`);
    // What the position promises has to be safe on disk first.
    await database.flushed();
    checkGoing();
    if (!(pulledBefore && pulledBefore.updatedAt > end.updatedAt)) {
      await memory.setPulled(table, end);
    }
    if (isFull) await memory.setFullPull(table, end);
    if (isLast) break;
  }
  if (stored > 0) say(`✓ ${stored} ${table}`);
  if (isFull) await memory.setFullPull(table, undefined);
  checkGoing();
  log('Pulled from Parse', { length: pulledIds.size, ids: [...pulledIds] });

  // Push

  unpushed = new Set(database.unpushed(table));
  const all = database.all(type);
  const changed = isFull ? all : all.filtered(gt('updated', new Date(lastPush)));
  for (const key of [...unpushed, ...changed.keys()]) if (!seenIds.has(key)) pushIds.add(key);
  const candidates = [...pushIds];
  log('Pulled from Realm', { length: candidates.length, ids: candidates });
  say(`⇣ ${candidates.length} ${label}`);

  const didPushIds: string[] = [];
  let weighed = 0;

  /** The server's new stamps, onto the records as they are stored by now. */
  function confirm(saved: readonly { object: StoredObject; updated: Date }[]) {
    checkGoing();
    database.write(writer => {
      for (const { object, updated } of saved) {
        const record = { remoteId: object.get('remoteId'), updatedAt: object.updatedAt! };
        writer.upsertPulled(type, { record, expectedUpdated: updated });
      }
    });
  }

  async function convert(local: SyncedRecord, existing?: StoredObject) {
    try {
      return await model.updateParseFromRealm(local, existing);
    } catch (error) {
      leaveBehind(error, local.remoteId);
      return undefined;
    }
  }

  async function push(remoteIds: readonly string[]) {
    const copies = await server.copiesOf(model.ParseClassName, remoteIds);
    checkGoing();
    unpushed = new Set(database.unpushed(table));
    const toPull: Pulled[] = [];
    const toPush: { object: StoredObject; updated: Date }[] = [];
    for (const remoteId of remoteIds) {
      const local = localCopy(remoteId);
      const copy = copies.get(remoteId);
      const step = decide(local, copy && asServerCopy(copy, attempts), isFull);
      if (copy && step === 'pull') {
        toPull.push({ data: copy, expectedUpdated: local?.updated ?? null });
      }
      if (local && step === 'push') {
        didPushIds.push(remoteId);
        const { isUnpushed: _, wasSent: __, ...record } = local;
        const object = await convert(record, copy?.parseObject);
        checkGoing();
        if (object) toPush.push({ object, updated: local.updated });
      }
      weighed++;
      if (weighed % 100 === 0) say(`${weighed}/${candidates.length} ⇌ ${label}`);
    }
    await store(toPull);
    for (const { data } of toPull) attempts.delete(data.serverChangedInfo.remoteId);
    if (toPush.length === 0) return;

    say(`↑ ${toPush.length} ${label}`);
    for (const { object, updated } of toPush) {
      const remoteId = object.get('remoteId');
      attempts.set(remoteId, [...(attempts.get(remoteId) ?? []).slice(-4), updated.getTime()]);
    }
    await memory.setAttempts(table, attempts);
    checkGoing();
    let refusals: Refusal[];
    try {
      refusals = await server.save(toPush.map(({ object }) => object));
    } catch (error) {
      // Some may have been saved all the same; they needn't travel again.
      confirm(toPush.filter(({ object }) => object.id && !object.dirty()));
      throw error;
    }
    for (const { object, error } of refusals) leaveBehind(error, object.get('remoteId'));
    const refused = new Set(refusals.map(({ object }) => object));
    confirm(toPush.filter(({ object }) => !refused.has(object)));
    for (const { object } of toPush) attempts.delete(object.get('remoteId'));
    await memory.setAttempts(table, attempts);
    say(`✓ ${toPush.length - refused.size} ${label}`);
  }

  for (const group of groupsOf(candidates, model.pushGroup ?? PUSH_GROUP)) await push(group);
  await database.flushed();
  checkGoing();

  log('Pushed to Parse result', { length: didPushIds.length, ids: didPushIds });
  log(`End sync for table: ${table}`);
  return {
    didPush: didPushIds.length,
    didPull: pulledIds.size,
    didPushIds,
    didPullIds: [...pulledIds],
  };
}
