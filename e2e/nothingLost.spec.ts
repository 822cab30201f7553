import type { BrowserContext, Page } from '@playwright/test';
import { choose, expect, logIn, seen, sessionOf, test } from './support';

test.setTimeout(120_000);

async function addLine(page: Page, code: string, rate: string) {
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill(code);
  await seen(page, 'Invoice item rate field').fill(rate);
  await seen(page, 'Invoice item back').click();
  await expect(seen(page, code)).toBeVisible();
}

async function secondTab(context: BrowserContext) {
  const tab = await context.newPage();
  await tab.goto('/');
  await expect(tab.getByTestId('invoicesTabBar')).toBeVisible({ timeout: 30_000 });
  return tab;
}

const endSession = (url: string, token: string) =>
  fetch(`${url}/parse/logout`, {
    method: 'POST',
    headers: { 'X-Parse-Application-Id': 'fennimar-local', 'X-Parse-Session-Token': token },
  });

const total = (page: Page) => page.getByTestId('invoiceTotal').filter({ visible: true });

test('two tabs write one invoice, and neither loses a word of the other', async ({
  page,
  context,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '100');
  const tab = await secondTab(context);
  await seen(tab, 'INV0001').click();

  // The first tab has a line open meanwhile.
  await page.bringToFront();
  await seen(page, 'Door').click();
  await tab.bringToFront();
  await addLine(tab, 'Wall', '500');
  await seen(tab, 'Invoice notes').click();
  await seen(tab, 'Invoice notes field').fill('Ring twice');
  await seen(tab, 'Invoice notes back').click();
  await page.bringToFront();
  await seen(page, 'Invoice item rate field').fill('20');
  await seen(page, 'Invoice item back').click();

  for (const each of [page, tab]) {
    await expect(total(each)).toHaveText('$520.00');
    await expect(seen(each, 'Invoice notes')).toContainText('Ring twice');
  }

  await seen(page, 'Door').click();
  await tab.bringToFront();
  await seen(tab, 'Overflow button').click();
  await choose(tab, 'Delete');
  await choose(tab, 'Delete');
  await page.bringToFront();
  await seen(page, 'Invoice item rate field').fill('30');
  await seen(page, 'Invoice item back').click();
  await choose(page, 'Delete');
  await expect(page.getByTestId('New invoice').filter({ visible: true })).toBeVisible();
  await expect(seen(page, 'INV0001')).toHaveCount(0);
});

test('an open client shows what another tab has stored, until somebody types', async ({
  page,
  context,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.goto('/clients');
  await seen(page, 'New client').click();
  await seen(page, 'Client name field').fill('Ada');
  await seen(page, 'Client back').click();
  const tab = await secondTab(context);
  await tab.goto('/clients');
  for (const each of [page, tab]) {
    await each.bringToFront();
    await seen(each, 'Ada').click();
  }
  await seen(tab, 'Client name field').fill('Ada Lovelace');
  await seen(tab, 'Client back').click();
  await expect(seen(page, 'Client name field')).toHaveValue('Ada Lovelace');
});

test('a line that was half typed when the session or the page ended opens again', async ({
  page,
  backend,
  setOffline,
}) => {
  const { email, password } = await backend.newUser();
  await logIn(page, { email, password });
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '100');

  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item rate field').fill('20');
  const kept = () =>
    page.evaluate(() => Object.keys(localStorage).some(key => key.includes('unfinishedForm')));
  // Without a description it may not be stored yet, and the page goes right after the last key.
  await page.reload();
  await expect(seen(page, 'Invoice item rate field')).toHaveValue('20');

  await setOffline(true);
  await seen(page, 'Invoice item code field').fill('Lock');
  await seen(page, 'Invoice item back').click();
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item rate field').fill('5');
  await endSession(backend.url, await sessionOf(page));
  await setOffline(false);

  await page.getByLabel('Login Password Field').fill(password);
  await page.getByLabel('Login button').click();
  await expect(seen(page, 'Invoice item rate field')).toHaveValue('5');
  await seen(page, 'Invoice item code field').fill('Key');
  await seen(page, 'Invoice item back').click();
  await expect(total(page)).toHaveText('$125.00');
  await expect.poll(kept).toBe(false);
});
