import { expect, it } from 'vitest';
import { isOnlyTab } from './otherTabs.web';

it('tells the first tab from those that open, or start anew, beside it', async () => {
  expect(await Promise.all([isOnlyTab(), isOnlyTab()])).toEqual([true, false]);
  expect(await isOnlyTab()).toBe(false);
});
