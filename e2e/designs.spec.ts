import { expect, logIn, test } from './support';

// A record of every step would copy seven pages with their fonts each time.
test.use({ trace: 'off' });

test('a design and a typed colour are chosen once and hold for new documents', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByLabel('Settings', { exact: true }).first().click();
  await page.getByLabel('Invoice Template button').click();
  const thumbnail = page.getByTestId('template-6');
  await expect(page.getByLabel('Selected template')).toContainText('Classic');
  await thumbnail.scrollIntoViewIfNeeded();
  await expect(
    thumbnail.frameLocator('iframe').getByText('Greenfield Gardens').last(),
  ).toBeVisible();
  await thumbnail.click();
  await expect(page.getByLabel('Selected template')).toContainText('Bold');
  await page.getByTestId('invoiceTemplateBackButton').click();

  // The chooser also opens by its address, and stores what is chosen there.
  await page.goto('/settings/template');
  await expect(page.getByLabel('Selected template')).toContainText('Bold');

  await page.getByLabel('Template Style tab').click();
  // While the tab slides in, a click would scroll it away.
  await expect(page.getByTestId('noColorButton')).toBeInViewport({ ratio: 1 });
  await page.getByTestId('customColorButton').click();
  await page.getByTestId('customColorInput').fill('1a2b3c');
  await expect(page.getByTestId('customColorPreviewSquare')).toHaveCSS(
    'background-color',
    'rgb(26, 43, 60)',
  );
  // The browser's own button hands the choice over like the one in the header.
  await page.goBack();
  await page.getByLabel('Settings back').click();

  await page.getByTestId('New invoice').click();
  await page.getByTestId('invoicePreviewTab').click();
  const sheet = page.getByTestId('invoicePreviewWebView').frameLocator('iframe');
  await expect(sheet.locator('#full-page-background')).toHaveCSS(
    'background-image',
    /rgb\(26, 43, 60\) 100%/,
  );

  // For the document itself the choice starts from its own look.
  await page.getByTestId('navigateToTemplatesButton').click();
  await expect(page.getByLabel('Selected template')).toContainText('Bold');
  await page.getByTestId('template-1').click();
  await page.getByTestId('invoiceTemplateBackButton').click();
  await expect(sheet.locator('#full-page-background')).toHaveCount(0);
  await expect(sheet.locator('[data-selector="invoice-number-value"]:visible')).toHaveText(
    'INV0001',
  );
});
