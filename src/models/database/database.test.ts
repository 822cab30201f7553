import 'fake-indexeddb/auto';
import {
  closeSync,
  mkdtempSync,
  openSync,
  readdirSync,
  readFileSync,
  statSync,
  writeFileSync,
  writeSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import init from '@sqlite.org/sqlite-wasm';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { browserStorage } from './browserStorage';
import {
  and,
  contains,
  deleteRealm,
  eq,
  isRealmEmpty,
  lt,
  not,
  onDatabaseTrouble,
  prepareDatabase,
  RClient,
  RDebugLog,
  RInvoice,
  RPullPosition,
  RSetting,
  realm,
  realmDebug,
} from './index';
import { nodeStorage } from './nodeStorage';
import { replaceStorage } from './realm';

const day = (n: number) => new Date(Date.UTC(2026, 0, n));
const client = (remoteId: string, billingName: string | null = null, updated = day(1)) => ({
  remoteId,
  billingName,
  updated,
  deleted: false,
});
const invoice = (remoteId: string, more: Partial<RInvoice> = {}): RInvoice => ({
  remoteId,
  updated: day(1),
  createDate: day(1),
  deleted: false,
  docType: 0,
  items: [],
  photos: [],
  payments: [],
  ...more,
});
const save = (...records: Partial<RInvoice>[]) =>
  realm().write(w => records.map(record => w.upsert(RInvoice, record)));
const saveClients = (...records: Partial<RClient>[]) =>
  realm().write(w => records.map(record => w.upsert(RClient, record)));

const openTabs: { close(): void }[] = [];
function openTab() {
  const tab = browserStorage(init);
  openTabs.push(tab);
  return tab;
}

afterEach(async () => {
  for (const tab of openTabs.splice(0)) tab.close();
  for (const { name } of await indexedDB.databases()) indexedDB.deleteDatabase(name!);
});

describe.each([
  ['Node', () => nodeStorage()],
  ['browser', openTab],
])('the record store on the %s engine', (_name, storage) => {
  beforeEach(async () => {
    replaceStorage(storage());
    await prepareDatabase();
  });

  it('keeps what an edit leaves out, clears what it empties and replaces lists whole', () => {
    const items = [
      { remoteId: 'i1', code: 'Labour', rate: 10 },
      { remoteId: 'i2', code: 'Pipe' },
    ];
    const setting = { remoteId: 's', comment: 'Thanks', estimateSignedAt: day(3) };
    save(invoice('a', { title: 'Wall', poNumber: '7', items, setting }));
    save({
      remoteId: 'a',
      poNumber: null,
      items: [{ remoteId: 'i1', rate: 12 }],
      setting: { remoteId: 's', comment: null },
    });

    const stored = realm().get(RInvoice, 'a')!;
    expect(stored).toMatchObject({ title: 'Wall', poNumber: null, createDate: day(1) });
    expect(stored.items).toMatchObject([{ code: 'Labour', rate: 12 }]);
    expect(stored.setting).toMatchObject({ comment: null, estimateSignedAt: day(3) });

    save({ remoteId: 'a', setting: { remoteId: 'other' } });
    expect(realm().get(RInvoice, 'a')!.setting!.estimateSignedAt).toBeNull();
  });

  it.each([
    ['a required field', { ...client('x'), updated: undefined }],
    ['a required list', { ...invoice('x'), items: undefined }],
    ['the right type', { ...client('x'), email: 5 as unknown as string }],
  ])('refuses a record without %s, and everything saved with it', (_what, record) => {
    const type = 'docType' in record ? RInvoice : RClient;
    expect(() =>
      realm().write(w => {
        w.upsert(RClient, client('first'));
        w.upsert(type as typeof RClient, record as Partial<RClient>);
      }),
    ).toThrow(/required|must be/);
    expect(isRealmEmpty()).toBe(true);
  });

  it.each([
    ['José García', 'jose garcia'],
    ['jose', 'José'],
    ['Παπαδόπουλος', 'παπαδοπουλοσ'],
    ['Семёнов', 'семенов'],
    ['IŞIK İnşaat', 'ışık inşaat'],
    ['株式会社ガード', 'ガード'],
    ['한국 상사', '상사'],
  ])('finds %s when somebody types %s', (name, typed) => {
    saveClients(client('1', name), client('2', 'Somebody else'));
    const found = realm().all(RClient).filtered(contains('billingName', typed));
    expect(found.keys()).toEqual(['1']);
  });

  it('finds text in any letter case, orders names as people do, and takes quotes for text', () => {
    saveClients(client('1', 'zoe'), client('2', 'ÜBER "Co"'), client('3', 'Ulm'), client('4'));
    const all = realm().all(RClient).sorted(['nameOrder', 'asc']);
    expect(all.map(c => c.remoteId)).toEqual(['4', '2', '3', '1']);
    expect(all.filtered(contains('billingName', 'über "')).map(c => c.remoteId)).toEqual(['2']);
    expect(all.filtered(contains('billingName', "' OR 1=1 --")).length).toBe(0);
    expect(() => all.filtered(eq('1=1 OR x' as 'deleted', 1))).toThrow('No such column');
  });

  it('treats a condition on an empty field as not met, and its opposite as met', () => {
    save(invoice('paid', { balanceDue: 0 }), invoice('due', { balanceDue: 5 }), invoice('empty'));
    const isPaid = lt<'balanceDue'>('balanceDue', 0.005);
    const all = realm().all(RInvoice);
    expect(all.filtered(isPaid).keys()).toEqual(['paid']);
    expect(all.filtered(and(eq('deleted', false), not(isPaid))).keys()).toEqual(['due', 'empty']);
    expect(all.sum('balanceDue')).toBe(5);
  });

  it('tells each list once a turn, and only of what concerns it', async () => {
    saveClients(client('1', 'Ann'), client('2', 'Bob'));
    await Promise.resolve();
    const named = (name: string) => realm().all(RClient).filtered(contains('billingName', name));
    const anns = vi.fn<() => void>();
    const bobs = vi.fn<() => void>();
    named('ann').listen(anns);
    const stop = named('bob').listen(bobs);

    saveClients({ remoteId: '1', phone: '1' });
    saveClients(client('3', 'Joanna'));
    await Promise.resolve();
    expect([anns.mock.calls.length, bobs.mock.calls.length]).toEqual([1, 0]);
    expect(named('ann').length).toBe(2);

    saveClients({ remoteId: '2', billingName: 'Rob' });
    await Promise.resolve();
    expect(bobs).toHaveBeenCalledTimes(1);
    stop();
    saveClients({ remoteId: '2', billingName: 'Bob' });
    await Promise.resolve();
    expect(bobs).toHaveBeenCalledTimes(1);
  });

  it('remembers edits until the server has confirmed exactly those', () => {
    const store = realm();
    saveClients(client('1', 'Ann'));
    expect(store.unpushed('RClient')).toEqual(['1']);

    // Edited again while the first edit was on its way.
    saveClients({ remoteId: '1', billingName: 'Anna', updated: day(2) });
    const confirm = (updated: Date) =>
      store.write(w => w.confirm(RClient, { ...store.get(RClient, '1')!, updated }));
    confirm(day(1));
    expect(store.hasUnpushed()).toBe(true);
    confirm(day(2));
    expect(store.hasUnpushed()).toBe(false);

    // What leaves `updated` alone belongs to this device.
    saveClients({ remoteId: '1', phone: '5' });
    expect(store.hasUnpushed()).toBe(false);
    expect(store.greatest('RClient', 'updated')).toEqual(day(2));
  });

  it('leaves an edit alone that was made while a pull was waiting for the network', () => {
    const store = realm();
    const pull = (name: string) =>
      store.write(w =>
        w.receive(RClient, { record: { ...client('1', name, day(5)), updatedAt: day(6) } }),
      );
    pull('Server');
    expect(store.get(RClient, '1')).toMatchObject({ billingName: 'Server' });
    expect(store.hasUnpushed()).toBe(false);

    saveClients({ remoteId: '1', billingName: 'Typed', updated: day(3) });
    pull('Server again');
    expect(store.get(RClient, '1')).toMatchObject({ billingName: 'Typed', updated: day(3) });
    expect(store.unpushed('RClient')).toEqual(['1']);
  });

  it('stores no character that the server refuses', () => {
    saveClients({ ...client('1', 'An\u0000na \ud83d'), billingAddress1: 'Road 1\n\tLeft 😀' });
    expect(realm().get(RClient, '1')).toMatchObject({
      billingName: 'Anna ',
      billingAddress1: 'Road 1\n\tLeft 😀',
    });
  });

  it('empties the user’s records and leaves the debug log', async () => {
    const { generation } = realm();
    save(invoice('a'));
    realmDebug().write(w => {
      w.upsert(RDebugLog, { timestamp: 1, message: 'old', meta: '{}' });
      w.upsert(RDebugLog, { timestamp: 2, message: 'new', meta: '{}' });
    });
    await deleteRealm();
    expect(isRealmEmpty()).toBe(true);
    expect(realm().generation).toBeGreaterThan(generation);

    const lines = realmDebug().all(RDebugLog);
    realmDebug().write(w => w.remove(lines.filtered(lt('timestamp', 2))));
    expect(lines.map(line => line.message)).toEqual(['new']);
  });
});

const notePosition = () =>
  realm().write(w => w.upsert(RPullPosition, { remoteId: 'RInvoice', updatedAt: 5 }));

describe('a browser tab', () => {
  const start = async () => {
    for (const tab of openTabs.splice(0)) tab.close();
    replaceStorage(openTab());
    await prepareDatabase();
  };

  it('finds everything again after a reload, edits still to be pushed included', async () => {
    await start();
    save(invoice('a', { title: 'Wall' }), invoice('b'));
    realm().write(w => {
      w.confirm(RInvoice, realm().get(RInvoice, 'b')!);
      w.remove(realm().all(RSetting));
    });
    await realm().flushed();

    await start();
    expect(realm().get(RInvoice, 'a')).toMatchObject({ title: 'Wall', createDate: day(1) });
    expect(realm().unpushed('RInvoice')).toEqual(['a']);

    await deleteRealm();
    await start();
    expect(isRealmEmpty()).toBe(true);
  });

  it('says so when the browser refuses to store, and stores it later', async () => {
    await start();
    const troubles: string[] = [];
    onDatabaseTrouble(trouble => troubles.push(trouble));
    const add = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
      throw new DOMException('Full', 'QuotaExceededError');
    });
    save(invoice('a'));
    await expect(realm().flushed()).rejects.toThrow('refuses');
    expect(troubles).toContain('unsaved');

    add.mockRestore();
    save(invoice('b'));
    await realm().flushed();
    await start();
    expect(realm().all(RInvoice).length).toBe(2);
  });

  /** What the app keeps in the browser, past the app. */
  async function change(store: string, act: (store: IDBObjectStore) => IDBRequest) {
    const opening = indexedDB.open('fennimar/db.realm');
    await vi.waitFor(() => expect(opening.readyState).toBe('done'));
    const request = act(opening.result.transaction(store, 'readwrite').objectStore(store));
    await vi.waitFor(() => expect(request.readyState).toBe('done'));
    opening.result.close();
    return request.result;
  }

  /** Readings of one value fail, and so do those of many values at once. */
  function breakReading(id: string) {
    const { get, getAll } = IDBObjectStore.prototype;
    const failed = (store: IDBObjectStore) => {
      const request = { error: new DOMException('Broken', 'DataError') } as IDBRequest;
      store.count().onsuccess = () => request.onerror!(new Event('error'));
      return request;
    };
    vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(function (
      this: IDBObjectStore,
      key,
    ) {
      return key === id ? failed(this) : get.call(this, key);
    });
    vi.spyOn(IDBObjectStore.prototype, 'getAll').mockImplementation(function (
      this: IDBObjectStore,
      ...range
    ) {
      return this.name === 'rows' ? failed(this) : getAll.apply(this, range);
    });
  }

  it.each([
    ['of broken text', () => change('rows', rows => rows.put('{"remoteId":"b', 'RInvoice/b'))],
    ['that the browser cannot read', async () => breakReading('RInvoice/b')],
  ])('opens all records but one %s, and says so once', async (_what, breakRecord) => {
    await start();
    save(invoice('a'), invoice('b'), invoice('c'));
    notePosition();
    await realm().flushed();
    await breakRecord();
    const tell = vi.fn<() => void>();
    onDatabaseTrouble(tell);
    for (const _start of [1, 2]) {
      await start();
      expect(realm().all(RInvoice).keys()).toEqual(['a', 'c']);
      expect(realm().unpushed('RInvoice')).toEqual(['a', 'c']);
      expect(realm().get(RPullPosition, 'RInvoice')).toBeNull();
    }
    vi.restoreAllMocks();
    expect(tell.mock.calls).toEqual([['damaged']]);
    expect(await change('rows', rows => rows.get('RInvoice/b'))).toMatch('{"remoteId":"b');
  });

  it('does not start empty when its records cannot be reached', async () => {
    await start();
    save(invoice('a'));
    await realm().flushed();
    const fail = vi.spyOn(IDBFactory.prototype, 'open').mockImplementation(() => {
      throw new DOMException('Internal error', 'UnknownError');
    });
    await expect(start()).rejects.toThrow('Internal error');
    expect(() => realm()).toThrow('before it was prepared');
    fail.mockRestore();
    await start();
    expect(realm().get(RInvoice, 'a')).toBeTruthy();
  });

  it('works without any storage, and says so', async () => {
    const tell = vi.fn<() => void>();
    onDatabaseTrouble(tell);
    const refuse = vi.spyOn(IDBFactory.prototype, 'open').mockImplementation(() => {
      throw new DOMException('Not allowed', 'SecurityError');
    });
    await start();
    refuse.mockRestore();
    save(invoice('a'));
    await realm().flushed();
    expect(realm().all(RInvoice).length).toBe(1);
    expect(tell.mock.calls).toEqual([['unstored']]);
  });

  it.each([
    ['cut short', (bytes: Uint8Array<ArrayBuffer>) => bytes.slice(0, bytes.length / 2)],
    [
      'damaged inside',
      (bytes: Uint8Array<ArrayBuffer>) => bytes.fill(7, bytes.length * 0.7, bytes.length * 0.8),
    ],
  ])('loses nothing when the image that it starts from is %s', async (_how, damage) => {
    await start();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    save(...Array.from({ length: 2100 }, (_, i) => invoice(`${i}`)));
    vi.advanceTimersByTime(60_000);
    vi.useRealTimers();
    const getImage = () => change('about', about => about.get('image'));
    const image = await vi.waitFor(async () => (await getImage()) ?? Promise.reject(new Error()));
    const file = new Blob([damage(new Uint8Array(await image.file.arrayBuffer()))]);
    await change('about', about => about.put({ ...image, file }, 'image'));

    const tell = vi.fn<() => void>();
    onDatabaseTrouble(tell);
    await start();
    await vi.waitFor(() => {
      expect(realm().all(RInvoice).toArray()).toHaveLength(2100);
      expect(realm().unpushed('RInvoice')).toHaveLength(2100);
    });
    expect(tell).not.toHaveBeenCalled();
    expect(await (await getImage())?.file.text()).not.toBe(await file.text());
  });
});

