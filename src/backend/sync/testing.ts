import { startTestBackend, type TestBackend } from '../../../local-backend/testing.mjs';
import { mainTables, RClient, RInvoice, RSetting } from '../../models/database';
import { nodeStorage } from '../../models/database/nodeStorage';
import { Store } from '../../models/database/store';
import { clientModel, invoiceModel, settingModel } from './syncedModels';
import { Parse } from '../parse';
import type { StoredObject } from '../records/classes';
import { initializeParse } from '../session';
import { parseRecords, type ServerRecords } from './serverRecords';
import { type SyncedTable, syncTable } from './syncTable';
import { syncMemory } from './syncMemory';

const asTables = (...models: unknown[]) => models as SyncedTable[];
const tables = asTables(settingModel, invoiceModel, clientModel);
export const documentsTable = asTables(invoiceModel);
export const smallTables = asTables(settingModel, clientModel);

/** Where the network may fail: on the way there, or on the way back with the work done. */
export type Failure = 'before' | 'after';

interface PlannedFailure {
  kind: Failure;
  /** How many calls go well first. */
  after?: number;
  /** Only calls of this kind count. */
  call?: keyof ServerRecords;
}

/** The same changes in an object of its own. */
function resend(object: StoredObject): StoredObject {
  const copy = new Parse.Object(object.className, object.attributes);
  if (object.id) copy.id = object.id;
  return copy;
}

function unreliable(server: ServerRecords) {
  let planned: PlannedFailure | undefined;
  const call = async <T>(
    name: keyof ServerRecords,
    work: (losesAnswer: boolean) => Promise<T>,
  ): Promise<T> => {
    let fails: Failure | undefined;
    if (planned && (!planned.call || planned.call === name)) {
      planned.after = (planned.after ?? 0) - 1;
      if (planned.after < 0) {
        fails = planned.kind;
        planned = undefined;
      }
    }
    if (fails === 'before') throw new Error('Network request failed');
    const result = await work(fails === 'after');
    if (fails === 'after') throw new Error('Network request failed');
    return result;
  };
  const unreliableServer: ServerRecords = {
    changedAfter: (...args) => call('changedAfter', () => server.changedAfter(...args)),
    copiesOf: (...args) => call('copiesOf', () => server.copiesOf(...args)),
    save: objects =>
      call('save', losesAnswer =>
        // With the answer lost, these objects must not hear of their new stamps either.
        server.save(losesAnswer ? objects.map(resend) : objects),
      ),
  };
  return {
    server: unreliableServer,
    fail(failure?: PlannedFailure) {
      planned = failure;
    },
  };
}

function memoryKeyValue() {
  const values = new Map<string, string>();
  return {
    getItem: async (key: string) => values.get(key) ?? null,
    setItem: async (key: string, value: string) => void values.set(key, value),
    removeItem: async (key: string) => void values.delete(key),
  };
}

function openStore(): Store {
  return new Store(nodeStorage().open('db.realm'), {
    tables: Object.values(mainTables),
    schemaVersion: 49,
    flushed: async () => undefined,
  });
}

/** One phone of an account, with its own records, clock and luck. */
export function createDevice(sessionToken: string) {
  const database = openStore();
  const memory = syncMemory(memoryKeyValue());
  const network = unreliable(parseRecords(sessionToken));
  let clockOffset = 0;
  const now = () => new Date(Date.now() + clockOffset);

  return {
    sessionToken,
    database,
    network,
    /** Sets the device's clock wrong by so many milliseconds. */
    setClock(offset: number) {
      clockOffset = offset;
    },

    saveClient: (remoteId: string, billingName: string) =>
      database.write(writer =>
        writer.upsert(RClient, { remoteId, billingName, deleted: false, updated: now() }),
      ),
    client: (remoteId: string) => database.get(RClient, remoteId),
    deleteClient: (remoteId: string) =>
      database.write(writer => writer.upsert(RClient, { remoteId, deleted: true, updated: now() })),

    saveSetting: (remoteId: string, valStr: string) =>
      database.write(writer =>
        writer.upsert(RSetting, { remoteId, valStr, type: 'str', deleted: false, updated: now() }),
      ),
    setting: (remoteId: string) => database.get(RSetting, remoteId)?.valStr,

    saveDocument: (remoteId: string, title: string) =>
      database.write(writer =>
        writer.upsert(RInvoice, {
          remoteId,
          title,
          docType: 0,
          createDate: now(),
          deleted: false,
          updated: now(),
          items: [],
          photos: [],
          payments: [],
        }),
      ),
    documentTitle: (remoteId: string) => database.get(RInvoice, remoteId)?.title,

    /** What a run of the engine does, for a few tables. */
    async sync({ isFull = false, onStatus, only = tables }: SyncOptions = {}) {
      const server = network.server;
      const context = { database, server, memory, syncId: 'test', overlap: 200, onStatus };
      const before = only.map(({ type }) => database.greatest(type.name as never, 'updated'));
      const results = [];
      for (const table of only) {
        results.push(await syncTable(table, table.type.name.slice(1), isFull, context));
      }
      for (const [index, { type }] of only.entries()) {
        const time = before[index];
        if (time) await memory.setLastPush(type.name, time.getTime());
      }
      return results;
    },
  };
}

interface SyncOptions {
  only?: readonly SyncedTable[];
  isFull?: boolean;
  onStatus?: (status: string) => void;
}

export type Device = ReturnType<typeof createDevice>;

export async function startSyncBackend(): Promise<TestBackend> {
  const backend = await startTestBackend();
  initializeParse();
  Parse.serverURL = `${backend.url}/parse`;
  // One failure is a failure: the stories decide how often the network fails.
  Parse.CoreManager.set('REQUEST_ATTEMPT_LIMIT', 1);
  return backend;
}

/** Devices that are signed in to one new account. */
export async function devicesSharing(backend: TestBackend, count: number): Promise<Device[]> {
  const sessionToken = await backend.newGuest();
  return Array.from({ length: count }, () => createDevice(sessionToken));
}
