import { doubleClick, expect, logIn, openTab, seen, sessionOf, test } from './support';

test('PayPal is paused for a month, goes on with its methods, and is turned off', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await logIn(page, user);
  await sessionOf(page);
  const acceptPayments = seen(page, 'Accept payments button');
  await page.goto('/settings/payments');
  await expect(acceptPayments).toBeVisible();
  await acceptPayments.click();
  await page.getByText('Pause Payments', { exact: true }).click();
  await page.getByText('1 month').click();
  const end = page.getByText(/^Payments are paused until \w+ \d+, \d{4}$/);
  await expect(end.filter({ visible: true })).toBeVisible();
  await page.getByText('Payment Settings').filter({ visible: true }).click();
  await expect(page.getByLabel('Payments Paused Screen')).toBeVisible();
  const methods = page.waitForRequest(
    request => request.method() === 'PUT' && request.url().endsWith('/payment-methods'),
  );
  await acceptPayments.click();
  expect((await methods).postDataJSON()).toEqual({ blocked: [] });
  await expect(page.getByText('Account set-up complete')).toBeVisible();

  await acceptPayments.click();
  await doubleClick(page.getByText('TURN PAYMENTS OFF'));
  await expect(page.getByText('Payments turned off')).toBeVisible();
});

test('the payments tab follows the accounts', async ({ page, backend, setOffline }) => {
  const user = await backend.newUser();
  const payFor = (invoiceNo: string) => {
    const order = { invoiceNo, orderId: '1', clientName: 'Ada', createdAt: '2026-03-04T10:00:00Z' };
    const orders = [{ ...order, amountCents: 12_345, currencyCode: 'USD' }];
    return backend.call('POST', '/_test/orders', orders, user.sessionToken);
  };
  await payFor('INV0007');
  await backend.setProvider('paypal', 'accepting', user.sessionToken);
  await backend.setProvider('stripe', 'accepting', user.sessionToken);
  await logIn(page, user);
  await openTab(page, 'Payments');
  const stripePage = page.frameLocator('[data-testid=stripePage]');
  await expect(stripePage.getByText('INV0007')).toBeVisible();
  await openTab(page, 'PayPal transactions');
  await expect(page.getByText('$123.45')).toBeVisible();
  // What came in meanwhile is there on returning, or a way to try again.
  await payFor('INV0008');
  await setOffline(true);
  await openTab(page, 'Stripe transactions');
  const retry = page.getByRole('button', { name: 'Retry' }).filter({ visible: true });
  await expect(retry).toBeVisible();
  await setOffline(false);
  await retry.click();
  await expect(stripePage.getByText('INV0008')).toBeVisible();
  // The reports have given their place away.
  await page.getByTestId('moreTabBar').click();
  await page.getByRole('button', { name: 'Reports' }).click();
  await expect(seen(page, 'Refresh reports button')).toBeVisible();

  await backend.setProvider('paypal', 'pending', user.sessionToken);
  await backend.setProvider('stripe', 'initial', user.sessionToken);
  await page.reload();
  await openTab(page, 'Payments');
  await expect(page.getByText('Finish setting up payments')).toBeVisible();
});

test('who has not begun with payments is led to the first step, and finds the invoices on returning', async ({
  page,
  backend,
}) => {
  await logIn(page, await backend.newUser());
  const landingPage = page.waitForEvent('popup');
  await openTab(page, 'Payments');
  await landingPage;
  await expect(page).toHaveURL(/\/invoices$/);
});
