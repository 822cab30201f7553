import { choose, expect, inWindow, logIn, seen, sessionOf, test } from './support';

test('asks for a deposit, changes it, marks it paid, records more and deletes that', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  const reply = await backend.call('POST', '/api/v3/app/get-user-id', {}, user.sessionToken);
  const { userId } = reply as { userId: string };
  await backend.setFlags({ partial_payments_mobile: true }, `user_${userId}`);
  await logIn(page, user);
  await sessionOf(page);

  await page.getByTestId('New invoice').click({ timeout: 30_000 });
  await page.getByText('Add Item').click();
  await page.getByLabel('Invoice item code field').fill('Wall');
  await page.getByLabel('Invoice item rate field').fill('200');
  await page.getByRole('button', { name: /back/i }).last().click();

  await page.getByText('Payment Scheduling').filter({ visible: true }).first().click();
  const upcoming = inWindow(page, 'upcoming-payment-section');
  const history = inWindow(page, 'payment-history-section');
  const leave = () => seen(page, 'Manage payment back').click();

  await inWindow(page, 'request-deposit').click();
  await inWindow(page, 'paymentMode').click();
  await choose(page, 'Percent');
  await inWindow(page, 'paymentRateButton').click();
  await choose(page, '20%');
  await leave();
  await expect(upcoming).toContainText('$40.00');
  await expect(inWindow(page, 'due-label')).toHaveText('Deposit Due');

  await upcoming.getByText('$40.00').click();
  await inWindow(page, 'paymentMode').click();
  await choose(page, 'Flat Amount');
  await page.getByTestId('paymentAmount').fill('250');
  await leave();
  await expect(page.getByText('Amount cannot exceed $200.00')).toBeVisible();
  await choose(page, 'Edit');
  await page.getByTestId('paymentAmount').fill('50.50');
  await inWindow(page, 'markPaidButton').click();
  await choose(page, 'Cash');
  await expect(history).toContainText('$50.50');
  await expect(inWindow(page, 'request-deposit')).toHaveCount(0);

  await inWindow(page, 'record-payment').click();
  await inWindow(page, 'paymentMode').click();
  await choose(page, 'Flat Amount');
  await page.getByTestId('paymentAmount').fill('149.50');
  await leave();
  await expect(inWindow(page, 'invoice-has-been-paid')).toBeVisible();

  await history.getByText('$149.50').click();
  await seen(page, 'Delete payment button').dblclick();
  await expect(inWindow(page, 'invoice-has-been-paid')).toHaveCount(0);
  await expect(page.getByText('$149.50').filter({ visible: true })).toHaveCount(2);

  // The editor, the page and the list say the same.
  await inWindow(page, 'paymentsSchedulingBackButton').click();
  await expect(page.getByText('$149.50').filter({ visible: true }).first()).toBeVisible();
  await page.getByTestId('invoicePreviewTab').click();
  const due = page
    .frameLocator('iframe')
    .locator('[data-selector="invoice-balance-value"]:visible');
  await expect(due.last()).toHaveText('USD $149.50');
  await page.getByTestId('invoiceBackButton').click();
  await expect(page.getByText('$149.50').filter({ visible: true }).first()).toBeVisible();
});
