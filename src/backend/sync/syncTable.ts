import { logError } from '../../diagnostics/logError';
import {
  eq,
  gt,
  or,
  type Received,
  type RecordStore,
  type RecordType,
  RPullPosition,
  type Weighing,
} from '../../models/database';
import { isSame } from '../../models/layChanges';
import { InvalidRecordError } from '../../models/database/codec';
import { isNetworkError, isSessionExpiredError } from '../errors';
import type { StoredObject } from '../records/classes';
import type { ServerData } from '../records/fetch';
import { bringTogether, decide, type LayChanges } from './decide';
import type { serverClock } from './serverClock';
import type { Position, Refusal, ServerRecords } from './serverRecords';
import type { SyncedModel } from './syncedModels';

export interface SyncedRecord {
  remoteId: string;
  updated: Date;
  updatedAt?: Date | null;
  deleted?: boolean;
}

export interface SyncedTable extends SyncedModel<SyncedRecord> {
  /** How edits of two devices go together; without it, a record is one thing. */
  lay?: LayChanges<SyncedRecord>;
  /** Puts a copy right that this device saved while a client was changing the same record. */
  reconcile?(copy: SyncedRecord, sent: SyncedRecord): SyncedRecord;
  /** Under which name failures of single records are logged. */
  problemType?: string;
  /** How many records are made ready before they are sent; fewer where that takes long. */
  pushGroup?: number;
}

