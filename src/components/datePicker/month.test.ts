/*
 * Checks the calendar's grid of weeks for a Monday and a Sunday start.
 */
import { expect, it } from 'vitest';
import { weeksOfMonth } from './month';

it('starts each week where the region does and covers the whole month', () => {
  const month = new Date(2026, 7, 15);
  const monday = weeksOfMonth(month, 1);
  expect(monday.map(week => week.length)).toEqual([7, 7, 7, 7, 7, 7]);
  // Months count from 0, so 7 is August. 1 August 2026 is a Saturday, which puts the Monday before
  // it on 27 July and the Sunday on 26 July.
  expect(monday[0]?.[0]).toEqual(new Date(2026, 6, 27));
  expect(weeksOfMonth(month, 0)[0]?.[0]).toEqual(new Date(2026, 6, 26));
  expect(monday.flat()).toContainEqual(new Date(2026, 7, 31));
});
