import type { Page } from '@playwright/test';
import { generateData } from '../scripts/lib/generateData';
import { openWith } from './storedRecords';
import { expect, inWindow, longPress, openTab, tablet, test } from './support';

/** Invoices of one client each, as small as a list needs them. */
function invoices(list: { client: string; total: number; date: string; docType?: number }[]) {
  const { documents, settings } = generateData({ documents: list.length, clients: 1 });
  const RInvoice = documents.map((document, index) => {
    const { client, total, date, docType = 0 } = list[index]!;
    return {
      ...document,
      docType,
      invoiceNo: `${docType ? 'EST' : 'INV'}000${index + 1}`,
      invoiceDate: date,
      client: { ...document.client, remoteId: document.remoteId, name: client },
      items: [{ remoteId: document.remoteId, code: 'Work', rate: total, quantity: 1 }],
      setting: { remoteId: document.remoteId, termsDay: 0, fullyPaid: false },
      subtotal: total,
      taxAmount: 0,
      total,
      balanceDue: total,
      payments: [],
    };
  });
  return { RInvoice, RSetting: settings };
}

const year = new Date().getFullYear();
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** The shown list's rows and year headers from top to bottom. */
async function expectList(page: Page, label: string, texts: (string | RegExp)[]) {
  const list = page.getByLabel(label, { exact: true });
  for (const text of texts) await expect(list).toContainText(text);
}

const hold = (page: Page, number: string) => longPress(page, inWindow(page, number).last());

test('a long press settles, reopens and deletes an invoice, and the totals follow', async ({
  page,
  backend,
}) => {
  await openWith(
    page,
    backend,
    invoices([
      { client: 'Ann Adler', total: 100, date: `${year}-02-01` },
      { client: 'Bob "B" Ltd', total: 40, date: `${year}-01-01` },
      { client: 'Cem Costa', total: 7, date: `${year - 2}-01-01` },
    ]),
  );
  await expectList(page, 'All invoices tab', [`${year}$140.00Ann Adler`, `${year - 2}$7.00Cem`]);

  await openTab(page, 'Outstanding Invoices tab');
  // The oldest debts come first.
  await expectList(page, 'Outstanding invoices tab', [/\$7\.00.*Cem.*\$140\.00.*Bob.*Ann/]);
  await hold(page, 'INV0001');
  await press(page, 'Mark paid');
  await press(page, 'Cash');
  await expectList(page, 'Outstanding invoices tab', [`${year}$40.00Bob`]);

  await openTab(page, 'Paid Invoices tab');
  await expectList(page, 'Paid invoices tab', [`${year}$100.00Ann`]);
  await hold(page, 'INV0001');
  await press(page, 'Mark unpaid');
  await expect(page.getByText('Invoices that you mark paid will show up here.')).toBeVisible();

  await openTab(page, 'All Invoices tab');
  await hold(page, 'INV0001');
  await press(page, 'Delete');
  await press(page, 'Delete');
  await expectList(page, 'All invoices tab', [`${year}$40.00Bob`]);
  await page.reload();
  await expectList(page, 'All invoices tab', [`${year}$40.00Bob`]);
});

test('a row turns overdue at midnight while the app stays open', async ({ page, backend }) => {
  const records = invoices([{ client: 'Ann', total: 100, date: '2026-12-01' }]);
  const [invoice] = records.RInvoice;
  Object.assign(invoice!, { dueDate: '2026-12-31' }).setting.termsDay = 30;
  await page.clock.install({ time: new Date(2026, 11, 31, 23, 30) });
  await openWith(page, backend, records);

  const due = inWindow(page, 'INV0001').getByText(/^Due /);
  const colour = () => due.evaluate(element => getComputedStyle(element).color);
  const before = await colour();
  await page.clock.fastForward('45:00');
  await expect.poll(colour).not.toBe(before);
});

test('lifting the finger after a long press chooses nothing', async ({ page, backend }) => {
  const list = Array.from({ length: 15 }, () => ({
    client: 'Ann',
    total: 1,
    date: `${year}-01-01`,
  }));
  await openWith(page, backend, invoices(list));
  const touchScreen = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    touchScreen.send('Input.dispatchTouchEvent', { type, touchPoints });
  // The sheet opens behind the finger: beside its choices, and with one of them there.
  for (const y of [300, 620]) {
    await touch('touchStart', [{ x: 150, y }]);
    await expect(page.getByRole('button', { name: 'Duplicate' })).toBeVisible();
    await touch('touchEnd', []);
    await press(page, 'Mark paid');
    await expect(page.getByText('Select payment method')).toBeVisible();
    await press(page, 'Cancel');
    await expect(page.locator('dialog[open]')).toHaveCount(0);
  }
});

