import type { Page } from '@playwright/test';
import {
  addLine,
  anAddress,
  doubleClick,
  expect,
  inWindow,
  logIn,
  openTab,
  seen,
  test,
} from './support';

const shown = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true });

test('a new owner connects a provider from the first invoice and sees it paid online', async ({
  page,
  context,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  await page.getByTestId('New invoice').click();
  await addLine(page, 'Door', '200');

  await page.getByRole('switch', { name: 'Stripe' }).click();
  const opening = page.waitForEvent('popup');
  await shown(page, 'Continue to Stripe').click();
  const provider = await opening;
  await provider.getByRole('button', { name: 'Connect Stripe' }).click();
  await expect(provider.getByText('Stripe takes payments')).toBeVisible();
  await provider.close();
  await expect(page.getByRole('switch', { name: 'Stripe' })).toBeChecked();

  // The invoice isn't on the server yet; leaving the choice brings it there.
  await inWindow(page, 'invoice-payment-methods').click();
  const klarna = page.getByRole('switch', { name: 'Switch Klarna payment method status' });
  await klarna.click();
  await doubleClick(seen(page, 'Payment Methods Selector Back'));
  await inWindow(page, 'invoice-payment-methods').click();
  await expect(klarna).not.toBeChecked();
  await seen(page, 'Payment Methods Selector Back').click();

  await shown(page, 'Add fees with surcharge').click();
  await shown(page, 'Turn on Surcharges').click();
  await expect(page.getByRole('switch', { name: 'Payment Processing Fees' })).toBeChecked();
  await expect(inWindow(page, 'surcharge-description')).toHaveText(
    'Adds $6.28 surcharge to invoice when a customer pays with Fennimar Payments.',
  );

  const anna = anAddress();
  await seen(page, 'Invoice send button').click();
  await seen(page, 'Email to field').fill(anna);
  await seen(page, 'Email send fab').click();
  await expect(page.getByTestId('msgTo').filter({ visible: true })).toHaveText(/Sent - /);

  const mail = (await backend.mailbox()).find(({ to }) => to === anna);
  const client = await context.newPage();
  await client.goto(`${backend.url}/mailbox/${mail?.id}`);
  await client.getByText('View online').click();
  await client.getByText('Pay online').click();
  await expect(client.getByRole('button', { name: /Klarna/ })).toHaveCount(0);
  await client.getByRole('button', { name: 'Credit or debit card: pay $206.28' }).click();
  await expect(client.getByRole('status')).toContainText('your payment has arrived');
  await client.close();

  // What the client did comes with the next sync.
  await page.goto('/invoices/paid');
  await seen(page, 'INV0001').last().click();
  await expect(inWindow(page, 'invoiceBalanceDue')).toHaveText('$0.00');
  const payments = seen(page, 'Invoice change payments');
  await expect(payments).toContainText('$206.28');
  await payments.click();
  // The total, the payment and what was paid: the fee is part of each.
  await expect(shown(page, '$206.28')).toHaveCount(3);
  await seen(page, 'Invoice payments back').click();
  await page.getByTestId('invoiceHistoryTab').click();
  await expect(inWindow(page, 'msgTo')).toHaveText(`Opened - ${anna}`);
  await page.getByText('Continue to Version History').click();
  await page.getByTestId('invoiceBackButton').click();
  await openTab(page, 'Payments');
  const transactions = page.frameLocator('iframe:visible').getByRole('row');
  await expect(transactions).toHaveText(/INV0001.*206\.28 USD/);
});
