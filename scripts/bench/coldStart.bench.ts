import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import { afterAll, beforeAll, it } from 'vitest';
import { openWith } from '../../e2e/storedRecords';
import type { TestBackend } from '../../local-backend/testClient.mjs';
import { provideChromium } from '../lib/chromium.mjs';
import { exportWeb } from '../lib/exportWeb.mjs';
import { serveFolder } from '../testing/serveFolder';
import { generateData } from './generateData';
import { measure } from './measure';

const folder = mkdtempSync(path.join(tmpdir(), 'fennimar-bench-'));
let site: Awaited<ReturnType<typeof serveFolder>>;
let browser: Browser;

beforeAll(async () => {
  // Nobody answers there: only the app's own work is measured.
  const env = { EXPO_PUBLIC_LOCAL_BACKEND_URL: 'http://127.0.0.1:9' };
  const { code, output } = await exportWeb(folder, env);
  if (code !== 0) throw new Error(output);
  site = await serveFolder(folder);
  browser = await chromium.launch({ executablePath: await provideChromium() });
});
afterAll(async () => {
  await browser?.close();
  site?.stop();
  rmSync(folder, { recursive: true, force: true });
});

const newPage = () =>
  browser.newPage({ baseURL: site.address, serviceWorkers: 'block', locale: 'en-US' });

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
      const page = await newPage();
      await page.goto('/');
      await page.getByLabel('Login', { exact: true }).waitFor();
      await page.close();
    },
    5,
  );

  const { documents, settings } = generateData({ documents: 500, clients: 400, now: new Date() });
  const page = await newPage();
  const backend = { newGuest: async () => 'r:bench' } as TestBackend;
  await openWith(page, backend, { RInvoice: documents, RSetting: settings }, 40);
  const start = async () => {
    await page.reload();
    await page.getByTestId('invoicesNavigator').waitFor();
  };
  await measure('start with 20,000 documents', 3000, start, 5);
  await forgetImage(page);
  await measure('the same without an image of them', 6000, start, 1);
});
