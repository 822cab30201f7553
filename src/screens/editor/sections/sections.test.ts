import { describe, expect, it } from 'vitest';
import { moved, targetOf } from './moved';
import { invoiceTourStyle } from './tour';

describe('dragging a row', () => {
  const rows = [0, 40, 120].map((top, index) => ({ top, height: index === 1 ? 80 : 40 }));

  it.each([
    { from: 2, offset: -39, target: 2 },
    { from: 2, offset: -41, target: 1 },
    { from: 2, offset: -500, target: 0 },
    { from: 0, offset: 41, target: 1 },
    { from: 0, offset: 101, target: 2 },
  ])('row $from by $offset brings it to $target', ({ from, offset, target }) =>
    expect(targetOf(rows, from, offset)).toBe(target),
  );

  it('keeps the others in their order', () =>
    expect(moved(['a', 'b', 'c'], 2, 0)).toEqual(['c', 'a', 'b']));
});

it.each([
  [undefined, ['tour-client-info'], undefined],
  ['SelectClient', ['tour-client-info'], 12],
  ['SelectItem', ['tour-client-info'], 0],
  ['SelectItem', ['tour-item-list'], 12],
  ['SelectClient', ['tour-mark-paid'], 0],
] as const)('at step %s the section %s lies at %s', (step, tags, zIndex) =>
  expect(invoiceTourStyle(step, tags)?.zIndex).toBe(zIndex),
);
