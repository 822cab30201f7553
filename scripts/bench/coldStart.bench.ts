import type { Page } from '@playwright/test';
import { afterAll, beforeAll, it } from 'vitest';
import { startTestBackend, type TestBackend } from '../../local-backend/testing.mjs';
import { measure } from './measure';
import { openWithManyDocuments, slowDown, startWebApp } from './webApp';

let backend: TestBackend;
let app: Awaited<ReturnType<typeof startWebApp>>;

beforeAll(async () => {
  backend = await startTestBackend({ own: true });
  app = await startWebApp(backend.url);
});
afterAll(async () => {
  await app?.stop();
  await backend?.stop();
});

const visitFirst = (prepare?: (page: Page) => Promise<void>) => async () => {
  const page = await app.newPage();
  await prepare?.(page);
  await page.goto('/');
  await page.getByLabel('Login', { exact: true }).click();
  await page.close();
};

/** As after an update of the app that stores records differently. */
const forgetImage = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<void>(resolve => {
        const opening = indexedDB.open('fennimar/db.realm', 1);
        opening.onsuccess = () => {
          const transaction = opening.result.transaction('about', 'readwrite');
          transaction.objectStore('about').delete('image');
          transaction.objectStore('about').delete('imageLog');
          transaction.oncomplete = () => {
            opening.result.close();
            resolve();
          };
        };
      }),
  );

it('cold start', async () => {
  // "Before": the page fetched all at once, and everybody new waited two seconds for their flags.
  await measure('first visit until "Log In" (2.7 s before)', 3000, visitFirst(), 5);
  await measure('the same on a slow phone (10.8 s before)', 8000, visitFirst(slowDown), 3);

  // From here on nothing is synced: only the app's own work is measured.
  await backend.stop();
  const page = await app.newPage();
  await openWithManyDocuments(page);
  const start = async () => {
    await page.reload();
    await page.getByTestId('invoicesNavigator').waitFor();
  };
  await measure('start with 20,000 documents', 3000, start, 5);
  await forgetImage(page);
  await measure('the same without an image of them', 6000, start, 1);
});