export interface SyncContext {
  database: RecordStore;
  server: ServerRecords;
  clock: ReturnType<typeof serverClock>;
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

const OVERLAP = 15_000;
const PUSH_GROUP = 100;
const WRITE_GROUP = 25;

const nextTurn = () => new Promise(resolve => setTimeout(resolve, 0));

function* groupsOf<T>(list: readonly T[], size: number): Generator<T[]> {
  for (let start = 0; start < list.length; start += size) yield list.slice(start, start + size);
}

/** For the debug log, which shall stay small: thousands of ids tell nobody anything. */
const listed = (ids: ReadonlySet<string>) => ({ length: ids.size, ids: [...ids].slice(0, 20) });

const FULL_PULL = '/full';

/** Once a full run has been through all tables. One that is interrupted before goes on where it stopped. */
export function forgetFullPulls(database: RecordStore): void {
  const positions = database.all(RPullPosition);
  const keys = positions.keys().filter(key => key.endsWith(FULL_PULL));
  database.write(writer => {
    for (const key of keys) writer.remove(positions.filtered(eq('remoteId', key)));
  });
}

/** Brings one table and its class on the server into step: first everything new comes in, then edits go out. */
export async function syncTable(
  model: SyncedTable,
  label: string,
  isFull: boolean,
  context: SyncContext,
): Promise<TableResult> {
  const { database, server, clock, syncId } = context;
  const type = model.type as RecordType<SyncedRecord, 'updatedAt'>;
  const table = type.name as Parameters<RecordStore['unpushed']>[0];
  const say = (status: string) => context.onStatus?.(status);
  const log = (message: string, meta: object = {}) => context.log?.(message, { syncId, ...meta });
  const { generation } = database;
  const checkGoing = () => {
    if (database.generation !== generation) throw new SyncStoppedError();
  };

  log(`Start sync for table: ${table}`);
  say(`→ ${label}`);

  /** One record that can't travel must not keep all others from the server, or from this device. */
  function leaveBehind(error: unknown, remoteId?: string) {
    if (isNetworkError(error) || isSessionExpiredError(error)) throw error;
    logError(error, model.problemType ?? 'sync', { table, remoteId });
  }

  const weighing: Weighing<SyncedRecord> = {
    weigh: edited => bringTogether(edited, model.lay),
    timeOf: clock.timeOf,
  };

  /** Converts and stores. With an edit made here, the server's copy only goes together when that is about to be sent. */
  async function store(copies: readonly ServerData[], isPushing = false) {
    for (const group of groupsOf(copies, WRITE_GROUP)) {
      // Thousands of records come in: let the user's taps in between.
      await nextTurn();
      const received: Received<SyncedRecord>[] = [];
      const reconciled: SyncedRecord[] = [];
      for (const { serverChangedInfo, parseObject } of group) {
        const { remoteId } = serverChangedInfo;
        const madeFrom = database.get(type, remoteId);
        try {
          const record = await model.updateRealmFromParse(madeFrom, parseObject);
          const isOwnSave = record && isSame(record.updatedAt, madeFrom?.updatedAt);
          const right = isOwnSave ? model.reconcile?.(record, madeFrom!) : record;
          if (record) received.push({ record: right ?? record, madeFrom });
          if (right && right !== record) reconciled.push(right);
        } catch (error) {
          leaveBehind(error, remoteId);
        }
      }
      checkGoing();
      database.write(writer => {
        for (const each of received) {
          try {
            writer.receive(type, each, isPushing ? weighing : undefined);
          } catch (error) {
            if (!(error instanceof InvalidRecordError)) throw error;
            leaveBehind(error, each.record.remoteId);
          }
        }
        for (const { remoteId } of reconciled) {
          const { updated } = database.get(type, remoteId)!;
          writer.upsert(type, { remoteId, updated: new Date(updated.getTime() + 1) });
        }
      });
    }
  }

  // Pull

  if (!clock.isKnown() && !clock.wasAsked()) await clock.ask(server.time);
  const pulledIds = new Set<string>();

  async function pullPage(records: readonly ServerData[]) {
    const unpushed = new Set(database.unpushed(table));
    // Two devices may have made the same setting; everybody takes the one that was saved last.
    const latest = new Map(records.map(data => [data.serverChangedInfo.remoteId, data]));
    const wanted = [...latest.values()].filter(({ serverChangedInfo }) => {
      const { remoteId } = serverChangedInfo;
      pulledIds.add(remoteId);
      const record = database.get(type, remoteId);
      const local = record ? { ...record, isUnpushed: unpushed.has(remoteId) } : undefined;
      return decide(local, serverChangedInfo, isFull) === 'pull';
    });
    await store(wanted);
    return wanted.length;
  }

  const fullPull = `${table}${FULL_PULL}`;
  const positionOf = (key: string): Position | undefined => {
    const position = database.get(RPullPosition, key);
    return position
      ? { updatedAt: position.updatedAt, objectId: position.objectId ?? undefined }
      : undefined;
  };
  const pulledBefore = positionOf(table);
  const start = isFull ? positionOf(fullPull) : pulledBefore;
  log('Table last server sync', { lastServerTime: start?.updatedAt });

  /** Where the next pull begins. A save may become visible a moment after its stamp: until then we look again. */
  function nextStart(end: Position, askedAt: number): Position {
    const overlap = context.overlap ?? OVERLAP;
    const settled = (clock.serverTime(askedAt) ?? end.updatedAt) - overlap;
    return end.updatedAt <= settled ? end : { updatedAt: settled };
  }

  const ask = (position?: Position) => {
    const askedAt = clock.now();
    const page = server.changedAfter(model.ParseClassName, position);
    // Travels while another page is stored; a failure is met when its turn comes.
    page.catch(() => undefined);
    return { askedAt, page };
  };
  let stored = 0;
  let coming = ask(start);
  for (;;) {
    const { askedAt } = coming;
    const { records, end, isLast } = await coming.page;
    checkGoing();
    if (!end) break;
    if (!isLast) coming = ask(end);
    stored += await pullPage(records);
    say(`↓ ${pulledIds.size} ${label}`);
    // What the position promises has to be safe on disk first.
    await database.flushed();
    checkGoing();
    const next = { objectId: null, ...nextStart(end, askedAt) };
    database.write(writer => {
      if (!(pulledBefore && pulledBefore.updatedAt > next.updatedAt)) {
        writer.upsert(RPullPosition, { ...next, remoteId: table });
      }
      if (isFull) writer.upsert(RPullPosition, { ...next, remoteId: fullPull });
    });
    if (isLast) break;
  }
  if (stored > 0) say(`✓ ${stored} ${table}`);
  log('Pulled from Parse', listed(pulledIds));

  // Push

  const candidates = new Set(database.unpushed(table));
  // What the server has never heard of, or lost, goes there again.
  if (isFull) {
    // What an interrupted run brought is known to be there.
    const unsure = start
      ? database.all(type).filtered(or(eq('updatedAt', null), gt('updatedAt', start.updatedAt)))
      : database.all(type);
    for (const key of unsure.keys()) if (!pulledIds.has(key)) candidates.add(key);
  }
  log('Pulled from Realm', listed(candidates));
  say(`⇣ ${candidates.size} ${label}`);

  const didPushIds: string[] = [];
  let weighed = 0;

  /** Where it matters which edit is the later one, a clock that may be wrong is compared with the server's. */
  async function compareClocks(copies: Map<string, ServerData>) {
    const isContested = [...copies].some(
      ([remoteId, { serverChangedInfo }]) =>
        database.get(type, remoteId)?.updatedAt?.getTime() !==
        serverChangedInfo.updatedAt.getTime(),
    );
    if (clock.isKnown() && !isContested) return;
    await clock.ask(server.time);
  }

  async function convert(version: SyncedRecord, existing?: StoredObject) {
    try {
      return await model.updateParseFromRealm(version, existing);
    } catch (error) {
      leaveBehind(error, version.remoteId);
      return undefined;
    }
  }

  async function push(remoteIds: readonly string[]) {
    const copies = await server.copiesOf(model.ParseClassName, remoteIds);
    await compareClocks(copies);
    checkGoing();
    await store([...copies.values()], true);

    const unpushed = new Set(database.unpushed(table));
    const leaving = remoteIds.filter(id => unpushed.has(id) || !copies.has(id));
    weighed += remoteIds.length;
    if (weighed % 100 === 0) say(`${weighed}/${candidates.size} ⇌ ${label}`);
    if (leaving.length === 0) return;

    didPushIds.push(...leaving);
    const versions = database.write(writer =>
      leaving.map(id => writer.send(type, id, clock.timeOf)),
    );
    const toPush: { object: StoredObject; version: SyncedRecord }[] = [];
    for (const version of versions) {
      const object = await convert(version, copies.get(version.remoteId)?.parseObject);
      checkGoing();
      if (object) toPush.push({ object, version });
    }
    if (toPush.length === 0) return;

    say(`↑ ${toPush.length} ${label}`);
    // Should the answer get lost, this device still has to know what it sent.
    await database.flushed();
    checkGoing();
    const confirm = (saved: typeof toPush) => {
      checkGoing();
      database.write(writer => {
        for (const { object, version } of saved) writer.confirm(type, version, object.updatedAt);
      });
    };
    const askedAt = clock.now();
    let refusals: Refusal[];
    try {
      refusals = await server.save(toPush.map(({ object }) => object));
    } catch (error) {
      // Some may have been saved all the same; they needn't travel again.
      confirm(toPush.filter(({ object }) => object.id && !object.dirty()));
      throw error;
    }
    const answeredAt = clock.now();
    for (const { object, error } of refusals) leaveBehind(error, object.get('remoteId'));
    const refused = new Set(refusals.map(({ object }) => object));
    const saved = toPush.filter(({ object }) => !refused.has(object));
    confirm(saved);
    const times = saved.flatMap(({ object }) => object.updatedAt?.getTime() ?? []);
    if (times.length > 0) {
      await clock.hear({
        least: askedAt - Math.min(...times),
        most: answeredAt - Math.max(...times),
      });
    }
    say(`✓ ${saved.length} ${label}`);
  }

  for (const group of groupsOf([...candidates], model.pushGroup ?? PUSH_GROUP)) await push(group);
  await database.flushed();
  checkGoing();

  log('Pushed to Parse result', listed(new Set(didPushIds)));
  log(`End sync for table: ${table}`);
  return {
    didPush: didPushIds.length,
    didPull: pulledIds.size,
    didPushIds,
    didPullIds: [...pulledIds],
  };
}
