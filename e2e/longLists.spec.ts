import type { Page } from '@playwright/test';
import { generateData } from '../scripts/bench/generateData';
import { openWith } from './storedRecords';
import { expect, test } from './support';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
const inWindow = (page: Page, testId: string) => page.getByTestId(testId).locator('visible=true');

/** How much slower than a free desktop computer this one is just now. */
const slowness = (page: Page) =>
  page.evaluate(() => {
    const count = () => {
      const start = performance.now();
      let sum = 0;
      for (let index = 0; index < 1e7; index += 1) sum = (sum * 31 + index) | 0;
      // Using the sum keeps the browser from leaving the loop out.
      return Math.abs(sum) >= 0 ? performance.now() - start : 0;
    };
    // The browser makes the loop fast only after a while.
    count();
    count();
    return Math.max(1, (count() + count()) / 2 / 13);
  });

// Recording the page would itself hold it up.
test.use({ trace: 'off' });

test('20,000 documents never hold the screen up', async ({ page, backend }) => {
  test.setTimeout(180_000);
  await page.addInitScript(() => {
    const stalls: number[] = [];
    Object.assign(window, { stalls });
    new PerformanceObserver(list => {
      for (const { duration } of list.getEntries()) stalls.push(duration);
    }).observe({ type: 'longtask' });
  });
  const { documents, settings } = generateData({ documents: 500, clients: 400, now: new Date() });
  await openWith(page, backend, { RInvoice: documents, RSetting: settings }, 40);

  const expectNoStall = async (what: string, job: () => Promise<unknown>) => {
    const before = await slowness(page);
    await page.evaluate(() => {
      (window as unknown as { stalls: number[] }).stalls.length = 0;
    });
    await job();
    const longest = await page.evaluate(
      () =>
        new Promise<number>(resolve => {
          requestIdleCallback(() =>
            resolve(Math.max(0, ...(window as unknown as { stalls: number[] }).stalls)),
          );
        }),
    );
    const limit = 200 * Math.max(before, await slowness(page));
    expect(longest, `longest stall: ${what}`).toBeLessThan(limit);
  };
  for (const tab of ['Outstanding', 'Paid', 'All']) {
    await expectNoStall(`opening ${tab}`, async () => {
      await openTab(page, `${tab} Invoices tab`);
      await expect(page.getByLabel(`${tab} invoices tab`, { exact: true })).toContainText('INV');
    });
  }
  const list = page.getByLabel('All invoices tab', { exact: true });
  await list.hover();
  await expectNoStall('scrolling to the end', async () => {
    for (let turn = 0; turn < 40; turn += 1) await page.mouse.wheel(0, 500);
    await page.mouse.wheel(0, 2_000_000);
    await expect(list).toContainText('INV0001');
  });
  await inWindow(page, 'searchButton').click();
  await expectNoStall('typing a search', () => page.keyboard.type('smith', { delay: 30 }));
  await expectNoStall('showing what was found', async () => {
    await page
      .getByRole('button', { name: /^Search result/ })
      .first()
      .click();
    await expect(list).toContainText('Smith');
  });
});
