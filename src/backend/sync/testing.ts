import { startTestBackend, type TestBackend } from '../../../local-backend/testing.mjs';
import { RClient, type RecordType, RInvoice, RSetting, storedTypes } from '../../models/database';
import { nodeStorage } from '../../models/database/nodeStorage';
import { Store } from '../../models/database/store';
import { layDocumentChanges } from '../../models/documents/layDocumentChanges';
import { Parse } from '../parse';
import type { StoredObject } from '../records/classes';
import { initializeParse } from '../session';
import { parseRecords, savesOf, type ServerRecords } from './serverRecords';
import { serverClock } from './serverClock';
import { forgetFullPulls, syncTable } from './syncTable';
import { syncMemory } from './syncMemory';
import { syncedTables } from './tables';

const tablesOf = (...classNames: string[]) =>
  syncedTables.filter(({ ParseClassName }) => classNames.includes(ParseClassName));
/** Enough for most stories. */
const tables = tablesOf('Setting', 'Invoice', 'Client');
export const documentsTable = tablesOf('Invoice');

/** Where the network may fail: on the way there, or on the way back with the work done. */
export type Failure = 'before' | 'after';

interface PlannedFailure {
  kind: Failure;
  /** How many calls go well first. */
  after?: number;
  /** Only calls of this kind count. */
  call?: keyof ServerRecords;
}

/** Saves the same changes without the objects hearing of it. */
async function saveUnheard(objects: readonly StoredObject[], sessionToken: string) {
  const { request } = Parse.CoreManager.getRESTController();
  for (const { method, path, body } of objects.flatMap(savesOf)) {
    await request(method, path, body, { sessionToken });
  }
  return [];
}

function unreliable(sessionToken: string) {
  const server = parseRecords(sessionToken);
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
        losesAnswer ? saveUnheard(objects, sessionToken) : server.save(objects),
      ),
    time: server.time,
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
  };
}

function openStore(): Store {
  return new Store(nodeStorage().open('db.realm'), {
    tables: storedTypes,
    schemaVersion: 49,
    flushed: async () => undefined,
  });
}

type SyncedType<T extends object> = RecordType<T, string>;

/** One phone of an account, with its own records, clock and luck. */
export function createDevice(sessionToken: string) {
  const database = openStore();
  const memory = syncMemory(memoryKeyValue());
  let network = unreliable(sessionToken);
  let clockOffset = 0;
  let ago = 0;
  const clock = serverClock(memory, () => Date.now() + clockOffset);

  /** What a screen does when it saves. */
  const save = <T extends { remoteId: string }>(type: SyncedType<T>, record: Partial<T>): T =>
    database.write(writer => {
      const updated = new Date(Date.now() + clockOffset - ago);
      return writer.upsert(type, { deleted: false, ...record, updated } as Partial<T>);
    });

  return {
    sessionToken,
    database,
    save,
    get network() {
      return network;
    },
    /** After the session has ended: the records stay, the session is a new one. */
    signIn(token: string) {
      network = unreliable(token);
    },
    /** The app is closed and opened again: only what is in the file is known. */
    restart() {
      for (const table of database['tables'].values()) table.forget();
    },
    /** Sets the device's clock wrong by so many milliseconds. */
    setClock(offset: number) {
      clockOffset = offset;
    },
    /** What is saved from now on was typed so many milliseconds ago. */
    setPast(milliseconds: number) {
      ago = milliseconds;
    },

    saveClient: (remoteId: string, billingName: string) => save(RClient, { remoteId, billingName }),
    client: (remoteId: string) => database.get(RClient, remoteId),
    deleteClient: (remoteId: string) => save(RClient, { remoteId, deleted: true }),

    saveSetting: (remoteId: string, valStr: string) =>
      save(RSetting, { remoteId, valStr, type: 'str' }),
    setting: (remoteId: string) => database.get(RSetting, remoteId)?.valStr,

    saveDocument: (remoteId: string, title: string) =>
      save(RInvoice, {
        docType: 0,
        createDate: new Date(),
        items: [],
        photos: [],
        payments: [],
        total: 0,
        balanceDue: 0,
        setting: { remoteId: `${remoteId}-setting` },
        ...database.get(RInvoice, remoteId),
        remoteId,
        title,
      }),
    document: (remoteId: string) => database.get(RInvoice, remoteId),
    documentTitle: (remoteId: string) => database.get(RInvoice, remoteId)?.title,

    /** A document as the editor holds it: its own copy, whatever a sync brings meanwhile. */
    open(remoteId: string) {
      let before = database.get(RInvoice, remoteId)!;
      let mine = before;
      return {
        type(fields: Partial<RInvoice>) {
          mine = { ...mine, ...fields };
        },
        get document() {
          return mine;
        },
        save() {
          const stored = database.get(RInvoice, remoteId)!;
          mine = before = save(RInvoice, layDocumentChanges(before, mine, stored));
        },
      };
    },

    /** What a run of the engine does, for a few tables. */
    async sync({ isFull = false, onStatus, only = tables }: SyncOptions = {}) {
      const server = network.server;
      const context = { database, server, clock, syncId: 'test', overlap: 200, onStatus };
      const results = [];
      for (const table of only) {
        results.push(await syncTable(table, table.type.name.slice(1), isFull, context));
      }
      if (isFull) forgetFullPulls(database);
      return results;
    },
  };
}

interface SyncOptions {
  only?: typeof syncedTables;
  isFull?: boolean;
  onStatus?: (status: string) => void;
}

export type Device = ReturnType<typeof createDevice>;

export async function startSyncBackend(): Promise<TestBackend> {
  const backend = await startTestBackend();
  initializeParse();
  Parse.serverURL = `${backend.url}/parse`;
  return backend;
}

/** Devices that are signed in to one new account. */
export async function devicesSharing(backend: TestBackend, count: number): Promise<Device[]> {
  const sessionToken = await backend.newGuest();
  return Array.from({ length: count }, () => createDevice(sessionToken));
}

/** A person who pays and signs on a document's web page, whatever the owner does meanwhile. */
export function clientOf(sessionToken: string, isEdit = false) {
  const { copiesOf } = parseRecords(sessionToken);
  const change = async (remoteId: string, write: (document: StoredObject) => void) => {
    const found = (await copiesOf('Invoice', [remoteId])).get(remoteId);
    if (!found) return false;
    write(found.parseObject);
    // Some of what the backend does for a client counts as an edit of the document.
    if (isEdit) found.parseObject.set('updated', Date.now());
    await found.parseObject.save(null, { sessionToken });
    return true;
  };
  return {
    /** Gives false for a document that the client can't know yet. */
    pay: (remoteId: string, amount: number, transactionId: string) =>
      change(remoteId, document => {
        document.add('payments', {
          amount,
          transactionId,
          paymentMethod: 'card',
          date: new Date(),
        });
        document.set('balanceDue', (document.get('balanceDue') ?? 0) - amount);
      }),
    sign: (remoteId: string, name: string) =>
      change(remoteId, document => {
        document.set('signature', name);
        document.set('setting.estimateSignedText', name);
      }),
  };
}

/** Ends a session on the server, as support or a changed password does. */
export async function endSession(sessionToken: string): Promise<void> {
  const session = new Parse.Query(Parse.Session).equalTo('sessionToken', sessionToken);
  const found = await session.first({ sessionToken }).catch(() => undefined);
  await found?.destroy({ sessionToken });
}
