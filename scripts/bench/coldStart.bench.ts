import type { Page } from '@playwright/test';
import { afterAll, beforeAll, it } from 'vitest';
import { measure } from './measure';
import { openWithManyDocuments, startWebApp } from './webApp';

let app: Awaited<ReturnType<typeof startWebApp>>;

beforeAll(async () => {
  app = await startWebApp();
});
afterAll(() => app?.stop());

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
  await measure(
    'first screen at the first visit',
    3000,
    async () => {
      const page = await app.newPage();
      await page.goto('/');
      await page.getByLabel('Login', { exact: true }).waitFor();
      await page.close();
    },
    5,
  );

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
