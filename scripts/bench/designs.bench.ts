import { afterAll, beforeAll, it } from 'vitest';
import { openWith } from '../../e2e/storedRecords';
import type { TestBackend } from '../../local-backend/testClient.mjs';
import { report } from './measure';
import { longestStall, watchStalls } from './stalls';
import { startWebApp } from './webApp';

let app: Awaited<ReturnType<typeof startWebApp>>;

beforeAll(async () => {
  app = await startWebApp();
});
afterAll(() => app?.stop());

it('choosing a design', async () => {
  const page = await app.newPage();
  await watchStalls(page);
  // As an earlier run left it.
  await page.addInitScript(() =>
    localStorage.setItem(
      'FLAGSMITH_DB',
      JSON.stringify({ invoice_custom_template: { enabled: true } }),
    ),
  );
  await openWith(page, { newGuest: async () => 'r:bench' } as TestBackend, {});
  await page.getByLabel('Settings', { exact: true }).first().click();
  const button = page.getByLabel('Invoice Template button');
  await button.waitFor();

  for (const visit of ['the first time', 'again']) {
    // Somebody finds the row first.
    await page.waitForTimeout(1000);
    const time = await button.evaluate(async element => {
      const start = performance.now();
      (element as HTMLElement).click();
      const first = '[data-testid="template-1"]';
      while (
        !document.querySelector(`${first} iframe`) ||
        document.querySelector(`${first} [role="progressbar"]`)
      ) {
        await new Promise(requestAnimationFrame);
      }
      return performance.now() - start;
    });
    report(`first design shown, ${visit}`, time, 300);
    await longestStall(page, 'scrolling the designs', async () => {
      await page.getByTestId('template-1').hover();
      for (let turn = 0; turn < 20; turn += 1) await page.mouse.wheel(0, 60);
      await page.getByTestId('template-2').locator('iframe').waitFor();
    });
    await page.getByTestId('invoiceTemplateBackButton').click();
  }
});
