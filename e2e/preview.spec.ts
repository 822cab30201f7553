import { generateData } from '../scripts/lib/generateData';
import { fillAccount } from '../scripts/lib/fillAccount';
import { addLine, expect, logIn, seen, test } from './support';

test('shows a document as its client will see it, and follows its edits', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  const sheet = page.frameLocator('iframe');
  const shown = (selector: string) => sheet.locator(`[data-selector="${selector}"]:visible`);

  await page.getByTestId('New invoice').click();
  await page.getByTestId('invoicePreviewTab').click();
  await expect(shown('invoice-number-value')).toHaveText('INV0001');
  // As wide as phones lay it out, whatever the window.
  expect(await sheet.locator('html').evaluate(html => html.clientWidth)).toBe(980);

  // Having looked at it stores nothing.
  await page.getByTestId('invoiceBackButton').click();
  await expect(page.getByTestId('Empty invoice list')).toBeVisible();

  await page.getByTestId('New invoice').click();
  await page.getByTestId('invoicePreviewTab').click();
  await expect(shown('invoice-number-value')).toHaveText('INV0001');
  await page.getByTestId('invoiceEditTab').click();
  await page.getByText('Add Item').click();
  await page.getByLabel('Invoice item code field').fill('Sand the <b>floor</b>');
  await page.getByLabel('Invoice item rate field').fill('80');
  await page.getByLabel('Invoice item quantity field').fill('2');
  await page.getByRole('button', { name: /back/i }).last().click();
  await page.getByTestId('invoicePreviewTab').click();
  await expect(shown('invoice-balance-value').last()).toHaveText('USD $160.00');
  await expect(sheet.getByText('Sand the <b>floor</b>').last()).toBeVisible();
});

test('shows at once that a document is no longer paid', async ({ page, backend }) => {
  const user = await backend.newUser();
  const data = generateData({ clients: 1, items: 1, documents: 6, now: new Date() });
  await fillAccount(backend.url, user.sessionToken, data);
  await logIn(page, user);
  await page
    .getByText(/INV00\d\d/)
    .first()
    .click();
  const balance = page
    .frameLocator('iframe')
    .locator('[data-selector="invoice-balance-value"]:visible')
    .last();
  await page.getByTestId('invoicePreviewTab').click();
  await expect(balance).toHaveText('USD $0.00');
  await page.getByTestId('invoiceEditTab').click();
  await page.getByRole('button', { name: 'Mark unpaid' }).click();
  await page.getByTestId('invoicePreviewTab').click();
  await expect(balance).not.toHaveText('USD $0.00');
});

test('opens the links of a document beside the app', async ({ page, context, backend }) => {
  await context.route('**/request-review/**', route => route.fulfill({ body: 'Thanks' }));
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '200');
  await seen(page, 'Request review header').click();
  await seen(page, 'Request review header').click();
  await seen(page, 'Review link').fill('https://example.com/review');
  await page.getByTestId('invoicePreviewTab').click();
  const opening = context.waitForEvent('page');
  await page.frameLocator('iframe').locator('a:visible').last().click();
  await expect((await opening).getByText('Thanks')).toBeVisible();
  await expect(page.getByTestId('invoicePreviewTab')).toBeVisible();
});
