import { createInvoiceFromParseInvoice } from '../../src/backend/records/documents';
import { pullTable } from '../../src/backend/sync/pullTable';
import { pushTable } from '../../src/backend/sync/pushTable';
import { type SyncedRecord, type SyncedTable, tableRun } from '../../src/backend/sync/tableRun';
import { syncedTables } from '../../src/backend/sync/tables';
import { removeObjectPrototype } from '../../src/models/database/plainCopy';
import { RInvoice, RPullPosition } from '../../src/models/database/records';
import type { RecordType } from '../../src/models/database/schema';
import { Store } from '../../src/models/database/store';
import { type Entry, Table } from '../../src/models/database/table';
import { type File, memoryDriver } from './memoryDriver';
import { LOST, saved, serverFor } from './server';
import {
  type Device,
  ID,
  LONG_AGO,
  type Made,
  type Options,
  withDevice,
  type World,
} from './world';

const START = 1_700_000_000_000;

const tables = [RInvoice, RPullPosition] as unknown as RecordType<object, string>[];
const unused = { driver: memoryDriver('').driver };
const signature = tables.map(type => new Table(unused, type, () => undefined).signature).join('|');
const opened = memoryDriver(signature);
/** The app's own, which plays each device in turn. */
const store = new Store(
  { driver: opened.driver, rows: [], rowsVersion: null },
  { tables, schemaVersion: 1, flushed: async () => undefined },
);

export const documents: SyncedTable = {
  ...syncedTables.find(({ ParseClassName }) => ParseClassName === 'Invoice')!,
  // Without the notices and payment records that a document brings along.
  updateRealmFromParse: async (local, object) =>
    createInvoiceFromParseInvoice(
      object!,
      local ? removeObjectPrototype(local as RInvoice) : {},
    ) as SyncedRecord,
};

/** Records that were read from a file once needn't be read again. */
const read = new WeakMap<File, Map<string, Entry>>();

function open({ file }: Device) {
  opened.load(file);
  for (const table of store['tables'].values()) {
    table.forget();
    const entry = read.get(file)?.get(table.name);
    if (entry) table['remember'](entry);
  }
}

function close(): Pick<Device, 'file'> {
  const file = opened.file();
  const entries = [...store['tables'].values()].flatMap(table =>
    [...table['entries'].values()].map(entry => [table.name, entry] as const),
  );
  read.set(file, new Map(entries));
  return { file };
}

export function documentOf(device: Device): RInvoice {
  const known = read.get(device.file)?.get(RInvoice.name);
  if (known) return known.record as RInvoice;
  open(device);
  const document = store.get(RInvoice, ID)!;
  close();
  return document;
}

export const isUnpushed = ({ file }: Device) => file.RInvoice!.unpushed === 1;

/** Somebody changes the document on this device, and writes a value at a place. */
export function write(
  world: World,
  index: number,
  place: string,
  made: Made,
  change: (document: RInvoice) => Partial<RInvoice>,
): World {
  const device = world.devices[index]!;
  open(device);
  const before = store.get(RInvoice, ID)!;
  const updated = new Date(world.time + device.clock);
  store.write(writer => writer.upsert(RInvoice, { ...before, ...change(before), updated }));
  const all = { ...world.made, [place]: [...(world.made[place] ?? []), made] };
  return withDevice({ ...world, made: all }, index, close());
}

/** Chance gives each device its own stamps, and every story the same. */
function setChance(index: number) {
  let calls = 0;
  Math.random = () => 0.1 + index * 0.2 + calls++ * 0.01;
}

/** A clock whose error the device knows. */
const knownClock = (time: number, error: number) => ({
  now: () => time + error,
  load: async () => undefined,
  isKnown: () => true,
  wasAsked: () => true,
  ask: async () => undefined,
  hear: async () => undefined,
  serverTime: (at: number) => at - error,
  timeOf: (updated: Date) => new Date(updated.getTime() - error),
});

/** What the app's own sync does of a run, up to the save. */
async function run(world: World, index: number, isPush: boolean): Promise<World> {
  const device = world.devices[index]!;
  open(device);
  setChance(index);
  let flight: Device['flight'];
  let version: SyncedRecord | undefined;
  const context = {
    database: store,
    server: serverFor(world.server, changes => {
      flight = { changes, version: version as unknown as RInvoice };
    }),
    syncId: '',
    clock: knownClock(world.time, device.clock),
  };
  const heard: SyncedTable = {
    ...documents,
    updateParseFromRealm(local, object) {
      version = local;
      return documents.updateParseFromRealm(local, object);
    },
  };
  const table = tableRun(heard, '', false, context);
  try {
    const pulled = isPush && device.isTrying ? undefined : await pullTable(table);
    if (isPush) await pushTable(table, pulled ?? { pulledIds: new Set() });
  } catch (error) {
    if (error !== LOST) throw error;
  }
  return withDevice(world, index, { ...close(), flight, isTrying: false });
}

export const pull = (world: World, index: number) => run(world, index, false);
/** Looks up the server's copy; a save stays on its way. */
export const look = (world: World, index: number) => run(world, index, true);

/** The save arrives at the server. */
function arrive(world: World, index: number): World {
  const { changes } = world.devices[index]!.flight!;
  return { ...world, server: saved(world.server, changes, world.time) };
}

export function save(world: World, index: number): World {
  const device = world.devices[index]!;
  const { version } = device.flight!;
  open(device);
  store.write(writer => writer.confirm(RInvoice, version, new Date(world.time)));
  return withDevice(arrive(world, index), index, {
    ...close(),
    flight: undefined,
    isTrying: false,
  });
}

export const saveUnheard = (world: World, index: number): World =>
  withDevice(arrive(world, index), index, { flight: undefined, isTrying: true });

export async function sync(world: World, index: number): Promise<World> {
  const looked = await look(world, index);
  return looked.devices[index]!.flight ? save(looked, index) : looked;
}

export const startAnew = (world: World, index: number): World =>
  withDevice(world, index, {
    // Another object, so that its records are read anew.
    file: { ...world.devices[index]!.file },
    flight: undefined,
    isTrying: false,
  });

/** All devices have the document as the server has it. */
export async function startWorld({ devices: count, clocks }: Options): Promise<World> {
  const fields = {
    remoteId: ID,
    updated: START,
    deleted: false,
    createDate: new Date(LONG_AGO),
    docType: 0,
    title: 'Wall',
    subTotal: 1,
    taxAmount: 0,
    total: 1,
    balanceDue: 1,
    setting: { remoteId: 's', discountAmount: 0, depositType: 1, depositRate: 10 },
    items: [{ remoteId: 'x', rate: 1, quantity: 1, taxable: false }],
    photos: [],
    payments: [],
  };
  const devices = Array.from(
    { length: count },
    (_, index): Device => ({ file: {}, clock: clocks[index] ?? 0, isTrying: false }),
  );
  const server = { fields, updatedAt: START };
  let world: World = { time: START + 3_600_000, devices, server, made: {}, counts: {} };
  for (const index of devices.keys()) world = await pull(world, index);
  return world;
}
