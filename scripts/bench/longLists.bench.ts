import { afterAll, beforeAll, it } from 'vitest';
import { longestStall, watchStalls } from './stalls';
import { openWithManyDocuments, startWebApp } from './webApp';

let app: Awaited<ReturnType<typeof startWebApp>>;

beforeAll(async () => {
  app = await startWebApp();
});
afterAll(() => app?.stop());

async function openPage(thousands: number) {
  const page = await app.newPage();
  await watchStalls(page);
  await openWithManyDocuments(page, thousands);
  const shows = (tab: string, text: string) =>
    page.getByLabel(`${tab} invoices tab`, { exact: true }).getByText(text).first().waitFor();
  return { page, shows };
}

it('lists of 20,000 documents', async () => {
  const { page, shows } = await openPage(20);
  for (const tab of ['Outstanding', 'Paid', 'All']) {
    await longestStall(page, `opening ${tab}`, async () => {
      await page.getByRole('tab', { name: `${tab} Invoices tab` }).click();
      await shows(tab, 'INV');
    });
  }
  await page.getByLabel('All invoices tab', { exact: true }).hover();
  await longestStall(page, 'scrolling to the end', async () => {
    for (let turn = 0; turn < 40; turn += 1) await page.mouse.wheel(0, 500);
    await page.mouse.wheel(0, 2_000_000);
    await shows('All', 'INV0001');
  });
  await page.getByTestId('searchButton').filter({ visible: true }).click();
  await longestStall(page, 'typing a search', () => page.keyboard.type('smith', { delay: 30 }));
  await longestStall(page, 'showing what was found', async () => {
    await page
      .getByRole('button', { name: /^Search result/ })
      .first()
      .click();
    await shows('All', 'Smith');
  });
});

it('lists of 50,000 documents on a slow phone, after a save', async () => {
  const { page, shows } = await openPage(50);
  const open = async (tab: string) => {
    await page.getByRole('tab', { name: `${tab} Invoices tab` }).click();
    await shows(tab, 'INV');
  };
  await open('Outstanding');
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  const row = page
    .getByLabel('Outstanding invoices tab', { exact: true })
    .getByRole('button', { name: /^INV/ })
    .first();
  await row.click({ delay: 1500 });
  await page.getByText('Mark paid').click();
  await longestStall(page, 'Outstanding, 4x', () => page.getByText('Cash').click(), 500);
  for (const tab of ['Paid', 'All']) {
    await longestStall(page, `${tab}, 4x`, () => open(tab), 500);
  }
});