it.each([
  ['columns', '1:updated:updated|'],
  ['indexes', ''],
])('works %s that an update changed out anew before the first screen', async (_what, older) => {
  const folder = mkdtempSync(join(tmpdir(), 'records-'));
  replaceStorage(nodeStorage(folder));
  save(...Array.from({ length: 300 }, (_, i) => invoice(`${i}`, { total: 2 })));
  replaceStorage(nodeStorage(folder));
  const ask = (sql: string) => {
    const file = new DatabaseSync(join(folder, 'db.realm'));
    try {
      return Object.values(file.prepare(sql).get() ?? {})[0] as string;
    } finally {
      file.close();
    }
  };
  const signature = ask('SELECT signature FROM about');
  const columnsOnly = signature.replaceAll(/:[^:|]*(\||$)/g, ':updated$1');
  if (older) ask('UPDATE RInvoice SET total = NULL RETURNING 1');
  ask(`UPDATE about SET signature = '${older || columnsOnly}' RETURNING 1`);
  ask('DROP INDEX RInvoice_0');

  await prepareDatabase();
  expect(ask('SELECT signature FROM about')).toBe(signature);
  expect(ask("SELECT name FROM sqlite_master WHERE name = 'RInvoice_0'")).toBe('RInvoice_0');
  expect(realm().all(RInvoice).sum('total')).toBe(600);
});

