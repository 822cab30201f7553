import type { Page } from '@playwright/test';
import { aPicture, expect, holdNext, logIn, sessionOf, test } from './support';

const named = (page: Page, label: string) => page.getByLabel(label, { exact: true });

async function openSettings(page: Page): Promise<void> {
  await named(page, 'Settings').first().click();
  await expect(named(page, 'Support title')).toBeVisible();
}

const picture = {
  name: 'logo.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAoAAAAKCAYAAACNMs+9AAAAFUlEQVR42mP8z8BQz0AEYBxVSF+FABJADveWkH6oAAAAAElFTkSuQmCC',
    'base64',
  ),
};

test.beforeEach(async ({ page, backend }) => {
  await logIn(page, await backend.newUser());
  await openSettings(page);
});

test('what is set up stands in the next new invoice', async ({ page }) => {
  await named(page, 'Business info button').click();
  await named(page, 'Select photo button').click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByText('Select a photo').click();
  await (await choosing).setFiles(picture);
  await expect(page.getByTestId('photo')).toBeVisible();
  await named(page, 'Business email field').fill('ann');
  await named(page, 'Business info back').click();
  await page.getByText('Edit', { exact: true }).click();
  await expect(page.getByText('Email must be a valid email')).toBeVisible();
  await named(page, 'Business email field').fill('ann@example.com');
  // The browser's own button saves like the one in the header.
  await page.goBack();

  await named(page, 'Taxes button').click();
  await named(page, 'Tax type').click();
  await page.getByText('On The Total', { exact: true }).click();
  await named(page, 'Tax label').fill('VAT');
  await named(page, 'Tax rate').fill('7.25');
  await named(page, 'Invoice taxes back').click();

  await named(page, 'Invoice number button').click();
  await named(page, 'Invoice number').fill('INV0041');
  await named(page, 'Estimate number').fill('EST0007');
  await named(page, 'Invoice number back').click();

  await named(page, 'Default notes button').click();
  await named(page, 'Default invoice note field').fill('Thank you\n\nAnn');
  await named(page, 'Default notes back').click();

  await page.reload();
  await named(page, 'Business info button').click();
  await expect(page.getByTestId('photo')).toBeVisible();
  await expect(named(page, 'Business email field')).toHaveValue('ann@example.com');
  await named(page, 'Business info back').click();
  await named(page, 'Settings back').click();
  await page.getByLabel(/new invoice/i).click();
  await expect(page.getByText('INV0042')).toBeVisible();
  await expect(page.getByText('VAT (7.25%)')).toBeVisible();
  await expect(page.getByText('Thank you')).toBeVisible();
});

test('a title that was too long for the page has its size again once the phone is turned', async ({
  page,
}) => {
  await page.setViewportSize({ width: 220, height: 600 });
  await named(page, 'Payment instructions button').click();
  const title = page.getByRole('heading', { level: 1 }).filter({ visible: true });
  await expect(title).not.toHaveCSS('font-size', '18px');
  await page.setViewportSize({ width: 600, height: 220 });
  await expect(title).toHaveCSS('font-size', '18px');
});

test('a logo is kept however soon the screen is left, a drawing as well as a large picture', async ({
  page,
}) => {
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20"><rect width="20" height="20"/></svg>`;
  const logos = [
    { file: await aPicture(page, 'large.png', [6000, 4000]), width: 2048 },
    {
      file: { name: 'logo.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(drawing) },
      width: 1024,
    },
  ];
  for (const { file, width } of logos) {
    await named(page, 'Business info button').click();
    await named(page, 'Select photo button').click();
    const choosing = page.waitForEvent('filechooser');
    await page.getByText('Select a photo').click();
    await (await choosing).setFiles(file);
    await named(page, 'Business info back').click();
    await named(page, 'Business info button').click();
    const logo = page.getByTestId('photo').locator('img');
    await expect
      .poll(() => logo.evaluate((image: HTMLImageElement) => image.naturalWidth))
      .toBe(width);
    await named(page, 'Business info back').click();
  }
});

test('who asks for the deletion of the account sees that it is on its way, and what comes of it', async ({
  page,
  backend,
}) => {
  const ask = async () => {
    const request = holdNext(page, '**/account-delete/request');
    await named(page, 'Delete account').click();
    await page.getByRole('alertdialog').getByText('OK', { exact: true }).click();
    await request.begun;
    await expect(page.getByTestId('activity indicator')).toBeVisible();
    await request.end();
  };
  const session = await sessionOf(page);
  await backend.addRule({ path: 'account-delete/request', session, status: 503 });
  await ask();
  await expect(page.getByText(/deletion request has failed/)).toBeVisible();
  await page.getByRole('alertdialog').getByText('OK', { exact: true }).click();
  await ask();
  await expect(page.getByText(/deletion request has been received/)).toBeVisible();
});

test('another language is previewed, announced and then spoken everywhere', async ({
  page,
  setOffline,
}) => {
  await named(page, 'Locale button').click();
  // Without a network its texts can't be had, which keeps nobody on the screen.
  await setOffline(true);
  await named(page, 'Locale chooser').click();
  await page.getByText('Suomi', { exact: true }).click();
  await named(page, 'Locale back').click();
  await page.getByRole('alertdialog').getByText('Discard', { exact: true }).click();
  await setOffline(false);
  await named(page, 'Locale button').click();
  await expect(named(page, 'Locale chooser')).toHaveText('English (US)');

  await named(page, 'Locale chooser').click();
  await page.getByText('Deutsch', { exact: true }).click();
  await expect(page.getByTestId('invoice')).toHaveText('Rechnung');
  await named(page, 'Locale back').click();
  await expect(page.getByText('Fennimar needs to restart to apply these changes')).toBeVisible();
  await page.getByText('OK', { exact: true }).click();
  await expect(page.getByText('Rechnungen').first()).toBeVisible();
  await expect(page).toHaveTitle('Rechnungen – Fennimar');
  await expect(page.locator('html')).toHaveAttribute('lang', 'de-DE');

  // A currency alone is no reason to start over.
  await openSettings(page);
  await named(page, 'Locale button').click();
  await named(page, 'Currency chooser').click();
  await page.getByText('GBP (£)').click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await named(page, 'Locale back').click();
  await named(page, 'Locale button').click();
  await expect(named(page, 'Currency chooser')).toHaveText('GBP');
});

test('signing out warns when offline, and leaves nothing to the next account', async ({
  page,
  backend,
  setOffline,
}) => {
  await named(page, 'Business info button').click();
  await named(page, 'Business name field').fill('Secret Ltd');
  await named(page, 'Business info back').click();
  await setOffline(true);

  const logOut = async () => {
    await named(page, 'Log out').click();
    await page.getByRole('alertdialog').getByText('Log out', { exact: true }).click();
    await expect(page.getByText(/^Your last sync failed/)).toBeVisible();
  };
  await logOut();
  await page.getByText('Cancel', { exact: true }).click();
  await named(page, 'Business info button').click();
  await expect(named(page, 'Business name field')).toHaveValue('Secret Ltd');
  await named(page, 'Business info back').click();
  await logOut();
  await page.getByText('OK', { exact: true }).click();
  await expect(named(page, 'Sign Up')).toBeVisible();

  await setOffline(false);
  await logIn(page, await backend.newUser());
  await openSettings(page);
  await named(page, 'Business info button').click();
  await expect(named(page, 'Business name field')).toHaveValue('');
});
