/*
 * Runs several stores over one IndexedDB file in a single process, each with its own storage
 * object, and checks that they end with the same records. A commit leaves a store through
 * `onCommit` and reaches the others through `watch` and `applyOutside`, so checks on another tab
 * have to wait for it, while a newly opened tab shows what storage holds. Failures come from spies
 * on the IndexedDB prototypes, which all tabs share.
 */
import 'fake-indexeddb/auto';
import init from '@sqlite.org/sqlite-wasm';
import { afterEach, expect, it, vi } from 'vitest';
import { browserStorage } from './browserStorage';
import { fillTables } from './fillTables';
import { RClient } from './index';
import { Store } from './store';
import { onDatabaseTrouble } from './trouble';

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
    onCommit: (rows, wasReset) => storage.committed!(FILE, rows, wasReset),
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

/**
 * Calls go through to the real method; the spy just keeps the connection each was made on. One
 * that has begun no transaction yet is unknown to `cutConnections`.
 */
const transactions = vi.spyOn(IDBDatabase.prototype, 'transaction');

/** What Safari does while the page is in the background. */
function cutConnections() {
  for (const connection of new Set(transactions.mock.contexts)) (connection as IDBDatabase).close();
}

/** Cuts the connection in the middle of the next commit, which the page hears nothing good of in any case. */
function cutDuringCommit(isWritten: boolean) {
  const { commit } = IDBTransaction.prototype;
  vi.spyOn(IDBTransaction.prototype, 'commit').mockImplementationOnce(function (
    this: IDBTransaction,
  ) {
    if (isWritten) {
      commit.call(this);
      // The microtask runs once the calling code has returned, so the swap wins over an
      // `oncomplete` set right after `commit()`. The data is stored, yet the page is told of an
      // abort.
      queueMicrotask(() => {
        this.oncomplete = () => this.onabort!(new Event('abort'));
      });
    } else {
      this.abort();
    }
    // `close` lets a transaction that is already committing finish, so in the written case the
    // data still lands; new transactions on this connection throw.
    this.db.close();
  });
}

/** Gives a way to let the tabs connect again. */
function refuseConnections() {
  // Affects just new connections: a tab that still has one goes on storing, which the tests below
  // rely on for `two`.
  const opening = vi.spyOn(IDBFactory.prototype, 'open').mockImplementation(() => {
    throw new DOMException('Connection lost', 'UnknownError');
  });
  return () => opening.mockRestore();
}

const troubles: string[] = [];
onDatabaseTrouble(trouble => troubles.push(trouble));

afterEach(async () => {
  vi.useRealTimers();
  troubles.length = 0;
  transactions.mockClear();
  // Closing comes first because a database can't be deleted while a connection to it is open.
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
    // Pauses at i = 0, 7, 14, 21 and 28, so rows from the other tab can arrive between bursts of
    // saves.
    if (i % 7 === 0) await new Promise(resolve => setTimeout(resolve, 1));
  }
  await Promise.all([one.flushed(), two.flushed()]);
  // Has only storage to read from, so it settles what the racing tabs must agree on; which save
  // wins is left open.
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
  // `updated` counts in milliseconds; without the wait both edits could carry the same time, and
  // it would not tell which is later.
  await new Promise(resolve => setTimeout(resolve, 2));
  save(one, '1', 'typed since');
  // Follows the save above with no `await` in between, before `two` can have heard of it: what it
  // confirms is the older version.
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
    // `merge` keeps the copy here, and the final `true` is `isAboutToGo`: without it `receive`
    // leaves a record with an unpushed edit alone.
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
  // Only these two are faked, so that a minute's worth of delayed work can be fired at once while
  // dates stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  first.write(w => {
    for (let i = 0; i < 2500; i++) {
      w.upsert(RClient, { remoteId: `${i}`, updated: new Date(), deleted: false });
    }
  });
  vi.advanceTimersByTime(60_000);
  vi.useRealTimers();
  const getAll = vi.spyOn(IDBObjectStore.prototype, 'getAll');
  // The image may be ready only some time after the timers fire, so new tabs are opened until one
  // reads no `rows`. Clearing the spy leaves out earlier attempts.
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

