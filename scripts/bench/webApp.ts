import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { openWith } from '../../e2e/storedRecords';
import type { TestBackend } from '../../local-backend/testClient.mjs';
import { needChromium, provideChromium } from '../lib/chromium.mjs';
import { compressWeb, exportWeb } from '../lib/exportWeb.mjs';
import { serveFolder } from '../testing/serveFolder';
import { generateData } from '../lib/generateData';

/** The exported app in a browser. Without a backend only the app's own work is measured. */
export async function startWebApp(backendUrl = 'http://127.0.0.1:9') {
  const folder = mkdtempSync(path.join(tmpdir(), 'fennimar-bench-'));
  const { code, output } = await exportWeb(folder, { EXPO_PUBLIC_LOCAL_BACKEND_URL: backendUrl });
  if (code !== 0) throw new Error(output);
  await compressWeb(folder);
  const site = await serveFolder(folder);
  await provideChromium();
  const browser = await chromium.launch({ executablePath: needChromium() });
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

/** A processor four times slower than this one, behind 1.6 Mbit/s. */
export async function slowDown(page: Page) {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await tools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 200_000,
    uploadThroughput: 90_000,
  });
}

/** Opens the app with so many thousand documents on the device. */
export async function openWithManyDocuments(page: Page, thousands = 20) {
  const { documents, settings } = generateData({ documents: 500, clients: 400, now: new Date() });
  const backend = { newGuest: async () => 'r:bench' } as TestBackend;
  await openWith(page, backend, { RInvoice: documents, RSetting: settings }, thousands * 2);
}
