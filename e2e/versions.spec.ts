import type { FrameLocator, Page } from '@playwright/test';
import { aPicture, choose, expect, holdNext, inWindow, logIn, seen, test } from './support';

test('saves a version, brings it back, and undoes that with the backup', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();

  const writeItem = async (code: string) => {
    await page.getByText('Add Item').click();
    await page.getByLabel('Invoice item code field').fill(code);
    await page.getByLabel('Invoice item rate field').fill('80');
    await page.getByRole('button', { name: /back/i }).last().click();
  };
  const saveVersion = async () => {
    await seen(page, 'Overflow button').click();
    await choose(page, 'Save version');
  };
  const openVersion = async () => {
    await page.getByTestId('invoiceHistoryTab').click();
    await expect(page.getByText('Invoice Version Saved').first()).toBeVisible();
    await page.getByRole('button', { name: 'View' }).first().click();
  };
  const restore = async () => {
    await inWindow(page, 'restoreDocVersionButton').click();
    await choose(page, 'Restore');
    await expect(inWindow(page, 'versionHistoryRestoredBanner')).toBeVisible();
  };
  const line = (code: string) => page.getByText(code, { exact: true }).filter({ visible: true });

  await writeItem('Floor');
  await saveVersion();
  await expect(inWindow(page, 'savedBanner')).toBeVisible();

  // What was typed last is in the version, without waiting for any sync.
  await saveVersion();
  await expect(page.getByText('No changes were made since the last saved version.')).toBeVisible();
  await choose(page, 'Dismiss');

  await writeItem('Ceiling');
  await setOffline(true);
  await saveVersion();
  await expect(page.getByText('Your device is currently offline.', { exact: false })).toBeVisible();
  await choose(page, 'Dismiss');
  await setOffline(false);
  await expect(line('Ceiling')).toBeVisible();

  await seen(page, 'Overflow button').click();
  await choose(page, 'Mark paid');
  await choose(page, 'Cash');
  await expect(inWindow(page, 'invoiceBalanceDue')).toHaveText('$0.00');

  await page.getByTestId('invoiceHistoryTab').click();
  // Told once, at the first look.
  await page.getByText('Continue to Version History').click();
  await openVersion();
  const sheet = page.getByTestId('docVersionPreviewWebView').frameLocator('iframe');
  await expect(sheet.getByText('Floor').last()).toBeVisible();
  await expect(sheet.getByText('Ceiling')).toHaveCount(0);
  // What was paid since is no matter of the version.
  const balance = sheet.locator('[data-selector="invoice-balance-value"]:visible');
  await expect(balance.last()).toHaveText('USD -$80.00');
  await restore();
  await expect(line('Floor')).toBeVisible();
  await expect(line('Ceiling')).toHaveCount(0);

  await page.getByTestId('invoiceHistoryTab').click();
  await expect(page.getByText(/^Version Restored - /)).toBeVisible();
  await openVersion();
  await restore();
  await expect(line('Ceiling')).toBeVisible();

  // Whoever doesn't wait for it stays where they went.
  const restoring = holdNext(page, '**/document-version/restore');
  await page.getByTestId('invoiceHistoryTab').click();
  await openVersion();
  await inWindow(page, 'restoreDocVersionButton').click();
  await choose(page, 'Restore');
  await restoring.begun;
  await seen(page, 'DocVersion back').click();
  await restoring.end();
  await expect(page.getByText(/^Version Restored - /).filter({ visible: true })).toHaveCount(3);
  await page.waitForTimeout(500);
  await expect(page.getByTestId('invoiceHistoryTab')).toHaveAttribute('aria-selected', 'true');
  await page.getByTestId('invoiceEditTab').click();
  await expect(line('Floor')).toBeVisible();
  await expect(line('Ceiling')).toHaveCount(0);
});

test('pictures that were deleted since come back with their version, for the client too', async ({
  page,
  context,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  const choosing = page.waitForEvent('filechooser');
  await seen(page, 'Invoice add photo').click();
  await choose(page, 'Select photos');
  await (await choosing).setFiles(await aPicture(page, 'wall.jpg'));
  await seen(page, 'Invoice photo back').click();
  await seen(page, 'Invoice change signature').click();
  await seen(page, 'Signature canvas').click();
  await seen(page, 'Signature save button').click();
  await seen(page, 'Overflow button').click();
  await choose(page, 'Save version');
  await expect(inWindow(page, 'savedBanner')).toBeVisible();

  await seen(page, 'Photo #1').click();
  await seen(page, 'Delete photo button').click();
  await choose(page, 'Delete');
  await seen(page, 'Invoice change signature').click();
  await seen(page, 'Signature delete button').click();
  await choose(page, 'Delete');

  await page.getByTestId('invoiceHistoryTab').click();
  await page.getByText('Continue to Version History').click();
  await page.getByRole('button', { name: 'View' }).first().click();
  const pictureOn = (sheet: Page | FrameLocator, name: string) =>
    sheet.locator(`[data-selector="${name}"]`).filter({ visible: true });
  const version = page.getByTestId('docVersionPreviewWebView').frameLocator('iframe');
  await expect(pictureOn(version, 'invoice-photo-image')).toBeVisible();
  await expect(pictureOn(version, 'invoice-signature')).toBeVisible();
  await inWindow(page, 'restoreDocVersionButton').click();
  await choose(page, 'Restore');
  await expect(inWindow(page, 'versionHistoryRestoredBanner')).toBeVisible();

  const opening = context.waitForEvent('page');
  await seen(page, 'Overflow button').click();
  await choose(page, 'Get link');
  const clientsPage = await opening;
  await expect(pictureOn(clientsPage, 'invoice-photo-image')).toBeVisible();
  await expect(pictureOn(clientsPage, 'invoice-signature')).toBeVisible();
});
