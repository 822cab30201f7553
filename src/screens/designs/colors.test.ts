import { expect, it } from 'vitest';
import { getColorSwatchDimensions, isCustomColor, isPaletteColor, noColor } from './colors';

it.each([
  ['#C62828', 'palette'],
  ['#c62828', 'custom'],
  ['#1A2B3C', 'custom'],
  ['', 'custom'],
  ['#FFFFFF', 'none'],
])('sorts the colour "%s" as %s', (color, kind) => {
  expect([isPaletteColor(color), isCustomColor(color), color === noColor]).toEqual([
    kind === 'palette',
    kind === 'custom',
    kind === 'none',
  ]);
});

it.each([
  [375, false, 39.9375, 4.4375],
  [1024, true, 45.18, 5.02],
])('fits eight squares into the panel of a window %i wide', (width, isWideTablet, side, gap) => {
  const size = getColorSwatchDimensions(width, isWideTablet);
  expect(size.side).toBeCloseTo(side);
  expect(size.gap).toBeCloseTo(gap);
});
