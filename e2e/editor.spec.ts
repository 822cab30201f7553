import type { Page } from '@playwright/test';
import {
  addLine,
  aPicture,
  choose,
  doubleClick,
  expect,
  inWindow,
  logIn,
  seen,
  test,
} from './support';

async function fromMenu(page: Page, entry: string) {
  await seen(page, 'Overflow button').click();
  await choose(page, entry);
}

const total = (page: Page) => page.getByTestId('invoiceTotal').filter({ visible: true });
const balance = (page: Page) => page.getByTestId('invoiceBalanceDue').filter({ visible: true });

test('an invoice with everything on it is there again after leaving and after a restart', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  // Deposits are paid online.
  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await logIn(page, user);
  await page.getByTestId('New invoice').click();

  await seen(page, 'Invoice client').click();
  await seen(page, 'Client name field').fill('Acme Ltd');
  await seen(page, 'Client back').click();
  await addLine(page, 'Door', '200');
  await addLine(page, 'Lock', '50');

  await seen(page, 'Invoice change discount').click();
  await seen(page, 'Discount type').click();
  await choose(page, 'Percentage');
  await seen(page, 'Discount rate').fill('10');
  await seen(page, 'Invoice discount back').click();
  await expect(total(page)).toHaveText('$225.00');

  await seen(page, 'Invoice change Tax').click();
  await seen(page, 'Tax type').click();
  await choose(page, 'On The Total');
  // Typed as people do, into a field that holds a "0".
  await seen(page, 'Tax rate').click();
  await page.keyboard.type('20');
  await page.getByRole('button', { name: /back/i }).filter({ visible: true }).click();
  await expect(total(page)).toHaveText('$270.00');

  await seen(page, 'Invoice change deposit').click();
  await seen(page, 'Deposit type').click();
  await choose(page, 'Flat Amount');
  await seen(page, 'Deposit amount').fill('270');
  await seen(page, 'Invoice deposit back').click();
  await choose(page, 'Edit');
  await seen(page, 'Deposit amount').fill('70');
  await seen(page, 'Invoice deposit back').click();

  await seen(page, 'Invoice notes').click();
  await seen(page, 'Invoice notes field').fill('Thank you!');
  await seen(page, 'Invoice notes back').click();

  const chooser = page.waitForEvent('filechooser');
  await seen(page, 'Invoice add photo').click();
  await choose(page, 'Select photos');
  await (await chooser).setFiles([await aPicture(page, 'a.jpg'), await aPicture(page, 'b.jpg')]);
  await expect(page.getByText('Photo #2')).toBeVisible();

  // The second tap lands on the paper and leaves no ink there, so there is nothing to save yet.
  await doubleClick(seen(page, 'Invoice change signature'));
  await seen(page, 'Signature save button').click();
  await seen(page, 'Signature canvas').click();
  await seen(page, 'Signature save button').click();

  const expectAll = async () => {
    await expect(seen(page, 'Invoice client')).toContainText('Acme Ltd');
    await expect(seen(page, 'Lock')).toBeVisible();
    await expect(page.getByText('Discount (10%)')).toBeVisible();
    await expect(total(page)).toHaveText('$270.00');
    await expect(seen(page, 'Invoice change deposit')).toContainText('$70.00');
    await expect(seen(page, 'Invoice notes')).toContainText('Thank you!');
    await expect(page.getByText('Photo #2')).toBeVisible();
    await expect(page.getByText(/Signed on/)).toBeVisible();
  };
  await expectAll();
  await page.getByTestId('invoiceBackButton').click();
  await seen(page, 'INV0001').click();
  await expectAll();
  await page.goto('/');
  await seen(page, 'INV0001').click();
  await expectAll();
});

test('the whole menu of a document is in reach on a turned phone', async ({ page, backend }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '200');
  await seen(page, 'Overflow button').click();
  const last = page.locator('dialog[open]').getByRole('button').last();
  await last.scrollIntoViewIfNeeded();
  await expect(last).toBeInViewport({ ratio: 1 });
});

