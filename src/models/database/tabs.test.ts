import 'fake-indexeddb/auto';
import init from '@sqlite.org/sqlite-wasm';
import { afterEach, expect, it, vi } from 'vitest';
import { browserStorage } from './browserStorage';
import { fillTables } from './fillTables';
import { RClient } from './index';
import { Store } from './store';

const FILE = 'tabs.realm';
const open: { close(): void }[] = [];

/** The same file in one more browser tab. */
async function openTab(schemaVersion = 1) {
  const storage = browserStorage(init);
  await storage.prepare(
    FILE,
    schemaVersion,
    (driver, slices) => fillTables(driver, [RClient], slices),
    async () => false,
  );
  const store = new Store(storage.open(FILE), {
    tables: [RClient],
    schemaVersion,
    onCommit: (rows, wasReset) => storage.committed!(FILE, rows, wasReset, schemaVersion),
    flushed: () => storage.flushed(FILE),
  });
  storage.watch!(FILE, ({ rows, wasReset }) => store.applyOutside(rows, wasReset));
  open.push(storage);
  return store;
}

const save = (store: Store, remoteId: string, billingName: string) =>
  store.write(w =>
    w.upsert(RClient, { remoteId, billingName, updated: new Date(), deleted: false }),
  );
const names = (store: Store) => store.all(RClient).map(client => client.billingName);

afterEach(async () => {
  vi.useRealTimers();
  for (const tab of open.splice(0)) tab.close();
  for (const { name } of await indexedDB.databases()) indexedDB.deleteDatabase(name!);
});

it('shows in one tab what another one saves, and ends equal after racing writes', async () => {
  const [one, two] = [await openTab(), await openTab()];
  const heard = vi.fn<() => void>();
  two.all(RClient).listen(heard);
  save(one, '1', 'Ann');
  await vi.waitFor(() => expect(names(two)).toEqual(['Ann']));
  expect(heard).toHaveBeenCalled();

  for (let i = 0; i < 30; i++) {
    save(one, '1', `one ${i}`);
    save(two, '1', `two ${i}`);
    if (i % 7 === 0) await new Promise(resolve => setTimeout(resolve, 1));
  }
  await Promise.all([one.flushed(), two.flushed()]);
  const third = await openTab();
  await vi.waitFor(() => {
    expect(names(one)).toEqual(names(third));
    expect(names(two)).toEqual(names(third));
  });
});

it('keeps an edit when another tab confirms the one before it', async () => {
  const [one, two] = [await openTab(), await openTab()];
  const sent = save(one, '1', 'sent');
  await vi.waitFor(() => expect(names(two)).toEqual(['sent']));
  await new Promise(resolve => setTimeout(resolve, 2));
  save(one, '1', 'typed since');
  two.write(writer => writer.confirm(RClient, sent, new Date()));

  await vi.waitFor(() => expect(names(two)).toEqual(['typed since']));
  await Promise.all([one.flushed(), two.flushed()]);
  for (const tab of [one, two, await openTab()]) {
    expect(names(tab)).toEqual(['typed since']);
    expect(tab.unpushed('RClient')).toEqual(['1']);
  }
});

it('keeps an edit when another tab has just brought the one before it together with the server’s', async () => {
  const [one, two] = [await openTab(), await openTab()];
  save(one, '1', 'new');
  await new Promise(resolve => setTimeout(resolve, 2));
  const sent = save(one, '1', 'sent');
  await vi.waitFor(() => expect(names(two)).toEqual(['sent']));
  await new Promise(resolve => setTimeout(resolve, 2));
  save(one, '1', 'typed since');
  two.write(writer => {
    const record = { ...sent, phone: '1', updated: new Date(0), updatedAt: new Date() };
    const merge = (here: typeof sent) => here;
    const timeOf = (updated: Date) => new Date(updated.getTime() + 1000);
    writer.receive(RClient, { record }, { merge, timeOf }, true);
  });
  await vi.waitFor(() => expect(names(two)).toEqual(['typed since']));
  expect(names(one)).toEqual(['typed since']);
});

it('empties the other tabs with this one, and stops their work', async () => {
  const [one, two] = [await openTab(), await openTab()];
  save(one, '1', 'Ann');
  await vi.waitFor(() => expect(names(two)).toEqual(['Ann']));
  const { generation } = two;
  one.reset();
  save(one, '2', 'Bob');
  await vi.waitFor(() => expect(names(two)).toEqual(['Bob']));
  expect(two.generation).toBeGreaterThan(generation);
});

it('starts from an image once there are many records, with all that came later', async () => {
  const first = await openTab();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  first.write(w => {
    for (let i = 0; i < 2500; i++) {
      w.upsert(RClient, { remoteId: `${i}`, updated: new Date(), deleted: false });
    }
  });
  vi.advanceTimersByTime(60_000);
  vi.useRealTimers();
  const getAll = vi.spyOn(IDBObjectStore.prototype, 'getAll');
  await vi.waitFor(async () => {
    getAll.mockClear();
    await openTab();
    expect(getAll.mock.contexts.map(store => (store as IDBObjectStore).name)).not.toContain('rows');
  });
  save(first, '7', 'Later');
  await first.flushed();
  const next = await openTab();
  expect(next.all(RClient).length).toBe(2500);
  expect(next.get(RClient, '7')!.billingName).toBe('Later');
});
