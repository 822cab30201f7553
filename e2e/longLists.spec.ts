import { generateData } from '../scripts/lib/generateData';
import { openWith } from './storedRecords';
import { expect, inWindow, openTab, test } from './support';

// Recording a page with so much in it would itself hold it up.
test.use({ trace: 'off' });

test('a list of 20,000 documents is scrolled to its end and searched', async ({
  page,
  backend,
}) => {
  const { documents, settings } = generateData({ documents: 500, clients: 400, now: new Date() });
  await openWith(page, backend, { RInvoice: documents, RSetting: settings }, 40);

  await openTab(page, 'All Invoices tab');
  const list = page.getByLabel('All invoices tab', { exact: true });
  await list.hover();
  await page.mouse.wheel(0, 2_000_000);
  await expect(list).toContainText('INV0001');

  await inWindow(page, 'searchButton').click();
  await page.keyboard.type('smith');
  await page
    .getByRole('button', { name: /^Search result/ })
    .first()
    .click();
  await expect(list).toContainText('Smith');
});
