import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { openWith } from '../../e2e/storedRecords';
import type { TestBackend } from '../../local-backend/testClient.mjs';
import { provideChromium } from '../lib/chromium.mjs';
import { exportWeb } from '../lib/exportWeb.mjs';
import { serveFolder } from '../testing/serveFolder';
import { generateData } from '../lib/generateData';

/** The exported app in a browser, without a backend: only the app's own work is measured. */
export async function startWebApp() {
  const folder = mkdtempSync(path.join(tmpdir(), 'fennimar-bench-'));
  const env = { EXPO_PUBLIC_LOCAL_BACKEND_URL: 'http://127.0.0.1:9' };
  const { code, output } = await exportWeb(folder, env);
  if (code !== 0) throw new Error(output);
  const site = await serveFolder(folder);
  const browser = await chromium.launch({ executablePath: await provideChromium() });
  return {
    newPage: () =>
      browser.newPage({ baseURL: site.address, serviceWorkers: 'block', locale: 'en-US' }),
    async stop() {
      await browser.close();
      site.stop();
      rmSync(folder, { recursive: true, force: true });
    },
  };
}

/** Opens the app with so many thousand documents on the device. */
export async function openWithManyDocuments(page: Page, thousands = 20) {
  const { documents, settings } = generateData({ documents: 500, clients: 400, now: new Date() });
  const backend = { newGuest: async () => 'r:bench' } as TestBackend;
  await openWith(page, backend, { RInvoice: documents, RSetting: settings }, thousands * 2);
}