test('lines are written by keyboard alone, and a form that was open at the end is not lost', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice add item').focus();
  for (const [code, rate] of [
    ['Door', '100'],
    ['Lock', '20'],
    ['Key', '5'],
  ] as const) {
    await expect(seen(page, 'Invoice add item')).toBeFocused();
    await page.keyboard.press('Enter');
    await expect(seen(page, 'Invoice item code field')).toBeFocused();
    await page.keyboard.type(code);
    await page.keyboard.press('Tab');
    await page.keyboard.type(rate);
    await page.keyboard.press('Enter');
  }
  await expect(total(page)).toHaveText('$125.00');

  await seen(page, 'Key').click();
  await seen(page, 'Invoice item rate field').fill('15');
  await expect
    .poll(() => page.evaluate(() => JSON.stringify(localStorage)))
    .toMatch(/unfinishedForm.*15/);
  await page.goto('/');
  await expect(seen(page, 'Invoice item rate field')).toHaveValue('15');
  await seen(page, 'Invoice item back').click();
  await expect(total(page)).toHaveText('$135.00');
});

test('a price keeps its first digit, however soon after Tab it is typed', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice add item').click();
  const price = seen(page, 'Invoice item rate field');
  await price.fill('1');
  await seen(page, 'Invoice item code field').focus();

  // A slow phone is still busy with the new focus when the first digit comes.
  await price.evaluate(field =>
    field.addEventListener('focus', () => {
      const end = performance.now() + 500;
      while (performance.now() < end);
    }),
  );
  await Promise.all([page.keyboard.press('Tab'), page.keyboard.press('1')]);
  await page.keyboard.type('20', { delay: 50 });
  await expect(price).toHaveValue('120');
});

test('a document is written, left and opened again by keyboard alone', async ({
  page,
  backend,
}) => {
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const tabTo = async (label: string) => {
    const isThere = () => seen(page, label).evaluate(element => element === document.activeElement);
    for (let stops = 0; stops < 40 && !(await isThere()); stops += 1) await press('Tab');
    await expect(seen(page, label)).toBeFocused();
  };
  const heading = page.getByRole('heading', { level: 1 });
  await logIn(page, await backend.newUser());

  await tabTo('New invoice');
  await press('Enter');
  await expect(heading).toHaveText('Invoice');
  await expect(heading).toBeFocused();
  await tabTo('Invoice client');
  await press('Enter');
  await page.keyboard.type('Acme');
  await press('Enter');
  await expect(seen(page, 'Invoice client')).toBeFocused();

  // A line without a text: the answer "Edit" leads to what is missing.
  await tabTo('Invoice add item');
  await press('Enter');
  await tabTo('Invoice item rate field');
  await page.keyboard.type('5');
  await press('Escape');
  await expect(page.getByRole('button', { name: 'Edit' })).toBeFocused();
  await press('Enter');
  await expect(seen(page, 'Invoice item code field')).toBeFocused();
  await page.keyboard.type('Door');
  await press('Escape');
  await expect(seen(page, 'Invoice add item')).toBeFocused();

  await press('Escape');
  await expect(seen(page, 'New invoice')).toBeFocused();
  await press('Shift+Tab', 'Enter');
  await expect(heading).toBeFocused();
  await expect(seen(page, 'Door')).toBeVisible();
  await press('Escape');
  await expect(seen(page, 'INV0001')).toBeFocused();
});

test('a document is paid, copied, converted and deleted once, however fast it is tapped', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '100');

  await fromMenu(page, 'Mark paid');
  await choose(page, 'Cash');
  await expect(balance(page)).toHaveText('$0.00');
  await fromMenu(page, 'Mark unpaid');
  await expect(balance(page)).toHaveText('$100.00');

  await fromMenu(page, 'Duplicate');
  await expect(seen(page, 'Invoice info')).toContainText('INV0002');
  await fromMenu(page, 'Convert to estimate');
  await choose(page, 'Confirm');
  await expect(seen(page, 'Invoice info')).toContainText('EST0001');
  await doubleClick(seen(page, 'Make Invoice'));
  await expect(seen(page, 'Invoice info')).toContainText('INV0003');

  await fromMenu(page, 'Delete');
  await choose(page, 'Delete');
  await expect(seen(page, 'INV0001')).toBeVisible();
  await expect(page.getByText(/INV000[234]/).filter({ visible: true })).toHaveCount(0);
});

test('a signature is kept whole when the device is turned to sign', async ({ page, backend }) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice change signature').click();
  const paper = seen(page, 'Signature canvas');
  // It takes ink a moment after it has opened.
  await paper.hover();
  await page.setViewportSize({ width: 844, height: 390 });
  await paper.hover({ position: { x: 500, y: 100 } });
  await page.mouse.down();
  await paper.hover({ position: { x: 700, y: 200 } });
  await page.mouse.up();
  await page.setViewportSize({ width: 390, height: 844 });
  await seen(page, 'Signature save button').click();
  await page.getByTestId('invoicePreviewTab').click();
  // The ink and its margins.
  await expect
    .poll(() =>
      page
        .frameLocator('iframe')
        .locator('img:visible')
        .last()
        .evaluate(image => (image as HTMLImageElement).naturalWidth),
    )
    .toBeGreaterThanOrEqual(216);
});

