import type { Page } from '@playwright/test';
import { afterAll, beforeAll, it } from 'vitest';
import { openWithManyDocuments, startWebApp } from './webApp';
import { report } from './measure';

let app: Awaited<ReturnType<typeof startWebApp>>;

beforeAll(async () => {
  app = await startWebApp();
});
afterAll(() => app?.stop());

type Watching = Window & { stalls: number[] };

/** Prints for how long the screen stood still at the most while `job` went on. */
async function longestStall(page: Page, name: string, job: () => Promise<unknown>) {
  await page.evaluate(() => {
    (window as unknown as Watching).stalls.length = 0;
  });
  await job();
  const longest = await page.evaluate(
    () =>
      new Promise<number>(resolve => {
        requestIdleCallback(() => resolve(Math.max(0, ...(window as unknown as Watching).stalls)));
      }),
  );
  report(`longest stall, ${name}`, longest, 100);
}

it('lists of 20,000 documents', async () => {
  const page = await app.newPage();
  await page.addInitScript(() => {
    const stalls: number[] = [];
    Object.assign(window, { stalls });
    new PerformanceObserver(list => {
      for (const { duration } of list.getEntries()) stalls.push(duration);
    }).observe({ type: 'longtask' });
  });
  await openWithManyDocuments(page);

  const shows = (tab: string, text: string) =>
    page.getByLabel(`${tab} invoices tab`, { exact: true }).getByText(text).first().waitFor();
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
