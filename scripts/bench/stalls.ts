import type { Page } from '@playwright/test';
import { report } from './measure';

type Watching = Window & { stalls: number[] };

/** Has to come before the page is opened. */
export const watchStalls = (page: Page) =>
  page.addInitScript(() => {
    const stalls: number[] = [];
    Object.assign(window, { stalls });
    new PerformanceObserver(list => {
      for (const { duration } of list.getEntries()) stalls.push(duration);
    }).observe({ type: 'longtask' });
  });

/** Prints for how long the screen stood still at the most while `job` went on. */
export async function longestStall(
  page: Page,
  name: string,
  job: () => Promise<unknown>,
  goal = 100,
) {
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
  report(`longest stall, ${name}`, longest, goal);
}
