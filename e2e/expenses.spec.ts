import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import {
  aPicture,
  choose,
  expect,
  holdNext,
  logIn,
  longPress,
  seen,
  sent,
  sessionOf,
  test,
} from './support';

async function pickReceipt(page: Page, size: [number, number] = [600, 900]): Promise<void> {
  const choosing = page.waitForEvent('filechooser');
  await choose(page, 'Select a photo');
  await (await choosing).setFiles(await aPicture(page, 'receipt.jpg', size));
}

test('an expense is written down offline, mended, exported and deleted', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  await setOffline(true);
  await page.getByTestId('expensesTabBar').click();

  // Nothing was typed, so nothing is kept.
  await page.getByText('Record a receipt manually').click();
  await seen(page, 'Expense back').click();
  await page.getByText('Record a receipt manually').click();

  await seen(page, 'Expense merchant field').fill('Cafe');
  await seen(page, 'Expense total field').fill('much');
  await expect(page.getByText('Total must be a valid number')).toBeVisible();
  await seen(page, 'Expense back').click();
  await choose(page, 'Edit');
  await seen(page, 'Expense total field').fill('12.50');
  await seen(page, 'Expense description field').fill('Lunch');
  await seen(page, 'Expense add photo').click();
  await pickReceipt(page);
  await seen(page, 'Select expense photo').click();
  await expect(seen(page, 'photo')).toBeVisible();
  await seen(page, 'Expense photo back').click();
  await seen(page, 'Expense back').click();
  await expect(seen(page, 'Lunch')).toContainText('Cafe');
  await expect(seen(page, 'Lunch')).toContainText('$12.50');

  await seen(page, 'Expense create button').click();
  await seen(page, 'Expense manual entry button').click();
  await seen(page, 'Expense merchant field').fill('Paint shop');
  await seen(page, 'Expense total field').fill('7.6');
  // The tab bar is away while an expense is open; the browser's own way back saves too.
  await page.goBack();
  await expect(page.getByText('$20.10').filter({ visible: true })).toBeVisible();
  await setOffline(false);

  await seen(page, 'Settings').click();
  await seen(page, 'Expenses Export button').click();
  const download = page.waitForEvent('download');
  await page.getByText('Export', { exact: true }).click();
  const file = await readFile(await (await download).path(), 'utf8');
  expect(file).toContain('Cafe,,Lunch,,12.5');
  expect(file).toContain('Paint shop');

  await page.goBack();
  await seen(page, 'Lunch').click();
  await seen(page, 'Delete expense button').click();
  await choose(page, 'Delete');
  await longPress(page, seen(page, 'Paint shop'));
  await choose(page, 'Delete');
  await choose(page, 'Delete');
  await expect(page.getByText('Record a receipt manually')).toBeVisible();
});

test('scanned receipts are read by the backend, tried again and deleted', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  const session = await sessionOf(page);
  await page.getByTestId('expensesTabBar').click();

  // The reading takes its time, and the receipt waits in the list.
  const reading = holdNext(page, '**/receipt-ocr');
  await page.getByText('Scan Receipt').click();
  await pickReceipt(page);
  await reading.begun;
  await expect(seen(page, 'Expense 1')).toBeVisible();
  await reading.end();
  await expect(seen(page, 'Corner Store')).toBeVisible();

  await seen(page, 'Corner Store').click();
  await expect(seen(page, 'Select expense photo')).toBeVisible();
  // Looked at without a key pressed, it doesn't open by itself the next time.
  await page.waitForTimeout(500);
  await page.reload();
  await expect(seen(page, 'Corner Store')).toBeVisible();
  await page.waitForTimeout(1000);
  await seen(page, 'Corner Store').click();
  await seen(page, 'Expense total field').fill('12.5');
  await seen(page, 'Expense back').click();
  await expect(seen(page, 'Corner Store')).toContainText('$12.50');

  const scanNext = async () => {
    await seen(page, 'Expense create button').click();
    await seen(page, 'Expense scan receipt button').click();
    await pickReceipt(page, [300, 500]);
  };
  await setOffline(true);
  await scanNext();
  await expect(seen(page, 'Expense 2')).toContainText('Processing failed due to network error');
  await setOffline(false);
  await backend.addRule({ path: 'receipt-ocr', session, status: 429 });
  await seen(page, 'Expense 2').click();
  await choose(page, 'Retry');
  await expect(seen(page, 'Expense 2')).toContainText('Processing failed - Too many requests');
  await seen(page, 'Expense 2').click();
  await choose(page, 'Retry');
  await expect(seen(page, 'Corner Store')).toHaveCount(2);

  // Deleted while it is being read, it stays away.
  const lateReading = holdNext(page, '**/receipt-ocr');
  await scanNext();
  await lateReading.begun;
  await longPress(page, seen(page, 'Expense 3'));
  await choose(page, 'Delete');
  const isDeletionSent = sent(page, 'Expense');
  await choose(page, 'Delete');
  await expect(seen(page, 'Expense 3')).toHaveCount(0);
  await isDeletionSent;
  await lateReading.end();
  await page.waitForTimeout(1000);
  await page.reload();
  await expect(seen(page, 'Corner Store')).toHaveCount(2);
});
