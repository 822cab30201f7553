import { createHash } from 'node:crypto';
import type { ServerRecords } from '../../src/backend/sync/serverRecords';
import { pullTable } from '../../src/backend/sync/pullTable';
import { pushTable } from '../../src/backend/sync/pushTable';
import { type SyncedRecord, type SyncedTable, tableRun } from '../../src/backend/sync/tableRun';
import {
  createInvoiceFromParseInvoice,
  createParseInvoiceFromInvoice,
} from '../../src/backend/records/documents';
import { notesIn, noteWritten } from '../../src/backend/records/writtenFields';
import {
  getInvoiceTax,
  getInvoiceTotal,
  getRemainingBalance,
  getSubtotal,
} from '../../src/domain/calculation';
import { removeNilProperties } from '../../src/domain/nilProperties';
import type { CalculationDocument } from '../../src/domain/universalInvoice';
import { mergeRecord, toStoredRecord } from '../../src/models/database/codec';
import { removeObjectPrototype } from '../../src/models/database/plainCopy';
import { RInvoice, RPullPosition } from '../../src/models/database/records';
import type { RecordType } from '../../src/models/database/schema';
import { Store } from '../../src/models/database/store';
import { type Entry, Table } from '../../src/models/database/table';
import { mergeDocuments } from '../../src/models/documents/layDocumentChanges';
import { isSame } from '../../src/models/merging/values';
import { type File, memoryDriver } from './memoryDriver';
import { type Change, copyOf, LOST, saved, serverFor, type Stored } from './server';

export interface Options {
  devices: number;
  /** Between two steps, in milliseconds. Below a second, edits fall into the time that a merged version is stamped with. */
  tick: number;
  /** Adds a step in which minutes pass. */
  waits: boolean;
  /** A client's payment counts as an edit of the document, as the backend makes it. */
  payEdits: boolean;
  /** How far the clocks of the devices are wrong, in milliseconds; each device knows it. */
  clocks: readonly number[];
  /** No more of these in one story. */
  most: Readonly<Record<string, number>>;
  /** The kinds of steps to take; all when not given. */
  only?: readonly string[];
}

interface Device {
  file: File;
  /** A save on its way. */
  flight?: { changes: readonly Change[]; version: RInvoice };
  /** A save failed, and the same run tries again. */
  isTrying: boolean;
}

type Made = readonly [value: string, seen: string];

/** All that decides how a story goes on. Never changed, so that stories share what they have in common. */
export interface World {
  time: number;
  devices: readonly Device[];
  server: Stored;
  /** What was written at each place, in order, with the value that its author saw. */
  made: Readonly<Record<string, readonly Made[]>>;
  /** How often each did what. */
  counts: Readonly<Record<string, number>>;
}

export interface Step {
  tell: string;
  /** What stories with the same steps in another order have in common. */
  kind: string;
  take: (world: World) => World | Promise<World>;
}

const ID = 'd';
const NONE = 'none';
const START = 1_700_000_000_000;
/** Of no matter to any merge. */
const LONG_AGO = 1_500_000_000_000;
const MINUTES = 180_000;
const names = ['Phone', 'Tablet', 'Laptop'];
const tables = [RInvoice, RPullPosition] as unknown as RecordType<object, string>[];
const unused = { driver: memoryDriver('').driver };
const signature = tables.map(type => new Table(unused, type, () => undefined).signature).join('|');
const opened = memoryDriver(signature);
/** The app's own, which plays each device in turn. */
const store = new Store(
  { driver: opened.driver, rows: [], rowsVersion: null },
  { tables, schemaVersion: 1, flushed: async () => undefined },
);

const model = {
  type: RInvoice,
  ParseClassName: 'Invoice',
  updateParseFromRealm: (local: RInvoice, object: never) =>
    createParseInvoiceFromInvoice(removeNilProperties(local), object),
  updateRealmFromParse: async (local: RInvoice | null, object: never) =>
    createInvoiceFromParseInvoice(object, local ? removeObjectPrototype(local) : {}),
  merge: mergeDocuments,
  noteWritten,
  notesIn,
} as unknown as SyncedTable;

function figuresOf(document: RInvoice) {
  const calculated = document as CalculationDocument;
  return {
    subtotal: getSubtotal(calculated).toNumber(),
    taxAmount: getInvoiceTax(calculated).toNumber(),
    total: getInvoiceTotal(calculated).toNumber(),
    balanceDue: getRemainingBalance(calculated).toNumber(),
  };
}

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

const replaced = <T>(list: readonly T[], index: number, value: T) =>
  list.map((each, at) => (at === index ? value : each));

const lineOf = (remoteId: string, rate: number) => ({
  remoteId,
  rate,
  quantity: 1,
  taxable: false,
});

