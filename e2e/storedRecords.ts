import type { Page } from '@playwright/test';
import type { TestBackend } from '../local-backend/testClient.mjs';
import { expect } from './support';

type Records = Record<string, { remoteId: string }[]>;

/** Any of the settings that come with the first documents spares the questions after a sign-up. */
const usedBefore = {
  remoteId: 'locale.language',
  type: 'str',
  valStr: 'en-US',
  deleted: false,
  updated: new Date(),
};

/** Signs in with records that are on the device already, as after an earlier visit. */
export async function openWith(
  page: Page,
  backend: TestBackend,
  records: Records,
  copies = 1,
): Promise<void> {
  const all = { ...records, RSetting: [usedBefore, ...(records.RSetting ?? [])] };
  const rows = Object.entries(all).flatMap(([table, list]) =>
    list.map(record => [
      `${table}/${record.remoteId}`,
      // The store keeps dates as milliseconds.
      JSON.stringify(record, function (key, value) {
        return this[key] instanceof Date ? this[key].getTime() : value;
      }),
    ]),
  );
  const token = await backend.newGuest();
  await page.goto('/favicon.ico');
  await page.evaluate(
    async ({ token, rows, copies }) => {
      localStorage.setItem('@fm:sessionToken', token);
      const done = (request: IDBRequest | IDBTransaction) =>
        new Promise((resolve, reject) => {
          request.onerror = reject;
          if ('oncomplete' in request) request.oncomplete = resolve;
          else request.onsuccess = resolve;
        });
      const opening = indexedDB.open('fennimar/db.realm', 1);
      opening.onupgradeneeded = () => {
        opening.result.createObjectStore('rows');
        opening.result.createObjectStore('log', { autoIncrement: true });
        opening.result.createObjectStore('about');
      };
      await done(opening);
      const transaction = opening.result.transaction(['rows', 'about'], 'readwrite');
      transaction.objectStore('about').put(49, 'schemaVersion');
      const store = transaction.objectStore('rows');
      for (const [id = '', json = ''] of rows) {
        store.put(json, id);
        const [table, remoteId = ''] = id.split('/');
        for (let copy = 1; copy < copies && table === 'RInvoice'; copy += 1) {
          // A key of the same length in place of the old one.
          const key = `${copy}`.padStart(8, '0') + remoteId.slice(8);
          store.put(json.replace(remoteId, key), `${table}/${key}`);
        }
      }
      await done(transaction);
      opening.result.close();
    },
    { token, rows, copies },
  );
  await page.goto('/');
  // The bench calls this too, without the browser tests' longer waits.
  await expect(page.getByTestId('invoicesNavigator')).toBeVisible({ timeout: 60_000 });
}
