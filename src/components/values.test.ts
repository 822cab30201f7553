import { expect, it } from 'vitest';
import { isNewValue, titleize, titleizeAll } from './values';

it('capitalises the first letter and keeps the rest, runs of spaces included', () => {
  expect(titleize('élan VITAL')).toBe('Élan VITAL');
  expect(titleizeAll('two  words')).toBe('Two  Words');
  expect(titleizeAll('währung des Umsatzes', 'de-DE')).toBe('Währung des Umsatzes');
  expect([titleize(undefined), titleizeAll(null), titleize('')]).toEqual(['', '', '']);
});

it.each([
  ['', '', false],
  [0, 0, false],
  ['', 'a', true],
  ['a', 'b', true],
  ['a', '', true],
  ['a', 'a', false],
])('from %j to %j is new: %s', (old, next, isNew) => expect(isNewValue(old, next)).toBe(isNew));
