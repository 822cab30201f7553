import type { Page } from '@playwright/test';
import { addLine, aPicture, choose, expect, logIn, seen, test } from './support';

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
  await seen(page, 'Invoice change signature').dblclick();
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
  await seen(page, 'Make Invoice').dblclick();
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
