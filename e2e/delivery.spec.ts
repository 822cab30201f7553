import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { anAddress, choose, doubleClick, expect, inWindow, logIn, seen, test } from './support';

async function writeInvoice(page: Page) {
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill('Door');
  await seen(page, 'Invoice item rate field').fill('200');
  await seen(page, 'Invoice item back').click();
  await expect(seen(page, 'Door')).toBeVisible();
}

async function sendTo(page: Page, ...people: string[]) {
  await seen(page, 'Invoice send button').click();
  await seen(page, 'Email to field').pressSequentially(people.join(' '));
  await seen(page, 'Email message').fill('Thanks <3 & bye');
  await doubleClick(seen(page, 'Email send fab'));
}

/** Stands for the browser's notifications, which a test can neither see nor click. */
class ShownNotification {
  static permission = 'granted';
  static readonly all: ShownNotification[] = [];
  readonly body: string;
  onclick = () => undefined;
  constructor(_title: string, { body }: { body: string }) {
    this.body = body;
    ShownNotification.all.push(this);
  }
  close = () => undefined;
}
const notificationTexts = (page: Page) =>
  page.evaluate(() =>
    (Notification as unknown as typeof ShownNotification).all.map(({ body }) => body),
  );

/** As after a look at another tab, which makes the app sync. */
const comeBack = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')));

const history = (page: Page) => page.getByTestId('msgTo').filter({ visible: true });

test('an invoice reaches two clients, and its history tells who has read it', async ({
  page,
  context,
  backend,
}) => {
  await page.addInitScript(`window.Notification = ${ShownNotification}`);
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  const [anna, ben] = [anAddress(), anAddress()];
  await sendTo(page, anna, ben);
  await expect(history(page)).toHaveText([/Sent - /, /Sent - /]);
  // What both were sent can be looked at later.
  await expect(inWindow(page, 'VersionAutoSaveRow')).toHaveCount(1);

  // The app is closed while the clients read, or it would tell of it before anybody looks here.
  await page.waitForTimeout(2000);
  await page.goto('about:blank');

  const mails = (await backend.mailbox()).filter(({ to }) => to === anna || to === ben);
  expect(mails.map(({ to }) => to).toSorted()).toEqual([anna, ben].toSorted());
  const mail = mails.find(({ to }) => to === anna);

  // Before anybody reads it: whichever sync brings the news, this page tells of it.
  await page.goto('/');
  const inbox = await context.newPage();
  await inbox.goto(`${backend.url}/mailbox/${mail?.id}`);
  await expect(inbox.getByText('Thanks <3 & bye')).toBeVisible();
  const link = inbox.getByRole('link', { name: 'INV0001.pdf' });
  const pdf = await context.request.get(`${backend.url}${await link.getAttribute('href')}`);
  expect((await pdf.body()).subarray(0, 5).toString()).toBe('%PDF-');
  await inbox.getByText('View online').click();
  await expect(inbox.getByText('Door').first()).toBeVisible();
  await inbox.close();

  await expect
    .poll(async () => {
      await comeBack(page);
      return notificationTexts(page);
    })
    .toEqual([`Your invoice (INV0001) has been read by ${anna}`]);
  await page.evaluate(() =>
    (Notification as unknown as typeof ShownNotification).all[0]?.onclick(),
  );
  await expect(history(page).filter({ hasText: `Opened - ${anna}` })).toBeVisible();
  await expect(history(page).filter({ hasText: `Sent - ${ben}` })).toBeVisible();
});

test('whoever edits an invoice after sending it stays there when it is paid', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  await sendTo(page, anAddress());
  await expect(history(page)).toHaveText(/Sent - /);
  await page.getByTestId('invoiceEditTab').click();
  await seen(page, 'Overflow button').click();
  await choose(page, 'Mark paid');
  await choose(page, 'Cash');
  await expect(inWindow(page, 'invoiceBalanceDue')).toHaveText('$0.00');
  // The tabs take a moment to move.
  await page.waitForTimeout(1000);
  await expect(page.getByTestId('invoiceEditTab')).toHaveAttribute('aria-selected', 'true');
});

test('an e-mail that could not leave says so, and leaves once when sent again', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  const anna = anAddress();
  await setOffline(true);
  await sendTo(page, anna);
  await expect(history(page)).toHaveText(`Failed to Send - ${anna}`);
  await expect(page.getByText(/Sorry we encountered a network error/)).toBeVisible();

  await setOffline(false);
  await page.getByText('Retry', { exact: true }).click();
  await expect(history(page)).toHaveText(`Sent - ${anna}`);
  expect((await backend.mailbox()).filter(({ to }) => to === anna)).toHaveLength(1);
});

test('an e-mail that a reload cut off says so at once, and leaves when sent again', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  await logIn(page, user);
  await writeInvoice(page);
  const anna = anAddress();
  // No answer comes before the page goes.
  await page.route('**/email', () => undefined, { times: 1 });
  const leaving = page.waitForRequest('**/email');
  await sendTo(page, anna);
  await leaving;
  await page.reload();
  await expect(page.getByRole('alertdialog')).toContainText('Your invoice (INV0001) was not sent.');
  await choose(page, 'View');
  await expect(history(page)).toHaveText(`Failed to Send - ${anna}`);
  await page.getByText('Retry', { exact: true }).click();
  await expect(history(page)).toHaveText(`Sent - ${anna}`);
  expect((await backend.mailbox()).filter(({ to }) => to === anna)).toHaveLength(1);
});

