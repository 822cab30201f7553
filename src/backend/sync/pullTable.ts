import { eq, type RecordStore, RPullPosition } from '../../models/database';
import type { ServerData } from '../records/fetch';
import type { Position } from './serverRecords';
import { listed, type TableRun } from './tableRun';

const OVERLAP = 15_000;
const FULL_PULL = '/full';

/** Once a full run has been through all tables. One that is interrupted before goes on where it stopped. */
export function forgetFullPulls(database: RecordStore): void {
  const positions = database.all(RPullPosition);
  const keys = positions.keys().filter(key => key.endsWith(FULL_PULL));
  database.write(writer => {
    for (const key of keys) writer.remove(positions.filtered(eq('remoteId', key)));
  });
}

export interface PulledTable {
  pulledIds: ReadonlySet<string>;
  /** Where the pull began; absent when it fetched everything. */
  start?: Position;
}

/** Fetches what the server has new, a page at a time, and remembers after each how far it got. */
export async function pullTable(run: TableRun): Promise<PulledTable> {
  const { model, label, isFull, database, server, clock, type, table, say, log } = run;
  if (!clock.isKnown() && !clock.wasAsked()) await clock.ask(server.time);
  const pulledIds = new Set<string>();

  async function pullPage(records: readonly ServerData[]) {
    const unpushed = new Set(database.unpushed(table));
    // Two devices may have made the same setting; everybody takes the one that was saved last.
    const latest = new Map(records.map(data => [data.serverChangedInfo.remoteId, data]));
    const wanted = [...latest.values()].filter(({ serverChangedInfo }) => {
      const { remoteId, updatedAt } = serverChangedInfo;
      pulledIds.add(remoteId);
      // An edit is weighed when it is sent, against the server's copy of that moment.
      if (unpushed.has(remoteId)) return false;
      const known = database.get(type, remoteId)?.updatedAt;
      // The stamp of our own last save says nothing of what clients did between our look and that save.
      return isFull || !known || updatedAt >= known;
    });
    await run.store(wanted);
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
    const overlap = run.overlap ?? OVERLAP;
    const settled = (clock.serverTime(askedAt) ?? end.updatedAt) - overlap;
    return end.updatedAt <= settled ? end : { updatedAt: settled };
  }

  const remember = (position: Position) =>
    database.write(writer => {
      const next = { objectId: null, ...position };
      if (!(pulledBefore && pulledBefore.updatedAt > next.updatedAt)) {
        writer.upsert(RPullPosition, { ...next, remoteId: table });
      }
      if (isFull) writer.upsert(RPullPosition, { ...next, remoteId: fullPull });
    });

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
    run.checkGoing();
    if (!end) break;
    if (!isLast) coming = ask(end);
    stored += await pullPage(records);
    say(`↓ ${pulledIds.size} ${label}`);
    // What the position promises has to be safe on disk first.
    const isSafe = await run.isOnDisk();
    run.checkGoing();
    if (isSafe) remember(nextStart(end, askedAt));
    if (isLast) break;
  }
  const seenUntil = clock.serverTime(coming.askedAt);
  if (seenUntil) await run.settle(seenUntil);
  if (stored > 0) say(`✓ ${stored} ${table}`);
  log('Pulled from Parse', listed(pulledIds));
  return { pulledIds, start };
}