test('the search offers clients while it is typed, and shows the chosen one’s documents', async ({
  page,
  backend,
}) => {
  await openWith(
    page,
    backend,
    invoices([
      { client: 'Bob "B" Ltd', total: 40, date: `${year}-01-01` },
      { client: 'Bob "B" Ltd', total: 5, date: `${year}-01-02` },
      { client: 'Cem Costa', total: 7, date: `${year}-01-01` },
      { client: 'Bob "B" Ltd', total: 9, date: `${year}-01-01`, docType: 1 },
    ]),
  );
  await inWindow(page, 'searchButton').click();
  await expect(page.getByText('Search by Client Name')).toBeVisible();
  await page.keyboard.type('b" lt');
  await expect(page.getByRole('button', { name: 'Search result Bob "B" Ltd' })).toHaveText(/2$/);
  await page.getByRole('button', { name: 'Search result Bob "B" Ltd' }).click();
  await expect(inWindow(page, 'searchInputField')).toHaveValue('Bob "B" Ltd');
  await expectList(page, 'All invoices tab', [`${year}$45.00Bob`]);

  // Both lists share the search.
  await page.getByRole('tab', { name: 'Estimates' }).first().click();
  await expectList(page, 'Estimate invoices tab', [`${year}$9.00Bob`]);
  await inWindow(page, 'searchInputField').fill('nobody');
  await expect(page.getByText("No client names match your search 'nobody'")).toBeVisible();
  await inWindow(page, 'searchCloseButton').click();

  await hold(page, 'EST0004');
  await press(page, 'Make Invoice');
  // The new invoice is open.
  await page.getByRole('button', { name: 'Invoice back' }).click();
  await expectList(page, 'All invoices tab', [`${year}$61.00`]);
  await page.getByRole('tab', { name: 'Estimates' }).first().click();
  await openTab(page, 'Closed Estimates tab');
  await expectList(page, 'Closed invoices tab', ['Bob "B" Ltd']);
});

test('a payment is recorded, changed and taken back', async ({ page, backend }) => {
  await openWith(
    page,
    backend,
    invoices([{ client: 'Ann Adler', total: 100, date: `${year}-02-01` }]),
  );
  await inWindow(page, 'INV0001').click();
  await page.getByText('Payments', { exact: true }).click();
  const amount = page.getByTestId('invoicePaymentAmountField');
  const back = () => page.getByTestId('invoicePaymentBackButton').click();
  const balance = page.getByText('Balance Due').locator('visible=true').last().locator('../..');

  await page.getByRole('button', { name: 'New payment' }).click();
  await amount.fill('0.004');
  await back();
  await press(page, 'Edit');
  await expect(page.getByText('Amount must be a valid number')).toBeVisible();
  await expect(page.getByTestId('errorPaymentMethod')).toHaveText('Payment method is required');
  await amount.fill('30');
  await page.getByText('Select method').click();
  await press(page, 'Credit');
  await back();
  await expect(balance).toContainText('$70.00');

  await page.getByRole('button', { name: '$30.00' }).click();
  await expect(page.getByText('Credit', { exact: true })).toBeVisible();
  await amount.fill('45.5');
  await back();
  await expect(balance).toContainText('$54.50');

  await page.getByRole('button', { name: '$45.50' }).click();
  await page.getByRole('button', { name: 'Delete item button' }).click();
  await expect(page.getByText('Are you sure you want to delete this payment?')).toBeVisible();
  await press(page, 'Delete');
  await expect(balance).toContainText('$100.00');

  await page.getByRole('button', { name: 'Invoice payments back' }).click();
  await page.getByRole('button', { name: 'Invoice back' }).click();
  await expectList(page, 'All invoices tab', [`${year}$100.00Ann Adler`]);
});

test.describe('on a tablet', () => {
  test.use(tablet);

  test('a newcomer is told what to do next', async ({ page, backend }) => {
    await openWith(page, backend, invoices([]));
    await expect(page.getByText('Click the plus button below to create')).toBeVisible();
    await openTab(page, 'Paid Invoices tab');
    await expect(page.getByText('Invoices that you mark paid will show up here.')).toBeVisible();
    await page.getByRole('button', { name: 'New invoice' }).click();
    await expect(page.getByText('INV0001')).toBeVisible();
  });
});
