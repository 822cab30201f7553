import type { Page } from '@playwright/test';
import { expect, logIn, seen, test } from './support';

const invitation = (page: Page) => page.getByTestId('emptyListFlexibleWaysToPay').first();
const stored = (page: Page, key: string) =>
  expect.poll(() => page.evaluate(name => localStorage.getItem(name), key));

test('a provider is connected on its own page, and the app knows it on returning', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  const opening = page.waitForEvent('popup');
  await invitation(page).click();
  const providerPage = await opening;
  await providerPage.getByRole('button', { name: 'Connect Stripe' }).click();
  await expect(providerPage.getByText('Stripe takes payments')).toBeVisible();
  await providerPage.close();
  await stored(page, '@fm:stripeStatus').toContain('ACCEPTING');
  await expect(invitation(page)).toBeHidden();
});

test('the settings ask for a provider whose answer got lost', async ({ page, backend }) => {
  const user = await backend.newUser();
  await logIn(page, user);
  const openSettings = () => seen(page, 'Settings').first().click();
  const email = page.getByText('owner@example.com').filter({ visible: true });
  await openSettings();
  await expect(page.getByText('Support').first()).toBeVisible();
  await seen(page, 'Settings back').click();
  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await openSettings();
  await expect(email).toBeVisible();
});

test('payment services that never answer keep nobody waiting', async ({ page, backend }) => {
  const user = await backend.newUser();
  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await logIn(page, user);
  await stored(page, '@fm:paypalEnabled').toContain('owner@example.com');
  await page.route(/\/(paypal|stripe|payments)\//, () => undefined);
  // After half a minute the app gives these services up, and until then nobody shall wait: here that time never comes.
  await page.addInitScript(() => {
    const begin = window.setTimeout;
    const beginShort = (work: TimerHandler, ms = 0, ...rest: unknown[]) =>
      ms < 30_000 ? begin(work, ms, ...rest) : 0;
    Object.assign(window, { setTimeout: beginShort });
  });
  await page.reload();
  await expect(page.getByText(/^Your invoices will show up here/).first()).toBeVisible();
  await expect(invitation(page)).toBeHidden();
  await page.getByLabel(/new invoice/i).click();
  await expect(page.getByText('INV0001')).toBeVisible();
});
