import type { Page } from '@playwright/test';
import {
  anAddress,
  doubleClick,
  expect,
  logIn as openAtWork,
  seen,
  sessionOf,
  test,
} from './support';

const PASSWORD = 'secret1';

async function signUp(page: Page): Promise<string> {
  const email = anAddress();
  await page.goto('/');
  await page.getByLabel('Sign Up', { exact: true }).click();
  await page.getByLabel('Sign Up Email Field').fill(email);
  await page.getByLabel('Sign Up Password Field').fill(PASSWORD);
  await page.getByLabel('Sign Up Button').click();
  await expect(page.getByLabel('Business details screen')).toBeVisible();
  return email;
}

async function logIn(page: Page, email: string, password: string) {
  await page.getByLabel('Login Email Field').fill(email);
  await page.getByLabel('Login Password Field').fill(password);
  await page.getByLabel('Login button').click();
}

test('a new owner signs up, and logs in on another device at the second try', async ({
  page,
  browser,
}) => {
  const email = await signUp(page);

  const other = await (await browser.newContext()).newPage();
  await other.goto('/');
  await other.getByLabel('Login', { exact: true }).click();
  await logIn(other, email, 'short');
  await expect(other.getByText('Password must be at least 6 characters')).toBeVisible();
  await logIn(other, email, 'not the password');
  await expect(other.getByText('Email or password is incorrect.')).toHaveCount(2);
  await logIn(other, email, PASSWORD);
  await expect(other.getByLabel('Business details screen')).toBeVisible();
  await other.context().close();
});

test('a forgotten password brings an e-mail, or says that nobody has that address', async ({
  page,
  backend,
}) => {
  const { email } = await backend.newUser();
  await page.goto('/');
  await page.getByLabel('Login', { exact: true }).click();
  await page.getByLabel('Login Email Field').fill(anAddress());
  await page.getByLabel('Forgot Your Password Button').click();
  await page.getByLabel('Reset Password Button').click();
  await expect(page.getByText('No user with such email was found')).toBeVisible();
  await page.getByLabel('Reset Password Email Field').fill(email);
  await page.getByLabel('Reset Password Button').click();
  await expect(page.getByText('We’ve sent you an email.')).toBeVisible();
  expect((await backend.mailbox()).some(({ to }) => to === email)).toBe(true);
  await page.getByLabel('Back button').filter({ visible: true }).click();
  await expect(page.getByLabel('Login Email Field')).toHaveValue(email);
});

test('the app opens at work even when the backend can’t be reached', async ({ page, backend }) => {
  await openAtWork(page, await backend.newUser());
  await page.route(/\/(api|parse)\//, route => route.abort());
  await page.reload();
  await expect(page.getByTestId('invoicesTabBar')).toBeVisible();
  await sessionOf(page);
});

test('addresses, reload and the back button work as in any web page', async ({ page, backend }) => {
  await openAtWork(page, await backend.newUser());
  await page.getByTestId('moreTabBar').click();
  await page.goBack();
  await expect(page.getByTestId('moreTabBarNavigationClientsButton')).toBeHidden();
  // Only the dialog closes, not the document under it.
  await page.getByTestId('New invoice').click();
  for (const opener of [page.getByText('Learn more').first(), seen(page, 'Overflow button')]) {
    await opener.click();
    await expect(page.locator('[aria-modal=true]')).toBeVisible();
    await page.goBack();
    await expect(page.locator('[aria-modal=true]')).toBeHidden();
  }
  await expect(page.getByTestId('invoiceBackButton')).toBeVisible();
  await page.goBack();
  await page.getByTestId('moreTabBar').click();
  await page.getByTestId('moreTabBarNavigationClientsButton').click();
  await expect(page).toHaveURL(/\/clients$/);
  await page.reload();
  await expect(page).toHaveURL(/\/clients$/);
  await expect(page.getByTestId('moreTabBar')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/invoices$/);
});

test('a double click presses nothing on the screen that it opens', async ({ page, backend }) => {
  await openAtWork(page, await backend.newUser());
  await doubleClick(page.getByTestId('settingsHeaderButton').first());
  await doubleClick(page.getByLabel('Business info button'));
  await expect(page).toHaveURL(/\/settings\/business$/);
  await doubleClick(page.getByLabel('Business info back'));
  await expect(page).toHaveURL(/\/settings$/);
});

test('the browser’s back button leaves the login, and asks about a form it can’t save', async ({
  page,
  backend,
}) => {
  await page.goto('/');
  await page.getByLabel('Login', { exact: true }).click();
  await page.getByLabel('Login Email Field').waitFor();
  await page.goBack();
  await expect(page.getByLabel('Sign Up', { exact: true })).toBeVisible();

  await openAtWork(page, await backend.newUser());
  await page.getByTestId('settingsHeaderButton').first().click();
  await page.getByLabel('Business info button').click();
  await page.getByLabel('Business email field').fill('nobody');
  await page.goBack();
  await page.getByText('Edit', { exact: true }).click();
  await expect(page).toHaveURL(/\/settings\/business$/);
});

test('Safari’s back button stays in the app, though it leaps over what a page added by itself', async ({
  page,
  backend,
}) => {
  await openAtWork(page, await backend.newUser());
  await page.addInitScript(() => {
    // The test's own calls count as taps for the browser.
    const userActivation = { isActive: false };
    Object.defineProperty(navigator, 'userActivation', { value: userActivation });
    window.addEventListener('click', () => Object.assign(userActivation, { isActive: true }), true);
    const push = history.pushState.bind(history);
    // Other browsers leap less, so this only notes which entries Safari would leap over.
    history.pushState = (state, ...rest) =>
      push({ ...state, isLeaptOver: !userActivation.isActive }, ...rest);
  });
  await page.goto('/');
  await page.getByTestId('New invoice').click();
  await expect(seen(page, 'Invoice add item')).toBeVisible();
  expect(await page.evaluate(() => history.state)).toMatchObject({ isLeaptOver: false });
  await page.goBack();
  await expect(page.getByTestId('New invoice')).toBeVisible();
});

test('signing out in one tab signs out the others', async ({ page, backend }) => {
  await openAtWork(page, await backend.newUser());
  const other = await page.context().newPage();
  await other.goto('/clients');
  await expect(other.getByTestId('moreTabBar')).toBeVisible();
  await page.getByTestId('settingsHeaderButton').first().click();
  await page.getByLabel('Log out').click();
  await page.locator('dialog[open] button').first().click();
  for (const each of [page, other])
    await expect(each.getByLabel('Sign Up', { exact: true })).toBeVisible();
});