test('what is corrected on an old invoice leaves newer details of the client and the business alone', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice client').click();
  await seen(page, 'Client name field').fill('Acme');
  await seen(page, 'Client email field').fill('old@example.com');
  await seen(page, 'Client back').click();
  await addLine(page, 'Door', '100');

  const openClient = async () => {
    await page.goto('/clients');
    await seen(page, 'Acme').click();
  };
  const openBusiness = () => page.goto('/settings/business');
  await openClient();
  await seen(page, 'Client email field').fill('new@example.com');
  await seen(page, 'Client back').click();
  await openBusiness();
  await seen(page, 'Business address 1 field').fill('New Street 9');
  await seen(page, 'Business info back').click();

  await page.goto('/');
  await seen(page, 'INV0001').click();
  await seen(page, 'Invoice client').click();
  await expect(seen(page, 'Invoice client email field')).toHaveValue('old@example.com');
  await seen(page, 'Invoice client address 1 field').fill('Elm Street 1');
  await seen(page, 'Invoice client back').click();
  await seen(page, 'Invoice business info').click();
  await expect(seen(page, 'Business address 1 field')).toHaveValue('');
  await seen(page, 'Business phone field').fill('555 0100');
  await seen(page, 'Business info back').click();

  await openClient();
  await expect(seen(page, 'Client address 1 field')).toHaveValue('Elm Street 1');
  await expect(seen(page, 'Client email field')).toHaveValue('new@example.com');
  await openBusiness();
  await expect(seen(page, 'Business phone field')).toHaveValue('555 0100');
  await expect(seen(page, 'Business address 1 field')).toHaveValue('New Street 9');
});

test('an open expense or payment keeps the amount that was corrected elsewhere meanwhile', async ({
  page,
  context,
  backend,
}) => {
  const user = await backend.newUser();
  const reply = await backend.call('POST', '/api/v3/app/get-user-id', {}, user.sessionToken);
  const { userId } = reply as { userId: string };
  await backend.setFlags({ partial_payments_mobile: true }, `user_${userId}`);
  await logIn(page, user);
  const tab = await context.newPage();
  /** Opens the same form in both tabs, and types into it in each. */
  const editInBoth = async (
    open: (each: Page) => Promise<void>,
    [amount, note, back]: readonly [string, string, string],
  ) => {
    for (const each of [page, tab]) {
      await each.bringToFront();
      await open(each);
    }
    await page.bringToFront();
    await seen(page, note).fill('In two notes');
    await tab.bringToFront();
    await seen(tab, amount).fill('500');
    await seen(tab, back).click();
    await expect(tab.getByText('$500.00').filter({ visible: true }).first()).toBeVisible();
    await page.bringToFront();
    await seen(page, back).click();
    await page.getByText('$500.00').filter({ visible: true }).last().click();
    await expect(seen(page, note)).toHaveValue('In two notes');
    await expect(seen(page, amount)).toHaveValue('500');
  };

  await page.goto('/expenses');
  await page.getByText('Record a receipt manually').click();
  await seen(page, 'Expense merchant field').fill('Cafe');
  await seen(page, 'Expense total field').fill('100');
  await seen(page, 'Expense back').click();
  await editInBoth(
    async each => {
      await each.goto('/expenses');
      await each.getByText('Cafe').filter({ visible: true }).click();
    },
    ['Expense total field', 'Expense description field', 'Expense back'],
  );

  await page.goto('/');
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Wall', '2000');
  await page.getByText('Payment Scheduling').filter({ visible: true }).first().click();
  await inWindow(page, 'record-payment').click();
  await inWindow(page, 'paymentMode').click();
  await choose(page, 'Flat Amount');
  await inWindow(page, 'paymentAmount').fill('100');
  await seen(page, 'Manage payment back').click();
  await expect(inWindow(page, 'invoicePaymentsScreen')).toContainText('$100.00');
  await editInBoth(
    async each => {
      await each.goto('/');
      await seen(each, 'INV0001').click();
      await each.getByText('Payment Scheduling').filter({ visible: true }).first().click();
      await each.getByText('$100.00').filter({ visible: true }).last().click();
    },
    ['payment amount', 'Payment notes field', 'Manage payment back'],
  );
});
