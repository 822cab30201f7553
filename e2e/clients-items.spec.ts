import type { Page } from '@playwright/test';
import { choose, expect, logIn, longPress, seen, test } from './support';

async function openBook(page: Page, book: 'Clients' | 'Items') {
  await page.getByTestId('moreTabBar').click();
  await page.getByTestId(`moreTabBarNavigation${book}Button`).click();
}

test('a client is kept, mended and billed from the client book', async ({ page, backend }) => {
  await logIn(page, await backend.newUser());
  await openBook(page, 'Clients');
  await expect(page.getByText('Your clients will show up here')).toBeVisible();

  // Nothing was typed, so nothing is kept.
  await seen(page, 'New client').click();
  await seen(page, 'Client back').click();
  await expect(page.getByText('Your clients will show up here')).toBeVisible();

  await seen(page, 'New client').click();
  await seen(page, 'Client name field').fill('Ada Lovelace');
  await seen(page, 'Client email field').fill('ada@');
  await seen(page, 'Client back').click();
  await choose(page, 'Edit');
  await expect(page.getByText('Email must be a valid email')).toBeVisible();
  await seen(page, 'Client email field').fill('ada@example.com');
  await seen(page, 'Client back').click();

  // What is typed last is on the document too.
  await seen(page, 'Ada Lovelace').click();
  await seen(page, 'Client name field').fill('Ada King');
  await seen(page, 'Overflow button').click();
  await choose(page, 'New Invoice');
  await expect(page.getByText('INV0001').filter({ visible: true })).toBeVisible();
  await expect(page.getByText('Ada King').filter({ visible: true })).toBeVisible();

  await seen(page, 'Invoice add item').click();
  await seen(page, 'Invoice item code field').fill('Engine');
  await seen(page, 'Invoice item rate field').fill('1842.5');
  await seen(page, 'Invoice item back').click();
  await expect(page.getByTestId('invoiceTotal')).toHaveText('$1,842.50');
  await seen(page, 'Invoice back').click();
  await openBook(page, 'Clients');
  await expect(seen(page, 'Ada King')).toContainText('1 invoice');
  await expect(seen(page, 'Ada King')).toContainText('$1,842.50');

  await longPress(page, seen(page, 'Ada King'));
  await choose(page, 'Delete');
  await choose(page, 'Delete');
  await expect(page.getByText('Your clients will show up here')).toBeVisible();
});

test('clients and items come into an invoice without losing the place', async ({
  page,
  backend,
  setOffline,
}) => {
  await logIn(page, await backend.newUser());
  await setOffline(true);
  await openBook(page, 'Items');
  await seen(page, 'New item').click();
  await seen(page, 'Item description field').fill('Painting');
  await seen(page, 'Item back').click();
  await choose(page, 'Edit');
  await expect(page.getByText('Unit Cost is required')).toBeVisible();
  await seen(page, 'Item rate field').fill('12.3456');
  await seen(page, 'Item back').click();
  await expect(seen(page, 'Painting')).toContainText('$12.346');

  // The first client has no list to be chosen from.
  await page.getByTestId('invoicesTabBar').click();
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice client').click();
  await seen(page, 'Client name field').fill('Bob');
  await seen(page, 'Client back').click();
  await expect(seen(page, 'Invoice client')).toContainText('Bob');
  await seen(page, 'Invoice add item').click();
  await seen(page, 'Search item list button').click();
  await seen(page, 'Painting').click();
  await expect(seen(page, 'Invoice item rate field')).toHaveValue('12.346');
  await seen(page, 'Invoice item back').click();
  await seen(page, 'Invoice back').click();

  // One made in the middle of it goes straight onto the document.
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice client').click();
  await seen(page, 'Search').click();
  await seen(page, 'Search input field').fill('carol');
  await expect(page.getByText("No client names match your search 'carol'")).toBeVisible();
  await seen(page, 'New client').click();
  await seen(page, 'Client name field').fill('Carol');
  await seen(page, 'Client back').click();
  await expect(seen(page, 'Invoice client')).toContainText('Carol');
  await seen(page, 'Invoice back').click();

  // The search has stayed; choosing ends it.
  await page.getByTestId('New invoice').click();
  await seen(page, 'Invoice client').click();
  await expect(seen(page, 'Search input field')).toHaveValue('carol');
  // Two thumbs at once: the first tap counts.
  const [carol, button] = [seen(page, 'Carol'), seen(page, 'New client')];
  await carol.evaluate(
    (row: HTMLElement, other) => {
      row.click();
      (other as HTMLElement).click();
    },
    await button.elementHandle(),
  );
  await expect(seen(page, 'Invoice client')).toContainText('Carol');
  await seen(page, 'Invoice back').click();
  await openBook(page, 'Clients');
  await expect(seen(page, 'Bob')).toContainText('$12.35');
  await expect(seen(page, 'Carol')).toContainText('2 invoices');
  await expect(seen(page, 'Search input field')).toBeHidden();
});
