import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import type { Page } from '@playwright/test';
import { serveFolder } from '../scripts/testing/serveFolder';
import { expect, logIn, seen, sessionOf, test } from './support';

test.use({ serviceWorkers: 'allow' });
/** Ends when the browser holds all of the app's files. */
const keptByBrowser = (page: Page) =>
  page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated');

async function writeNote(page: Page, text: string) {
  await seen(page, 'Invoice notes').click();
  await seen(page, 'Invoice notes field').fill(text);
  await seen(page, 'Invoice notes back').click();
}

test('starts without a network after one visit, and keeps and sends what was written there', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await writeNote(page, 'Written with a network');
  await page.getByTestId('invoiceBackButton').click();
  await keptByBrowser(page);

  await setOffline(true);
  for (const address of ['/payments', '/invoices']) await page.goto(address);
  await page.getByText('INV0001').first().click();
  await writeNote(page, 'Written on the train');
  // What draws the page was never needed before.
  await page.getByTestId('invoicePreviewTab').click();
  await expect(page.frameLocator('iframe').getByText('Written on the train').last()).toBeVisible();

  await page.reload();
  await expect(page).toHaveURL(/\/invoice\//);
  await expect(page.getByText('Written on the train').filter({ visible: true })).toBeVisible();

  await setOffline(false);
  const stored = async () => {
    const headers = {
      'X-Parse-Application-Id': 'fennimar-local',
      'X-Parse-Session-Token': await sessionOf(page),
    };
    return (await fetch(`${backend.url}/parse/classes/Invoice`, { headers })).text();
  };
  await expect.poll(stored).toContain('Written on the train');
});

/** A published copy of the app that can be changed. */
async function publishCopy() {
  const folder = mkdtempSync(path.join(tmpdir(), 'fennimar-published-'));
  cpSync(process.env.FENNIMAR_E2E_WEB ?? 'dist-web', folder, {
    recursive: true,
    filter: name => !name.endsWith('.br'),
  });
  const { address, stop } = await serveFolder(folder);
  return {
    address,
    read: (name: string) => readFileSync(path.join(folder, name), 'utf8'),
    write: (name: string, text: string) => writeFileSync(path.join(folder, name), text),
    stop() {
      stop();
      rmSync(folder, { recursive: true });
    },
  };
}

test('takes a new version only once all of it is there', async ({ page }) => {
  const site = await publishCopy();
  try {
    await page.goto(site.address);
    await keptByBrowser(page);
    const askForNewVersion = () =>
      page.evaluate(async () => {
        const registration = await navigator.serviceWorker.getRegistration();
        await registration?.update();
        const worker = registration?.installing;
        if (!worker) return 'nothing new';
        return new Promise(resolve => {
          const check = () => {
            if (['activated', 'redundant'].includes(worker.state)) resolve(worker.state);
          };
          worker.onstatechange = check;
          // It may have got there before anybody listened.
          check();
        });
      });

    // The new list of files is published before the files.
    const index = site.read('index.html').replace('<body>', '<body class="new">');
    const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(index));
    const checksum = `sha256-${Buffer.from(digest).toString('base64')}`;
    const worker = site.read('offlineWorker.js');
    site.write('offlineWorker.js', worker.replace(/"\/": "[^"]*"/, `"/": "${checksum}"`));
    expect(await askForNewVersion()).toBe('redundant');
    await page.reload();
    await expect(page.locator('body')).not.toHaveClass('new');

    site.write('index.html', index);
    expect(await askForNewVersion()).toBe('activated');
    await expect(page.locator('body')).not.toHaveClass('new');
    await page.reload();
    await expect(page.locator('body')).toHaveClass('new');
  } finally {
    site.stop();
  }
});