it.each([true, false])(
  'stores all in order when the connection is lost during a commit, with it written: %s',
  async isWritten => {
    const [one, two] = [await openTab(), await openTab()];
    for (const round of [1, 2, 3]) {
      cutDuringCommit(isWritten);
      save(one, '1', `lost ${round}`);
      save(one, '1', `typed at once ${round}`);
      save(one, `new ${round}`, 'Ann');
      await one.flushed();
      // For round 2 this is `typed at once 2`, `Ann`, `Ann`: record 1 was overwritten, and each
      // round adds one more.
      const last = [`typed at once ${round}`, ...Array(round).fill('Ann')];
      expect(names(await openTab())).toEqual(last);
      await vi.waitFor(() => expect(names(two)).toEqual(last));
    }
    expect(troubles).toEqual([]);
  },
);

it('does not run over what another tab wrote while there was no connection', async () => {
  const [one, two] = [await openTab(), await openTab()];
  const reconnect = refuseConnections();
  cutDuringCommit(false);
  save(one, '1', 'long ago');
  save(one, '2', 'mine');
  await vi.waitFor(() => expect(troubles).toContain('unsaved'));

  await new Promise(resolve => setTimeout(resolve, 2));
  save(two, '1', 'later');
  await two.flushed();
  // An open one would write its edit again.
  open.pop()!.close();
  reconnect();
  save(one, '3', 'next');
  await one.flushed();
  // Record 1 keeps the newer edit from `two`, though `one` gets its connection back afterwards
  // with an older one; the edits to other records get through.
  for (const tab of [one, await openTab()]) expect(names(tab)).toEqual(['later', 'mine', 'next']);
});

it('does not empty the records twice when the connection was lost after the first time', async () => {
  const [one, two] = [await openTab(), await openTab()];
  save(one, '1', 'Ann');
  await one.flushed();
  const reconnect = refuseConnections();
  // The reset does reach storage but is reported as aborted. Repeating it after reconnecting would
  // take Bob away as well.
  cutDuringCommit(true);
  one.reset();
  await vi.waitFor(() => expect(troubles).toContain('unsaved'));

  save(two, '2', 'Bob');
  await two.flushed();
  reconnect();
  save(one, '3', 'Cid');
  await one.flushed();
  for (const tab of [one, await openTab()]) expect(names(tab).toSorted()).toEqual(['Bob', 'Cid']);
});

it('hears of other tabs again after it has lost the connection', async () => {
  const [one, two] = [await openTab(), await openTab()];
  cutConnections();
  save(two, '1', 'Ann');
  await vi.waitFor(() => expect(names(one)).toEqual(['Ann']));
});

it('opens though the connection is lost while the records are read', async () => {
  save(await openTab(), '1', 'Ann');
  const { getAll } = IDBObjectStore.prototype;
  const reading = vi.spyOn(IDBObjectStore.prototype, 'getAll').mockImplementationOnce(function (
    this: IDBObjectStore,
    ...range
  ) {
    // The read under way can still finish, but any further transaction on this connection throws,
    // so opening has to connect anew.
    this.transaction.db.close();
    return getAll.apply(this, range);
  });
  expect(names(await openTab())).toEqual(['Ann']);
  reading.mockRestore();
});

it('writes nothing into the records of whoever came after the data was cleared', async () => {
  const tab = await openTab();
  save(tab, '1', 'Ann');
  await tab.flushed();
  cutConnections();
  // Not awaited: requests on one database are handled in order, so an attempt of `tab` to open it
  // again comes after the deletion.
  indexedDB.deleteDatabase(`fennimar/${FILE}`);
  save(tab, '2', 'Bob');
  await expect(tab.flushed()).rejects.toThrow('refuses');
  expect(await indexedDB.databases()).toEqual([]);

  const next = await openTab();
  save(tab, '3', 'Cid');
  await expect(tab.flushed()).rejects.toThrow('refuses');
  save(next, '4', 'Dora');
  await next.flushed();
  expect(names(await openTab())).toEqual(['Dora']);
  expect(names(tab)).toEqual(['Ann', 'Bob', 'Cid']);
});
