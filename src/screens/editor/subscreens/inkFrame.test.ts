import { expect, it } from 'vitest';
import { inkFrame, inkScale, type Point } from './inkFrame';

const ink: Point[] = [
  [100, 50],
  [792, 192],
];

it('frames the ink with a margin, and refuses to make a signature of none', () => {
  expect(inkFrame(ink)).toEqual({ x: 92, y: 42, width: 708, height: 158 });
  expect(() => inkFrame([])).toThrow('There is no drawing');
});

it.each([
  ['wide enough', { width: 844, height: 341 }, 1],
  ['narrower', { width: 400, height: 795 }, 0.5],
  ['lower', { width: 844, height: 100 }, 0.5],
  ['not laid out yet', { width: 0, height: 0 }, 1],
])('shows all ink on a surface that is %s', (_case, surface, scale) => {
  expect(inkScale(ink, surface)).toBe(scale);
});
