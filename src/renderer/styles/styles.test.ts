/*
 * Checks the styling helpers of the renderer by their exact output: box props as CSS text, quoted
 * strings, colours, merged themes and the length up to which a block counts as short. Because
 * whole strings are compared, a change to the order of the property table, the class names or the
 * default breakpoints shows up here.
 */
import { expect, it } from 'vitest';
import { isKeptWhole } from '../primitives/boxes';
import { getContrastColor, readColor, shiftHsl, withAlpha } from '../theme/colors';
import { DEFAULT_THEME, mergeTheme } from '../theme/defaultTheme';
import { type BoxStyleProps, readBoxProps } from './boxProps';
import { cssString, StyleSheet } from './styleSheet';

it.each<[BoxStyleProps, string]>([
  [{ p: 0 }, ''],
  [{ p: '0' }, '.f0{padding:0;}'],
  [{ mt: 4, margin: 2, lineHeight: 2 }, '.f0{line-height:2;margin:2px;margin-top:4px;}'],
  [{ px: '1rem', pr: '2rem' }, '.f0{padding-right:2rem;padding-left:1rem;}'],
  [
    { w: 5, flexDirection: { md: 'row', base: 'column' } },
    '.f0{width:5px;}@media (min-width: 0px){.f0{flex-direction:column;}}@media (min-width: 650px){.f0{flex-direction:row;}}',
  ],
])('turns the props %j into rules', (props, css) => {
  // Each row needs a new sheet, since classes are numbered from f0 within one.
  const sheet = new StyleSheet();
  sheet.classFor(readBoxProps(props, DEFAULT_THEME).rules);
  expect(String(sheet)).toBe(css);
});

it('keeps short blocks on one printed page', () => {
  // Gives `length` letters, then `count` line breaks, then one more letter: lines(4, 1) is five
  // lines in six characters.
  const lines = (count: number, length: number) =>
    `${'\n'.repeat(count)}`.padStart(count + length, 'a').concat('a');
  expect([isKeptWhole(''), isKeptWhole('a'.repeat(255)), isKeptWhole('a'.repeat(256))]).toEqual([
    true,
    true,
    false,
  ]);
  expect([isKeptWhole(lines(3, 62)), isKeptWhole(lines(4, 1))]).toEqual([true, false]);
});

it('works with colours of six digits and passes all others', () => {
  expect(withAlpha('#333333', 0.3)).toBe('rgba(51, 51, 51, 0.3)');
  // The blue has a lightness of 53 %, and 53 - 15 = 38.
  expect(shiftHsl('#2563eb', { lightness: -15 })).toBe('hsl(221, 83%, 38%)');
  expect(shiftHsl('#FFFFFF', { lightness: 10 })).toBe('hsl(0, 0%, 110%)');
  // Grey b4 is 180 and takes white text, as the threshold must be exceeded; b5 is 181 and takes
  // the dark one. Three digits aren't parsed, so #fff comes back as it is.
  expect(['#b4b4b4', '#b5b5b5', '#fff'].map(getContrastColor)).toEqual([
    '#FFFFFF',
    '#444444',
    '#fff',
  ]);
  expect(withAlpha('red')).toBe('red');
});

it.each([
  ['#fff', true],
  ['#12345678', true],
  ['rebeccapurple', true],
  ['rgba(1, 2, 3, .5)', true],
  ['hsl(120deg 50% 50% / 0.5)', true],
  ['#12345', false],
  ['red;}', false],
  ['url(x)', false],
  ['rgb(1,2,3);}a{', false],
  [7, false],
])('knows whether %s is a colour', (text, isColor) => {
  expect(readColor(text) !== undefined).toBe(isColor);
});

it('merges a theme without touching the defaults', () => {
  const before = JSON.stringify(DEFAULT_THEME);
  const merged = mergeTheme({ spacing: { large: '9rem' } });
  expect(merged.spacing).toEqual({ ...DEFAULT_THEME.spacing, large: '9rem' });
  expect(JSON.stringify(DEFAULT_THEME)).toBe(before);
});

it('quotes any text for a style rule', () => {
  // The space after each number ends the escape; without it the b after \22 would be read as
  // another hexadecimal digit.
  expect(cssString('a"b\\c\n</style>')).toBe('"a\\22 b\\5c c\\a \\3c /style>"');
});