test('a document is shared as a file and as a link, and all of them as a spreadsheet', async ({
  page,
  context,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  const fromMenu = async (entry: string) => {
    await seen(page, 'Overflow button').click();
    await page.locator('dialog[open]').getByText(entry, { exact: true }).click();
  };

  // This browser has no share sheet, so files are saved.
  const pdf = page.waitForEvent('download');
  await fromMenu('Share');
  expect((await pdf).suggestedFilename()).toBe('INV0001.pdf');

  const opening = context.waitForEvent('page');
  await fromMenu('Get link');
  const shared = await opening;
  await expect(shared.getByText('Door').first()).toBeVisible();
  await shared.close();

  // Where the browser allows no further window.
  await page.evaluate(() => {
    window.open = () => null;
  });
  await fromMenu('Get link');
  await page.waitForURL('**/v/*');

  await page.goto('/');
  await seen(page, 'Settings').first().click();
  const csv = page.waitForEvent('download');
  await seen(page, 'Export as Spreadsheet').click();
  expect(await readFile(await (await csv).path(), 'utf8')).toContain('Invoice,INV0001');
});

test('a document is printed from the browser, or saved where that prints no files', async ({
  page,
  backend,
}) => {
  await page.addInitScript(() => {
    window.print = () => Object.assign(window.top!, { printed: document.contentType });
  });
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  const print = async () => {
    await seen(page, 'Overflow button').click();
    await choose(page, 'Print');
  };
  // A Chromium without windows shows no PDFs.
  if (await page.evaluate(() => navigator.pdfViewerEnabled)) {
    await print();
    await page.waitForFunction(() => 'printed' in window);
    expect(await page.evaluate(() => (window as { printed?: string }).printed)).toBe(
      'application/pdf',
    );
  }

  // As Safari on a Mac.
  await page.evaluate(() =>
    Object.defineProperty(navigator, 'vendor', { value: 'Apple Computer, Inc.' }),
  );
  const pdf = page.waitForEvent('download');
  await print();
  expect((await pdf).suggestedFilename()).toBe('INV0001.pdf');
});

test('an iPhone prints through its share sheet, after another tap where the PDF took long', async ({
  page,
  backend,
}) => {
  await page.addInitScript(() => {
    const shared: string[] = [];
    Object.defineProperties(navigator, {
      userAgent: { value: 'iPhone' },
      userActivation: { value: { isActive: false } },
      canShare: { value: () => true },
      share: { value: async ({ files }: { files: File[] }) => shared.push(files[0]!.name) },
    });
    Object.assign(window, { shared });
  });
  const shared = () => page.evaluate(() => (window as unknown as { shared: string[] }).shared);
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  await seen(page, 'Overflow button').click();
  await choose(page, 'Print');
  await expect(page.getByRole('alertdialog')).toContainText('INV0001.pdf');
  expect(await shared()).toEqual([]);

  await page.evaluate(() => Object.assign(navigator.userActivation, { isActive: true }));
  await choose(page, 'Continue');
  await expect.poll(shared).toEqual(['INV0001.pdf']);
});

test('an e-mail that is still being sent has not failed because a second tab opens', async ({
  page,
  context,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  const { promise: isReleased, resolve: release } = Promise.withResolvers<void>();
  await page.route('**/email', async route => {
    await isReleased;
    await route.continue();
  });
  await sendTo(page, anAddress());
  await expect(history(page)).toHaveText([/Sending - /]);

  const other = await context.newPage();
  await other.goto('/');
  await seen(other, 'INV0001').click();
  await other.getByTestId('invoiceHistoryTab').click();
  await expect(history(other)).toHaveText([/Sending - /]);
  release();
  await expect(history(other)).toHaveText([/Sent - /]);
});

test('an e-mail leaves before its sender is signed out, however slowly', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await writeInvoice(page);
  let release = () => undefined as void;
  const held = new Promise<void>(resolve => (release = resolve));
  await page.route('**/email', async route => {
    await held;
    await route.continue();
  });
  const anna = anAddress();
  await sendTo(page, anna);
  await expect(history(page)).toHaveText(/Sending - /);
  await page.goBack();
  await seen(page, 'Settings').first().click();
  const logOut = async () => {
    await seen(page, 'Log out').click();
    await choose(page, 'Log out');
    await expect(page.getByTestId('loaderText')).toHaveText('Sending');
  };
  await logOut();
  // Whoever changes their mind doesn't have to wait.
  await page.getByTestId('activity indicator').getByText('Cancel').click();
  await expect(page.getByTestId('activity indicator')).toBeHidden();
  await logOut();
  release();
  await expect(seen(page, 'Sign Up')).toBeVisible();
  expect((await backend.mailbox()).filter(({ to }) => to === anna)).toHaveLength(1);
});
