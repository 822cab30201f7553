import { choose, expect, logIn, seen, test } from './support';

test('shows, filters and shares what a client owes', async ({ page, backend, setOffline }) => {
  await page.clock.install();
  await logIn(page, await backend.newUser());
  const openClients = async () => {
    await page.getByTestId('moreTabBar').click();
    await page.getByTestId('moreTabBarNavigationClientsButton').click();
  };
  await openClients();
  await seen(page, 'New client').click();
  await seen(page, 'Client name field').fill('Ada <b>Lovelace</b>');
  await seen(page, 'Overflow button').or(seen(page, 'Client back')).first().click();
  await seen(page, 'Ada <b>Lovelace</b>').click();
  await seen(page, 'Overflow button').click();
  await choose(page, 'New Invoice');
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill('Engine');
  await seen(page, 'Invoice item rate field').fill('1842.55');
  await seen(page, 'Invoice item back').click();
  await seen(page, 'Invoice back').click();

  await openClients();
  await seen(page, 'Ada <b>Lovelace</b>').click();
  await seen(page, 'Go to client statement').click();
  const sheet = page.getByTestId('clientStatementWebView').frameLocator('iframe');
  await expect(sheet.getByText('Statement of Account')).toBeVisible();
  await expect(sheet.getByText('Ada <b>Lovelace</b>')).toBeVisible();
  await expect(sheet.getByText('INV0001')).toBeVisible();
  await expect(sheet.getByText('1,842.55').last()).toBeVisible();

  const download = page.waitForEvent('download');
  await seen(page, 'Client statement share button').click();
  expect((await download).suggestedFilename()).toMatch(/all-invoices.*\.pdf$/);

  // Left open until next year, the page shows that year, which has no invoices yet.
  const stayOpenUntil = async (time: Date) => {
    await page.clock.setSystemTime(time);
    await page.clock.fastForward('01:00');
  };
  const today = new Date();
  const nothingFound = page.getByText('No Invoices match your selected filter');
  await stayOpenUntil(new Date(today.getFullYear() + 1, 0, 2));
  await expect(nothingFound).toBeVisible();
  await stayOpenUntil(today);
  await expect(sheet.getByText('INV0001')).toBeVisible();

  await seen(page, 'Client statement filters').click();
  await page.getByText('All invoices').last().click();
  await page.getByText('Paid invoices').last().click();
  await page.getByText('Apply Changes').click();
  await expect(nothingFound).toBeVisible();

  await setOffline(true);
  await seen(page, 'Client statement filters').click();
  await page.getByText('Cancel', { exact: true }).click();
  await seen(page, 'Client statement filters').click();
  await page.getByText('Apply Changes').click();
  await expect(page.getByText('Sorry we encountered a network error')).toBeVisible();
  // Comes by itself once there is a network.
  await setOffline(false);
  await expect(sheet.getByText('INV0001')).toBeVisible();
});
