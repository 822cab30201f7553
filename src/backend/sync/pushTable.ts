import { eq, gt, or } from '../../models/database';
import { isNetworkError, isSessionExpiredError } from '../errors';
import type { StoredObject } from '../records/classes';
import type { PulledTable } from './pullTable';
import type { Refusal } from './serverRecords';
import { groupsOf, listed, type SyncedRecord, type TableRun } from './tableRun';

const PUSH_GROUP = 100;
const SLOW_GROUP = 5;
/** Before what failed is sent again. */
const PAUSE = 500;
/** A server that takes so long to fail isn't asked again in this run. */
const LONG = 30_000;
/** A server that fails at so many records is in trouble itself. */
const MOST_FAILURES = 5;
/** What was seen of the server's copies counts for so long: a device may fall asleep before it saves, for hours. */
const FRESH = 10_000;

/** Sends the edits made here, each brought together with the server's copy of that moment. Gives the ids of what was sent. */
export async function pushTable(
  run: TableRun,
  { pulledIds, start }: PulledTable,
): Promise<string[]> {
  const { model, label, isFull, database, server, clock, type, table, say, log } = run;
  const { checkGoing, isOnDisk, leaveBehind, store } = run;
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

  async function convert(version: SyncedRecord, existing?: StoredObject) {
    try {
      return await model.updateParseFromRealm(version, existing);
    } catch (error) {
      leaveBehind(error, version.remoteId);
      return undefined;
    }
  }

  async function push(remoteIds: readonly string[], looksBefore = 0): Promise<void> {
    const lookedAt = clock.now();
    // The device's clock may have been set since the last time: then its edits would seem hours older or newer.
    const [copies] = await Promise.all([
      server.copiesOf(model.ParseClassName, remoteIds),
      clock.ask(server.time),
    ]);
    checkGoing();
    await store([...copies.values()], true);

    const unpushed = new Set(database.unpushed(table));
    const leaving = remoteIds.filter(id => unpushed.has(id) || !copies.has(id));
    weighed += remoteIds.length;
    if (weighed % 100 === 0) say(`${weighed}/${candidates.size} ⇌ ${label}`);
    if (leaving.length === 0) return;

    didPushIds.push(...leaving);
    const sent = database.write(writer => leaving.map(id => writer.send(type, id, clock.timeOf)));
    const toPush: { object: StoredObject; version: SyncedRecord }[] = [];
    for (const { version, written } of sent) {
      const object = await convert(version, copies.get(version.remoteId)?.parseObject);
      checkGoing();
      if (!object) continue;
      model.noteWritten?.(object, written);
      toPush.push({ object, version });
    }
    if (toPush.length === 0) return;

    say(`↑ ${toPush.length} ${label}`);
    // Should the answer get lost, this device still has to know what it sent.
    await isOnDisk();
    checkGoing();
    // Each time with more patience, since some phones are as slow as that without having slept.
    const isStale = clock.now() - lookedAt > FRESH * 2 ** looksBefore;
    if (isStale && !model.isSlow) return push(remoteIds, looksBefore + 1);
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

  /** The server has failed at some of these, and doesn't say at which: that one stays here, and keeps nothing else back. */
  async function pushOneByOne(remoteIds: readonly string[], reason: unknown) {
    if (isNetworkError(reason)) throw reason;
    let failures = 0;
    for (const remoteId of remoteIds) {
      try {
        await push([remoteId]);
      } catch (error) {
        checkGoing();
        leaveBehind(error, remoteId);
        failures += 1;
        // It is no single record's fault.
        if (failures === MOST_FAILURES) throw error;
      }
    }
  }

  async function pushInAttempts(remoteIds: readonly string[]) {
    const began = Date.now();
    for (let attempt = 1; ; attempt += 1) {
      try {
        return await push(remoteIds);
      } catch (error) {
        checkGoing();
        if (isSessionExpiredError(error) || Date.now() - began > LONG) throw error;
        if (attempt === run.attempts) return pushOneByOne(remoteIds, error);
        await new Promise(resolve => setTimeout(resolve, attempt * PAUSE));
        checkGoing();
      }
    }
  }

  for (const group of groupsOf([...candidates], model.isSlow ? SLOW_GROUP : PUSH_GROUP)) {
    await pushInAttempts(group);
  }
  await isOnDisk();
  checkGoing();
  return [...new Set(didPushIds)];
}
