import { expect, it } from 'vitest';
import { rowOffsets } from './rowOffsets';

it('finds rows of different heights by their place, and places by their row', () => {
  // A header of 40, then rows of 56.
  const mixed = rowOffsets(4, index => (index === 0 ? 40 : 56));
  expect([0, 1, 2, 4].map(mixed.at)).toEqual([0, 40, 96, 208]);
  expect([-50, 0, 39, 40, 95, 96, 207, 9999].map(mixed.rowAt)).toEqual([0, 0, 0, 1, 1, 2, 3, 3]);

  const even = rowOffsets(3, 60);
  expect([-1, 59, 60, 500].map(even.rowAt)).toEqual([0, 0, 1, 2]);
});