export function worldOf(options: Options) {
  const { tick, clocks } = options;
  /** Of edits made within a second of each other, only those made in the knowledge of the others have to stay. */
  const isOrdered = tick >= 1000;
  const clockOf = (device: number) => clocks[device] ?? 0;
  const later = (world: World, by = tick): World => ({ ...world, time: world.time + by });
  const withDevice = (world: World, index: number, device: Partial<Device>): World => ({
    ...world,
    devices: replaced(world.devices, index, { ...world.devices[index]!, ...device }),
  });
  const counted = (world: World, what: string): World => ({
    ...world,
    counts: { ...world.counts, [what]: (world.counts[what] ?? 0) + 1 },
  });

  /** Chance gives each device its own stamps, and every story the same. */
  function chanceOf(index: number) {
    let calls = 0;
    Math.random = () => 0.1 + index * 0.2 + calls++ * 0.01;
  }

  /** What the app's own sync does of a run, up to the save. */
  async function run(world: World, index: number, isPush: boolean): Promise<World> {
    const { time, server } = world;
    const device = world.devices[index]!;
    open(device);
    const now = () => time + clockOf(index);
    chanceOf(index);
    let flight: Device['flight'];
    let version: RInvoice | undefined;
    const records: ServerRecords = serverFor(server, changes => {
      flight = { changes, version: version! };
    });
    const context = {
      database: store,
      server: records,
      syncId: '',
      clock: {
        now,
        load: async () => undefined,
        isKnown: () => true,
        wasAsked: () => true,
        ask: async () => undefined,
        hear: async () => undefined,
        serverTime: (at: number) => at - clockOf(index),
        timeOf: (updated: Date) => new Date(updated.getTime() - clockOf(index)),
      },
    };
    const heard = {
      ...model,
      updateParseFromRealm(local: SyncedRecord, object: never) {
        version = local as unknown as RInvoice;
        return model.updateParseFromRealm(local, object);
      },
    };
    const tableOf = tableRun(heard, '', false, context);
    try {
      const pulled = isPush && device.isTrying ? undefined : await pullTable(tableOf);
      if (isPush) await pushTable(tableOf, pulled ?? { pulledIds: new Set() });
    } catch (error) {
      if (error !== LOST) throw error;
    }
    return withDevice(world, index, { ...close(), flight, isTrying: false });
  }

  const arrive = (world: World, index: number): World => {
    const { changes } = world.devices[index]!.flight!;
    return { ...world, server: saved(world.server, changes, world.time) };
  };

  function confirm(world: World, index: number): World {
    const device = world.devices[index]!;
    open(device);
    const { version } = device.flight!;
    store.write(writer => writer.confirm(RInvoice, version, new Date(world.time)));
    return withDevice(world, index, { ...close(), flight: undefined, isTrying: false });
  }

  async function sync(world: World, index: number): Promise<World> {
    const looked = await run(world, index, true);
    return looked.devices[index]!.flight ? confirm(arrive(looked, index), index) : looked;
  }

  const documentOf = ({ devices }: World, index: number) => {
    const { file } = devices[index]!;
    const known = read.get(file)?.get(RInvoice.name);
    if (known) return known.record as RInvoice;
    open(devices[index]!);
    const document = store.get(RInvoice, ID)!;
    close();
    return document;
  };

  function write(
    world: World,
    index: number,
    place: string,
    [value, seen]: Made,
    change: (document: RInvoice) => Partial<RInvoice>,
  ): World {
    open(world.devices[index]!);
    const before = store.get(RInvoice, ID)!;
    const updated = new Date(world.time + clockOf(index));
    store.write(writer => writer.upsert(RInvoice, { ...before, ...change(before), updated }));
    const made = { ...world.made, [place]: [...(world.made[place] ?? []), [value, seen] as const] };
    return withDevice({ ...world, made }, index, close());
  }

  const withLines = (document: RInvoice, items: readonly object[]): RInvoice => {
    const next = { ...document, items } as RInvoice;
    return { ...next, ...figuresOf(next) };
  };

  function stepsOf(world: World): Step[] {
    const steps: Step[] = [];
    const isLeft = (what: string) => (world.counts[what] ?? 0) < (options.most[what] ?? Infinity);
    const isEditLeft = isLeft('edit');
    const add = (kind: string, tell: string, take: Step['take']) => {
      if (!isLeft(kind) || (options.only && !options.only.includes(kind))) return;
      steps.push({ kind, tell, take: before => take(counted(later(before), kind)) });
    };

    world.devices.forEach((device, index) => {
      // Devices are alike: stories begin with the first.
      if (clocks.length === 0 && index > 0 && !world.counts[names[index - 1]!]) return;
      const name = names[index]!;
      const act = (kind: string, tell: string, take: Step['take']) =>
        add(kind, `${name} ${tell}`, before =>
          take({ ...before, counts: { ...before.counts, [name]: 1 } }),
        );
      const edit = (kind: string, tell: string, take: Step['take']) => {
        if (!isEditLeft) return;
        act(kind, tell, before => take(counted(counted(before, 'edit'), `${name} ${kind}`)));
      };
      const document = documentOf(world, index);
      const numberOf = (kind: string) => (world.counts[`${name} ${kind}`] ?? 0) + 1;

      const title = `${name[0]}${numberOf('title')}`;
      edit('title', `types the title ${title}`, before =>
        write(before, index, 'title', [title, document.title!], () => ({ title })),
      );
      // Typed and taken back before anybody heard of it, it is no edit.
      if (document.title !== 'Wall' && isOrdered && device.file.RInvoice!.unpushed !== 1) {
        edit('undo', 'types the first title again', before =>
          write(before, index, 'title', ['Wall', document.title!], () => ({ title: 'Wall' })),
        );
      }
      for (const { remoteId, rate } of document.items) {
        const price = (index + 1) * 100 + numberOf('price');
        edit('price', `sets the price of line ${remoteId} to ${price}`, before =>
          write(before, index, remoteId, [`${price}`, `${rate}`], now =>
            withLines(
              now,
              now.items.map(line => (line.remoteId === remoteId ? { ...line, rate: price } : line)),
            ),
          ),
        );
        edit('remove', `removes line ${remoteId}`, before =>
          write(before, index, remoteId, [NONE, `${rate}`], now =>
            withLines(
              now,
              now.items.filter(line => line.remoteId !== remoteId),
            ),
          ),
        );
      }
      const line = `${name[0]!.toLowerCase()}${numberOf('add')}`;
      const first = (index + 1) * 10 + numberOf('add');
      edit('add', `adds line ${line} for ${first}`, before =>
        write(before, index, line, [`${first}`, NONE], now =>
          withLines(now, [...now.items, lineOf(line, first)]),
        ),
      );

      const note = `${name} ${numberOf('cash')}`;
      edit('cash', 'notes a payment of 3 in cash', before =>
        write(before, index, note, [note, NONE], now => {
          const payment = {
            amount: 3,
            notes: note,
            paymentMethod: 'cash',
            date: new Date(LONG_AGO),
          };
          return withLines({ ...now, payments: [...now.payments, payment] } as RInvoice, now.items);
        }),
      );

      const noted = document.payments.find(({ notes }) => notes);
      if (noted) {
        edit('uncash', `removes the payment of ${noted.notes}`, before =>
          write(before, index, noted.notes!, [NONE, noted.notes!], now => {
            const payments = now.payments.filter(({ notes }) => notes !== noted.notes);
            return withLines({ ...now, payments }, now.items);
          }),
        );
      }

      act('sync', 'syncs', before => sync(before, index));
      act('pull', 'pulls, and then its network goes', before => run(before, index, false));
      if (device.flight) {
        act('save', 'saves what it has looked up', before => confirm(arrive(before, index), index));
        act('lose', 'saves what it has looked up, but the answer gets lost', before =>
          withDevice(arrive(before, index), index, { flight: undefined, isTrying: true }),
        );
      } else if (device.file.RInvoice!.unpushed === 1) {
        act('look', "looks up the server's copy, to save", before => run(before, index, true));
      }
      if (device.flight || device.isTrying) {
        act('restart', 'is started anew', before =>
          withDevice(before, index, {
            // Another object, so that its records are read anew.
            file: { ...before.devices[index]!.file },
            flight: undefined,
            isTrying: false,
          }),
        );
      }
    });

    const transactionId = `payment ${(world.counts.pay ?? 0) + 1}`;
    add('pay', 'the client pays 5', before => {
      const { fields } = before.server;
      const payment = { amount: 5, transactionId, paymentMethod: 'card', date: new Date(LONG_AGO) };
      const changes: Change[] = [
        ['add', 'payments', [payment]],
        ['set', 'balanceDue', (fields.balanceDue as number) - 5],
      ];
      if (options.payEdits) changes.push(['set', 'updated', before.time]);
      return { ...before, server: saved(before.server, changes, before.time) };
    });
    if (options.waits) {
      add('wait', 'minutes pass', before => ({
        ...later(before, MINUTES),
        // No answer comes after so long.
        devices: before.devices.map(device => ({ ...device, flight: undefined })),
      }));
    }
    return steps;
  }

  /** Somebody who saw this value wrote another in its place. */
  function isOvertaken(all: readonly Made[], end: unknown) {
    const at = all.findLastIndex(([value]) => value === end);
    return all.slice(at + 1).some(([, seen]) => seen === end);
  }

  /** What is wrong once nothing moves any more. */
  function faultOf(world: World): string | undefined {
    const documents = world.devices.map((_, index) => documentOf(world, index));
    const first = documents[0]!;
    const object = copyOf(world.server) as never;
    const there = mergeRecord(
      RInvoice.fields,
      null,
      createInvoiceFromParseInvoice(object, {}) as never,
      '',
    );
    for (const document of documents.slice(1)) {
      if (!isSame(document, first)) return 'the devices differ';
    }
    if (!isSame(there, first)) return 'the server has something else';
    if (world.devices.some(({ file }) => file.RInvoice!.unpushed === 1))
      return 'an edit is never sent';
    const paid = first.payments.map(payment => payment.transactionId ?? payment.notes!);
    const online = Array.from(
      { length: world.counts.pay ?? 0 },
      (_, index) => `payment ${index + 1}`,
    );
    const cash = Object.keys(world.made).filter(place => place.includes(' '));
    const stillNoted = cash.filter(place => world.made[place]!.at(-1)![0] !== NONE);
    if (!isSame(paid.sort(), [...online, ...stillNoted].sort())) {
      return paid.length > online.length + stillNoted.length
        ? 'a payment is there twice'
        : 'a payment is gone';
    }
    for (const [place, all] of Object.entries(world.made)) {
      if (cash.includes(place)) continue;
      const line = first.items.find(({ remoteId }) => remoteId === place);
      const end = place === 'title' ? first.title : line ? `${line.rate}` : NONE;
      const last = all.at(-1)![0];
      if (isOrdered ? last === end : !isOvertaken(all, end)) continue;
      if (place === 'title') return 'an older title has won';
      if (end === NONE) return 'a line is gone';
      return last === NONE ? 'a removed line is back' : 'an older price has won';
    }
    const { subtotal, taxAmount, total, balanceDue } = first;
    if (!isSame(figuresOf(first), { subtotal, taxAmount, total, balanceDue })) {
      return 'the figures are wrong';
    }
    return undefined;
  }

  /** The same for all worlds that go on alike: of times, only their order and long pauses count. */
  function keyOf(world: World): number {
    const { server, devices, made } = world;
    const texts = devices.map(({ file, flight, isTrying }) => {
      const { json, unpushed } = file.RInvoice!;
      const position = JSON.parse(file.RPullPosition!.json).updatedAt as number;
      const updatedAt = Number(/"updatedAt":(\d+)/.exec(json)?.[1]);
      const isBehind = [
        position < server.updatedAt,
        position < updatedAt,
        position === server.updatedAt,
      ];
      const sent = flight && [
        toStoredRecord(RInvoice.fields, flight.version as never),
        flight.changes,
      ];
      return `${json}${unpushed}${isTrying}${isBehind}${sent ? JSON.stringify(sent) : ''}`;
    });
    const last = isOrdered
      ? Object.entries(made).map(([place, all]) => [place, all.at(-1)![0]])
      : Object.entries(made);
    const text = `${texts.join('\n')}${JSON.stringify([
      server,
      last.sort(),
      Object.entries(world.counts)
        .filter(([name]) => name.includes(' ') || name in options.most || names.includes(name))
        .sort(),
    ])}`;
    const times = /\b17\d{11}\b/g;
    const found = [...new Set(text.match(times))].map(Number).sort((one, other) => one - other);
    const ranks = new Map<string, string>();
    let rank = 0;
    found.forEach((time, index) => {
      const pause = index > 0 ? time - found[index - 1]! : 0;
      rank += pause > 60_000 ? 1000 : 1;
      ranks.set(`${time}`, `t${rank}`);
    });
    const hash = createHash('md5')
      .update(text.replace(times, time => ranks.get(time)!))
      .digest();
    return hash.readUIntBE(0, 6);
  }

  async function start(): Promise<World> {
    const items = [lineOf('x', 1)];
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
      setting: { remoteId: 's', discountAmount: 0 },
      items,
      photos: [],
      payments: [],
    };
    const server = { fields, updatedAt: START };
    const device: Device = { file: {}, isTrying: false };
    const devices = Array.from({ length: options.devices }, () => device);
    let world: World = { time: START + 3_600_000, devices, server, made: {}, counts: {} };
    for (const index of devices.keys()) world = await run(world, index, false);
    return world;
  }

  return {
    start,
    stepsOf,
    faultOf,
    keyOf,
    sync: (world: World, index: number) => sync(later(world), index),
  };
}
