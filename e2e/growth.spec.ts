import type { Page } from '@playwright/test';
import type { TestBackend } from '../local-backend/testClient.mjs';
import { choose, expect, inWindow, logIn, seen, test } from './support';

type User = Awaited<ReturnType<TestBackend['newUser']>>;

const setGrowth = (backend: TestBackend, { sessionToken }: User, answers: object) =>
  backend.call('POST', '/_test/growth', answers, sessionToken);

async function setFlags(backend: TestBackend, user: User, flags: Record<string, boolean>) {
  const reply = await backend.call('POST', '/api/v3/app/get-user-id', {}, user.sessionToken);
  await backend.setFlags(flags, `user_${(reply as { userId: string }).userId}`);
}

const openSettings = (page: Page) => seen(page, 'Settings').first().click();
const closeSettings = (page: Page) => seen(page, 'Settings back').click();

test('a user agrees to the terms, copies the referral link and hears of the weekly limit once', async ({
  page,
  context,
  backend,
  setOffline,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const user = await backend.newUser();
  const results = [{ friendName: 'Ann', createdOn: '2026-05-04T12:00:00Z', rewardAmount: 20 }];
  const rewards = { totalAmount: 100, referralsThisWeek: 5, maxWeeklyReferrals: 5, results };
  await setGrowth(backend, user, { rewards });
  await logIn(page, user);
  await openSettings(page);
  const open = () => seen(page, 'Refer & Earn button').click();

  // Who has gone on to other work isn't called back from it.
  const question = page.getByText('Refer friends and earn $20');
  const answers = Promise.withResolvers<void>();
  await page.route('**/account-consent/**', async route => {
    await answers.promise;
    await route.continue();
  });
  await open();
  await seen(page, 'Business info button').click();
  const answered = page.waitForResponse('**/account-consent/**');
  answers.resolve();
  await answered;
  await page.waitForTimeout(500);
  await expect(question).toHaveCount(0);
  await seen(page, 'Business info back').click();

  // Without a network the question can be closed, and comes again.
  await open();
  await expect(question).toBeVisible();
  await setOffline(true);
  await page.getByText('Generate your referral link', { exact: true }).click();
  await choose(page, 'OK');
  await page.getByLabel('Close', { exact: true }).click();
  await expect(question).toHaveCount(0);
  await setOffline(false);

  await open();
  await page.getByText('Generate your referral link', { exact: true }).click();
  await page.getByText('Not Now').click();
  await expect(page.getByText('5/5')).toBeVisible();
  await expect(page.getByText('+$20.00')).toBeVisible();
  // It shows for a moment only, so the page itself has to look out for it.
  const isTold = page.waitForFunction(() => document.body.innerText.includes('Link Copied!'));
  await inWindow(page, 'referralLink').click();
  await isTold;
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('/site/refer/');
  await expect(page.getByText('Your Referral Link')).toBeVisible();

  await seen(page, 'Refer & Earn back').click();
  await open();
  await expect(page.getByText('5/5')).toBeVisible();
  await expect(page.getByText('Referral Bonus Limit')).toHaveCount(0);
});

test('the question for a rating waits until no document is open', async ({ page, backend }) => {
  const user = await backend.newUser();
  await logIn(page, user);
  await setGrowth(backend, user, { showAppRate: true });
  const answers = Promise.withResolvers<void>();
  await page.route('**/show-app-rate', async route => {
    await answers.promise;
    await route.continue();
  });
  const write = async () => {
    await page.getByTestId('New invoice').click();
    await seen(page, 'Invoice add item').click();
    await seen(page, 'Invoice item code field').fill('Door');
    await seen(page, 'Invoice item back').click();
  };
  await write();
  await seen(page, 'Invoice back').click();
  await write();
  const answered = page.waitForResponse('**/show-app-rate');
  answers.resolve();
  await answered;
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill('Window');
  await seen(page, 'Invoice item back').click();
  await expect(page.getByText('Please rate Fennimar')).toHaveCount(0);
  await seen(page, 'Invoice back').click();

  await seen(page, '2').click();
  await page.getByPlaceholder('Feedback').fill('More colours');
  await page.getByText('Submit Feedback').click();
  await choose(page, 'OK');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('the rewards programme opens for those who may, and tells the others why not', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  await setFlags(backend, user, { tarnik: true });
  await setGrowth(backend, user, { tarnikRefusal: 'Country code is not US' });
  await logIn(page, user);
  await openSettings(page);
  await page.getByText('Get Started').click();
  await expect(
    page.getByText('This feature is only available to users in the United States.'),
  ).toBeVisible();
  await choose(page, 'Continue');
  await expect(page.locator('dialog[open]')).toHaveCount(0);

  await setGrowth(backend, user, { tarnikRefusal: null });
  await seen(page, 'Tarnik Rewards button').click();
  const programme = page.frameLocator('[data-testid=tarnikWebView]');
  await expect(programme.getByRole('heading', { name: 'Rewards' })).toBeVisible();
  await seen(page, 'Tarnik webview back').click();
  await page.getByTestId('tarnik-rewards-banner-close-icon').click();
  await closeSettings(page);
  await openSettings(page);
  await expect(seen(page, 'Tarnik Rewards button')).toBeVisible();
  await expect(page.getByTestId('TarnikRewardsBanner')).toHaveCount(0);
});

test('an estimate offers financing and says what it was made from', async ({ page, backend }) => {
  const user = await backend.newUser();
  await setFlags(backend, user, { acorn_financing_mobile: true });
  await logIn(page, user);
  await page.getByTestId('estimatesTabBar').click();
  await page.getByTestId('New estimate').click();
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill('Door');
  await seen(page, 'Invoice item back').click();
  const financing = page.getByRole('switch', { name: 'Show Financing Options' });
  await financing.click();
  await page.getByRole('link', { name: 'Learn more' }).click();
  await page.getByText('OK', { exact: true }).click();
  await seen(page, 'Invoice back').click();
  await seen(page, 'EST0001').click();
  await expect(financing).toBeChecked();

  await seen(page, 'Make Invoice').click();
  const banner = page.getByText('EST0001 converted to INV0001');
  await expect(banner).toBeVisible();
  await expect(financing.filter({ visible: true })).toHaveCount(0);
  await seen(page, 'Invoice back').click();
  await seen(page, 'INV0001').click();
  await expect(seen(page, 'Invoice info')).toBeVisible();
  await expect(banner).toHaveCount(0);
});
