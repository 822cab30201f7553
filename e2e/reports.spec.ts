import type { Page } from '@playwright/test';
import type { TestBackend } from '../local-backend/testClient.mjs';
import { expect, logIn, seen, sessionOf, test } from './support';

const reports = (page: Page) => page.frameLocator('[data-testid=reportsWebView]');
/** To whom no payment provider is offered, so that the reports keep their place in the tab bar. */
async function newUser(backend: TestBackend) {
  const user = await backend.newUser();
  for (const provider of ['paypal', 'stripe'] as const)
    await backend.setProvider(provider, 'not-eligible', user.sessionToken);
  return user;
}
const refresh = (page: Page) => page.getByLabel('Refresh reports button').click();

async function invoice(page: Page, client: string, item: string, rate: string) {
  await page.getByTestId('invoicesTabBar').click();
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice client').click();
  await seen(page, 'Client name field').fill(client);
  await seen(page, 'Client back').click();
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill(item);
  await seen(page, 'Invoice item rate field').fill(rate);
  await seen(page, 'Invoice item back').click();
  await seen(page, 'Invoice back').click();
}

test('the reports follow what was invoiced, and say so when they cannot be had', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await newUser(backend));
  await page.getByTestId('reportsTabBar').click();
  await expect(reports(page).getByText('No invoices in this year yet.').first()).toBeVisible();

  await invoice(page, 'Tom & <b>Jerry</b>', 'Door', '1234.5');
  await page.getByTestId('reportsTabBar').click();
  // The invoice reaches the backend in its own time, and the page follows.
  await expect(
    reports(page).getByRole('row', { name: /^Total 1 \$1,234\.50 \$0\.00$/ }),
  ).toBeVisible();
  await reports(page).getByText('Clients', { exact: true }).click();
  await expect(reports(page).getByText('Tom & <b>Jerry</b>')).toBeVisible();
  await reports(page).getByText('Items', { exact: true }).click();
  await expect(reports(page).getByRole('cell', { name: 'Door' })).toBeVisible();

  await setOffline(true);
  await refresh(page);
  await expect(
    page.getByText('We are experiencing difficulties fetching the reports'),
  ).toBeVisible();
  await page.getByText('OK', { exact: true }).click();
  await setOffline(false);
  await refresh(page);
  await expect(reports(page).getByText('Paid', { exact: true }).first()).toBeVisible();
});

test("a report's own scripts run, out of the app's reach", async ({ page, backend }) => {
  await page.route('**/api/v3/app/report?*', route =>
    route.fulfill({
      contentType: 'text/html',
      headers: { 'access-control-allow-origin': '*' },
      body: `<p>Text</p><script>
        const text = document.querySelector('p');
        try { text.textContent = parent.document.title; } catch { text.textContent = 'A chart'; }
      </script>`,
    }),
  );
  await logIn(page, await newUser(backend));
  await page.getByTestId('reportsTabBar').click();
  await expect(reports(page).getByText('A chart')).toBeVisible();
});

test('a refused session is checked by a sync, without an alert', async ({ page, backend }) => {
  await logIn(page, await newUser(backend));
  const session = await sessionOf(page);
  await page.route('**/api/v3/app/report?*', (route, request) =>
    route.continue({
      url: request.url().replace(encodeURIComponent(session), 'gone').replace(session, 'gone'),
    }),
  );
  const synced = page.waitForRequest(/sync-status|\/parse\//);
  await page.getByTestId('reportsTabBar').click();
  await synced;
  await expect(reports(page).getByText('Please log in again')).toBeVisible();
  await expect(page.locator('dialog[open]')).toHaveCount(0);
});