it('sets a damaged file aside and goes on with a fresh one', () => {
  const folder = mkdtempSync(join(tmpdir(), 'records-'));
  writeFileSync(join(folder, 'db.realm'), 'This was a database once. '.repeat(500));
  const trouble = vi.fn<() => void>();
  onDatabaseTrouble(trouble);
  replaceStorage(nodeStorage(folder));
  save(invoice('a'));
  expect(realm().all(RInvoice).length).toBe(1);
  expect(trouble).toHaveBeenCalledWith('damaged');
  expect(readdirSync(folder).some(name => name.startsWith('db.realm.damaged'))).toBe(true);
});

it('leaves nothing readable on the device once an account has gone', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'records-'));
  writeFileSync(join(folder, 'db.realm'), 'Anna Berg owes 300. '.repeat(500));
  replaceStorage(nodeStorage(folder));
  save(invoice('a', { title: 'Anna Berg' }));
  await deleteRealm();
  const left = readdirSync(folder).map(name => readFileSync(join(folder, name), 'latin1'));
  expect(left.join()).not.toContain('Anna');
  save(invoice('b'));
  expect(realm().all(RInvoice).length).toBe(1);
});

it('replaces a file that turns out damaged while the app runs', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'records-'));
  replaceStorage(nodeStorage(folder));
  const comment = 'A long note. '.repeat(200);
  const setting = { remoteId: 's', comment };
  save(...Array.from({ length: 500 }, (_, i) => invoice(`${i}`, { setting })));
  notePosition();
  replaceStorage(nodeStorage(folder));

  const path = join(folder, 'db.realm');
  const file = openSync(path, 'r+');
  const half = Math.floor(statSync(path).size / 2);
  writeSync(file, Buffer.alloc(20_000, 7), 0, 20_000, half);
  closeSync(file);

  const { generation } = realm();
  expect(() => realm().all(RInvoice).toArray()).toThrow(/malformed/);
  await Promise.resolve();
  save(invoice('new'));
  expect(realm().get(RInvoice, 'new')).toBeTruthy();
  // Edits that nobody else has are lost only where the file is damaged.
  expect(realm().unpushed('RInvoice').length).toBeGreaterThan(450);
  // The next sync, even one in the background, has to bring all the others again.
  expect(realm().get(RPullPosition, 'RInvoice')).toBeNull();
  expect(realm().generation).toBeGreaterThan(generation);
  expect(readdirSync(folder).some(name => name.startsWith('db.realm.damaged'))).toBe(true);
});
