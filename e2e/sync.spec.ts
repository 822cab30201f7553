import { generateData } from '../scripts/lib/generateData';
import { fillAccount } from '../scripts/lib/fillAccount';
import { addLine, doubleClick, expect, logIn, seen, sessionOf, tablet, test } from './support';

const business = () => generateData({ clients: 5, items: 5, documents: 40, now: new Date() });

test('documents of another device arrive and stay when the network goes', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  const data = business();
  await fillAccount(backend.url, user.sessionToken, data);
  await logIn(page, user);

  const unpaid = data.documents.filter(({ docType, balanceDue }) => docType === 0 && balanceDue);
  // The list shows the latest first, and only as many rows as there is room for.
  const latest = unpaid.toSorted((a, b) =>
    String(b.invoiceDate).localeCompare(String(a.invoiceDate)),
  )[0];
  const number = latest?.invoiceNo as string;
  await expect(page.getByText(number).first()).toBeVisible();

  await page.route(/\/(api|parse)\//, route => route.abort());
  await page.reload();
  await expect(page.getByText(number).first()).toBeVisible();
});

test('what another device wrote meanwhile is there when the tab comes to the front', async ({
  page,
  backend,
}) => {
  const user = await backend.newUser();
  await logIn(page, user);
  await fillAccount(backend.url, user.sessionToken, business());
  await page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await expect(page.getByText(/INV00\d\d/).first()).toBeVisible();
});

test('what was written without a network goes out by itself once there is one', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  const headers = {
    'X-Parse-Application-Id': 'fennimar-local',
    'X-Parse-Session-Token': await sessionOf(page),
  };
  const onServer = async () =>
    (await fetch(`${backend.url}/parse/classes/Invoice`, { headers })).text();

  await setOffline(true);
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice notes').click();
  await seen(page, 'Invoice notes field').fill('Written on the train');
  await seen(page, 'Invoice notes back').click();
  await page.getByTestId('invoiceBackButton').click();
  expect(await onServer()).not.toContain('on the train');

  await setOffline(false);
  await expect.poll(onServer).toContain('on the train');
});

test('an estimate that a partner has just billed leads to their invoice', async ({
  page,
  browser,
  backend,
}) => {
  const user = await backend.newUser();
  await logIn(page, user);
  const headers = {
    'X-Parse-Application-Id': 'fennimar-local',
    'X-Parse-Session-Token': await sessionOf(page),
  };
  const onServer = async () =>
    (await fetch(`${backend.url}/parse/classes/Invoice`, { headers })).text();
  await page.getByTestId('estimatesTabBar').click();
  await page.getByTestId('New estimate').click();
  await addLine(page, 'Door', '100');
  await expect.poll(onServer).toContain('Door');

  const partner = await (await browser.newContext()).newPage();
  await logIn(partner, user);
  await partner.getByTestId('estimatesTabBar').click();
  await seen(partner, 'EST0001').click();
  await expect(seen(partner, 'Make Invoice')).toBeVisible();

  await seen(page, 'Make Invoice').click();
  await expect(seen(page, 'Invoice info')).toContainText('INV0001');
  await addLine(page, 'Lock', '50');
  await expect.poll(onServer).toContain('Lock');

  await doubleClick(seen(partner, 'Make Invoice'));
  await expect(seen(partner, 'Invoice info')).toContainText('INV0001');
  await expect(seen(partner, 'Lock')).toBeVisible();
});

test.describe('on a tablet', () => {
  test.use(tablet);
  test('the list opens too', async ({ page, backend }) => {
    const user = await backend.newUser();
    const data = business();
    await fillAccount(backend.url, user.sessionToken, data);
    await logIn(page, user);
    await expect(page.getByText(/INV00\d\d/).first()).toBeVisible();
  });
});
