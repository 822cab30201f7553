import type { Page } from '@playwright/test';
import type { TestBackend } from '../local-backend/testClient.mjs';
import { choose, doubleClick, expect, inWindow, logIn, seen, sessionOf, test } from './support';

/** An invoice of 200, with its payments in view. */
async function openPayments(page: Page, backend: TestBackend) {
  const user = await backend.newUser();
  const reply = await backend.call('POST', '/api/v3/app/get-user-id', {}, user.sessionToken);
  const { userId } = reply as { userId: string };
  await backend.setFlags({ partial_payments_mobile: true }, `user_${userId}`);
  await backend.setProvider('stripe', 'accepting', user.sessionToken);
  await logIn(page, user);
  const session = await sessionOf(page);

  await page.getByTestId('New invoice').click();
  await page.getByText('Add Item').click();
  await page.getByLabel('Invoice item code field').fill('Wall');
  await page.getByLabel('Invoice item rate field').fill('200');
  await page.getByRole('button', { name: /back/i }).last().click();

  await page.getByText('Payment Scheduling').filter({ visible: true }).first().click();
  return {
    session,
    upcoming: inWindow(page, 'upcoming-payment-section'),
    history: inWindow(page, 'payment-history-section'),
    leave: () => seen(page, 'Manage payment back').click(),
  };
}

/** The page on which a client pays the account's only invoice. */
async function clientsPage({ url, call }: TestBackend, session: string): Promise<string> {
  const invoices = await fetch(`${url}/parse/classes/Invoice`, {
    headers: { 'X-Parse-Application-Id': 'fennimar-local', 'X-Parse-Session-Token': session },
  });
  const [{ remoteId: invoiceRemoteId }] = (await invoices.json()).results;
  const shared = await call('POST', '/api/v3/app/share', { invoiceRemoteId }, session);
  return (shared as { url: string }).url;
}

test('asks for a deposit, changes it, marks it paid, records more and deletes that', async ({
  page,
  backend,
}) => {
  const { upcoming, history, leave } = await openPayments(page, backend);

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
  await doubleClick(seen(page, 'Delete payment button'));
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

test('what came in stays as it is, online and by hand', async ({ page, context, backend }) => {
  const { session, upcoming, history, leave } = await openPayments(page, backend);
  const chooseRate = async (rate: string) => {
    await inWindow(page, 'paymentMode').click();
    await choose(page, 'Percent');
    await inWindow(page, 'paymentRateButton').click();
    await choose(page, rate);
  };
  await inWindow(page, 'add-upcoming-payment').click();
  await chooseRate('10%');
  await leave();
  await upcoming.getByText('$20.00').click();

  // The client is quicker than the owner, who sees the plan still.
  const client = await context.newPage();
  await client.goto(await clientsPage(backend, session));
  await client.getByText('Pay online').click();
  await client.getByRole('button', { name: /card: pay \$20/ }).click();
  await expect(client.getByRole('status')).toContainText('your payment has arrived');
  await client.close();
  await inWindow(page, 'markPaidButton').click();
  await choose(page, 'Cash');
  const received = inWindow(page, 'receivedPayment');
  await expect(received).toContainText('Stripe');
  await expect(seen(page, 'Delete payment button')).toHaveCount(0);
  await leave();
  await history.getByText('Stripe').click();
  await expect(received).toContainText('$20.00');
  await expect(seen(page, 'Delete payment button')).toHaveCount(0);
  await leave();

  await inWindow(page, 'record-payment').click();
  await chooseRate('20%');
  await leave();
  await expect(history).toContainText('$40.00');
  await inWindow(page, 'paymentsSchedulingBackButton').click();
  await page.getByText('Wall').filter({ visible: true }).first().click();
  await page.getByLabel('Invoice item rate field').fill('400');
  await page.getByRole('button', { name: /back/i }).last().click();
  await page.getByText('Payment Scheduling').filter({ visible: true }).first().click();
  await history.getByText('$40.00').click();
  await seen(page, 'Payment notes field').fill('In two notes');
  await leave();
  await expect(history).toContainText('$40.00');

  // Another tab changes the price while a payment is being written.
  await inWindow(page, 'record-payment').click();
  await chooseRate('20%');
  const tab = await context.newPage();
  await tab.goto('/');
  await seen(tab, 'INV0001').first().click();
  await seen(tab, 'Wall').click();
  await seen(tab, 'Invoice item rate field').fill('500');
  await seen(tab, 'Invoice item back').click();
  await page.bringToFront();
  await leave();
  await expect(history).toContainText('$100.00');
  await expect(inWindow(page, 'invoicePaymentsScreen')).toContainText('$500.00');
});
