import type { Page } from '@playwright/test';
import { endSession, expect, logIn, seen, sessionOf, test } from './support';

const showsHeader = (name: string) => (page: Page) =>
  expect(page.getByRole('heading', { name, exact: true }).filter({ visible: true })).toBeVisible();
const showsReport = (tab: string) => (page: Page) =>
  expect(
    page.frameLocator('[data-testid=reportsWebView]').getByRole('radio', { name: tab }),
  ).toBeChecked();
const says = (text: string) => (page: Page) =>
  expect(page.getByRole('alertdialog')).toContainText(text);
const opens = (part: string) => (page: Page) => expect(page).toHaveURL(RegExp(part));
const isAtHome = opens('/invoices$');

const links: [string, (page: Page) => Promise<void>][] = [
  ['invoices', showsHeader('Invoices')],
  ['estimates', showsHeader('Estimates')],
  ['expenses', showsHeader('Expenses')],
  ['settings', showsHeader('Settings')],
  ['Invoice', showsHeader('Invoice')],
  ['reports-paid', showsReport('Paid')],
  ['reports-clients', showsReport('Clients')],
  ['reports-items', showsReport('Items')],
  ['refer-earn', showsHeader('Refer friends and earn $20')],
  ['rewards', opens('/settings/rewards$')],
  ['payment-settings', showsHeader('Payment Settings')],
  ['payments-dashboard', opens('/payments$')],
  ['return-from-stripe', isAtHome],
  ['return-from-paypal', isAtHome],
  ['manage-paypal-account?origin=mail%26token=x', opens('origin=deeplink_mail%26token%3Dx')],
  ['open-paypal-onboarding', opens('/payments/web/')],
  ['payments-landing-page', opens('/payments/web/')],
  ['constructor', isAtHome],
  ['__proto__', isAtHome],
  ["invoice?remoteId=%27%22)%20OR%201=1;'", isAtHome],
  [`invoice?remoteId=${'x'.repeat(3000)}`, isAtHome],
];

test('each link opens its page by address, and no other does anything', async ({
  page,
  backend,
}) => {
  // Nobody taps, so a real browser allows no windows.
  await page.addInitScript(() => {
    window.open = () => null;
  });
  const user = await backend.newUser();
  await backend.setProvider('paypal', 'pending', user.sessionToken);
  await logIn(page, user);
  for (const [link, isThere] of links) {
    await test.step(link.slice(0, 50), async () => {
      await page.goto(`/${link}`);
      await isThere(page);
    });
  }

  // On a slow line most screens come after the address was followed.
  const screens = Promise.withResolvers<void>();
  await page.route('**/laterScreens-*', async route => {
    await screens.promise;
    await route.continue();
  });
  await page.goto('/refer-earn');
  await showsHeader('Invoices')(page);
  screens.resolve();
  await showsHeader('Refer friends and earn $20')(page);

  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await page.goto('/invoices');
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('@fm:paypalEnabled')))
    .toMatch(/accepting|"paypalStatus":2/i);
  await page.goto('/open-paypal-onboarding');
  await says('already completed')(page);
});

test('an address waits for the login, also when the session has ended unnoticed', async ({
  page,
  backend,
}) => {
  const { email, password } = await backend.newUser();
  await page.goto('/reports-clients');
  await seen(page, 'Login').click();
  await page.getByLabel('Login Email Field').fill(email);
  await page.getByLabel('Login Password Field').fill(password);
  await page.getByLabel('Login button').click();
  await showsReport('Clients')(page);

  await endSession(backend.url, await sessionOf(page));
  await page.goto('/reports-items');
  await page.getByLabel('Login Password Field').fill(password);
  await page.getByLabel('Login button').click();
  await showsReport('Items')(page);
});
