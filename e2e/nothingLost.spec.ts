import { mkdir, writeFile } from 'node:fs/promises';
import { type BrowserContext, chromium, type Page } from '@playwright/test';
import type { TestBackend } from '../local-backend/testClient.mjs';
import {
  addLine,
  anAddress,
  aPicture,
  choose,
  endSession,
  expect,
  inWindow,
  logIn,
  seen,
  sessionOf,
  test,
} from './support';

async function secondTab(context: BrowserContext) {
  const tab = await context.newPage();
  await tab.goto('/');
  await expect(tab.getByTestId('invoicesTabBar')).toBeVisible();
  return tab;
}

/** A new invoice with one line, open in the first tab and in a second one, which is given. */
async function invoiceInTwoTabs(page: Page, context: BrowserContext, backend: TestBackend) {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '100');
  const tab = await secondTab(context);
  await seen(tab, 'INV0001').click();
  return tab;
}

const isKept = (page: Page, text: string) =>
  page.evaluate(
    wanted =>
      Object.entries(localStorage).some(
        ([key, value]) => key.includes('unfinishedForm') && String(value).includes(wanted),
      ),
    text,
  );

const total = (page: Page) => page.getByTestId('invoiceTotal').filter({ visible: true });

test('two tabs write one invoice, and neither loses a word of the other', async ({
  page,
  context,
  backend,
}) => {
  const tab = await invoiceInTwoTabs(page, context, backend);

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

test('the list of payments shows what comes in while it is open', async ({
  page,
  context,
  backend,
}) => {
  const tab = await invoiceInTwoTabs(page, context, backend);
  await seen(tab, 'Invoice change payments').click();
  await page.bringToFront();
  await seen(page, 'Overflow button').click();
  await choose(page, 'Mark paid');
  await choose(page, 'Cash');
  await tab.bringToFront();
  await expect(tab.getByText('$0.00').filter({ visible: true }).last()).toBeVisible();
  await expect(tab.getByText('$100.00').filter({ visible: true })).toHaveCount(3);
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

interface HalfTyped {
  name: string;
  open: (page: Page) => Promise<void>;
  /** What it is about, so that what is stored in the end can be looked for. */
  field: string;
  back: string;
}

const inList = (address: string, add: string) => async (page: Page) => {
  await page.goto(address);
  await seen(page, add).click();
};

const forms: HalfTyped[] = [
  {
    name: 'client',
    open: inList('/clients', 'New client'),
    field: 'Client name field',
    back: 'Client back',
  },
  {
    name: 'item',
    open: inList('/items', 'New item'),
    field: 'Item description field',
    back: 'Item back',
  },
  {
    name: 'expense',
    async open(page) {
      await page.goto('/expenses');
      await page.getByText('Record a receipt manually').click();
    },
    field: 'Expense merchant field',
    back: 'Expense back',
  },
];

test('what is half typed into a list opens again, is stored once, and stays with its account', async ({
  page,
  backend,
}) => {
  const { email, password } = await backend.newUser();
  await logIn(page, { email, password });
  const typeInto = async (field: string, text: string) => {
    await seen(page, field).fill(text);
    await expect.poll(() => isKept(page, text)).toBe(true);
  };
  for (const { name, open, field, back } of forms) {
    await test.step(name, async () => {
      await open(page);
      await typeInto(field, 'Birch');
      await page.reload();
      await expect(seen(page, field)).toHaveValue('Birch');
      if (name === 'item') await seen(page, 'Item rate field').fill('5');
      await seen(page, back).click();
      await expect(page.getByText('Birch').filter({ visible: true })).toHaveCount(1);

      await page.getByText('Birch').filter({ visible: true }).click();
      await typeInto(field, 'Birch Ltd');
      await endSession(backend.url, await sessionOf(page));
      await page.reload();
      await page.getByLabel('Login Password Field').fill(password);
      await page.getByLabel('Login button').click();
      await expect(seen(page, field)).toHaveValue('Birch Ltd');
      await seen(page, back).click();
      await expect(page.getByText('Birch').filter({ visible: true })).toHaveText('Birch Ltd');
      await expect.poll(() => isKept(page, 'Birch')).toBe(false);
    });
  }

  await page.goto('/clients');
  await seen(page, 'New client').click();
  await typeInto('Client name field', 'Mine alone');
  await endSession(backend.url, await sessionOf(page));
  await page.reload();
  const next = await backend.newUser();
  await page.getByLabel('Login Email Field').fill(next.email);
  await page.getByLabel('Login Password Field').fill(next.password);
  await page.getByLabel('Login button').click();
  await expect(page.getByTestId('invoicesTabBar')).toBeVisible();
  await expect.poll(() => isKept(page, 'Mine alone')).toBe(false);
});

/** A new invoice over $200, on the screen of its payment records. */
async function openPaymentRecords(page: Page, backend: TestBackend) {
  const user = await backend.newUser();
  const reply = await backend.call('POST', '/api/v3/app/get-user-id', {}, user.sessionToken);
  const { userId } = reply as { userId: string };
  await backend.setFlags({ partial_payments_mobile: true }, `user_${userId}`);
  await logIn(page, user);
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Wall', '200');
  await page.getByText('Payment Scheduling').filter({ visible: true }).first().click();
}

test('a payment that was recorded does not open again, though the page goes before its screen', async ({
  page,
  backend,
}) => {
  await openPaymentRecords(page, backend);
  await inWindow(page, 'record-payment').click();
  await inWindow(page, 'paymentMode').click();
  await choose(page, 'Flat Amount');
  await inWindow(page, 'paymentAmount').fill('12.50');
  await expect.poll(() => isKept(page, '12.50')).toBe(true);
  let isRecorded = false;
  await page.route('**/parse/**', async route => {
    // The sync that follows takes its time.
    if (isRecorded) return;
    const response = await route.fetch();
    isRecorded = route.request().url().endsWith('addHistoricalPayments');
    await route.fulfill({ response });
  });
  await seen(page, 'Manage payment back').click();
  await expect.poll(() => isRecorded).toBe(true);
  await page.waitForTimeout(500);
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  await page.reload();
  await expect(total(page)).toBeVisible();
  await page.waitForTimeout(2000);
  await expect(inWindow(page, 'paymentAmount')).toHaveCount(0);
});

test('a half-typed payment opens again in its invoice', async ({ page, backend }) => {
  await openPaymentRecords(page, backend);
  for (const way of ['request-deposit', 'add-upcoming-payment', 'record-payment']) {
    await test.step(way, async () => {
      await inWindow(page, way).click();
      await inWindow(page, 'paymentMode').click();
      await choose(page, 'Flat Amount');
      await inWindow(page, 'paymentAmount').fill('12.50');
      await expect.poll(() => isKept(page, '12.50')).toBe(true);
      await page.reload();
      await expect(inWindow(page, 'paymentAmount')).toHaveValue('12.50');
      await seen(page, 'Manage payment back').click();
      await expect(inWindow(page, 'invoicePaymentsScreen')).toContainText('$12.50');
      await expect.poll(() => isKept(page, '12.50')).toBe(false);
    });
  }
});

test('a half-written e-mail opens again until it is sent, and so do choices of the settings', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Wall', '200');
  await seen(page, 'Invoice send button').click();
  await seen(page, 'Email to field').pressSequentially(anAddress());
  await seen(page, 'Email message').fill('See you on Monday');
  await expect.poll(() => isKept(page, 'See you')).toBe(true);
  await page.reload();
  await expect(seen(page, 'Email message')).toHaveValue('See you on Monday');
  for (const leave of [() => page.keyboard.press('Escape'), () => page.goBack()]) {
    await leave();
    await page.getByRole('button', { name: 'Edit' }).click();
  }
  await expect(seen(page, 'Email message')).toHaveValue('See you on Monday');
  await seen(page, 'Email send fab').click();
  await expect(page.getByTestId('msgTo').filter({ visible: true })).toHaveText(/^Sent/);
  expect(await isKept(page, 'See you')).toBe(false);

  await page.goto('/settings/region');
  await seen(page, 'Locale chooser').click();
  await choose(page, 'Polski');
  await expect(seen(page, 'Date format chooser')).toHaveText('dd.MM.yyyy');
  await expect.poll(() => isKept(page, 'pl-PL')).toBe(true);
  await page.reload();
  await expect(seen(page, 'Locale chooser')).toHaveText('Polski');
});

test('what is saved after the browser has cut the connections to its storage is there after a reload', async ({
  page,
  backend,
}) => {
  // Safari does so while the page is in the background.
  await page.addInitScript(() => {
    const { open } = IDBFactory.prototype;
    IDBFactory.prototype.open = function (...name) {
      const opening = open.apply(this, name);
      opening.addEventListener('success', () => {
        window.addEventListener('cut', () => opening.result.close(), { once: true });
      });
      return opening;
    };
  });
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '100');
  // Nor may the server help.
  await page.route(`${backend.url}/**`, route => route.abort());
  const picture = await aPicture(page, 'wall.jpg');

  for (const code of ['Wall', 'Roof']) {
    await page.evaluate(() => window.dispatchEvent(new Event('cut')));
    await addLine(page, code, '10');
    const choosing = page.waitForEvent('filechooser');
    await seen(page, 'Invoice add photo').click();
    await choose(page, 'Select photos');
    await (await choosing).setFiles(picture);
    await seen(page, 'Invoice photo back').click();
  }
  await page.reload();
  await expect(total(page)).toHaveText('$120.00');
  for (const photo of ['Photo #1', 'Photo #2']) {
    await page.getByText(photo).click();
    const image = page.getByTestId('photo').locator('img');
    await expect.poll(() => image.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(100);
    await seen(page, 'Invoice photo back').click();
  }
});

test('with all cookies blocked the app warns, and works all the same', async ({
  backend,
  baseURL,
  launchOptions,
}, testInfo) => {
  const isShell = launchOptions.executablePath?.includes('headless-shell');
  test.skip(
    Boolean(isShell),
    'The Chromium without windows reads no settings, so it blocks nothing',
  );
  const profile = testInfo.outputPath('profile');
  await mkdir(`${profile}/Default`, { recursive: true });
  const blocked = { profile: { default_content_setting_values: { cookies: 2 } } };
  await writeFile(`${profile}/Default/Preferences`, JSON.stringify(blocked));
  const context = await chromium.launchPersistentContext(profile, { ...launchOptions, baseURL });
  const page = await context.newPage();
  await page.goto('/');
  await expect(page.getByRole('alertdialog')).toContainText('does not let the app store data');
  await page.getByRole('alertdialog').getByText('OK').click();
  const { email, password } = await backend.newUser();
  await page.getByLabel('Login', { exact: true }).click();
  await page.getByLabel('Login Email Field').fill(email);
  await page.getByLabel('Login Password Field').fill(password);
  await page.getByLabel('Login button').click();
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '100');
  await context.close();
});
