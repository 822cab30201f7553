import { expect, it } from 'vitest';
import { childGrowth } from './growth';

it('grows the button nearest the main one first', () => {
  expect(childGrowth(1, 2)).toEqual({ inputRange: [0, 0.5, 1], outputRange: [0, 1, 1] });
  expect(childGrowth(0, 2)).toEqual({ inputRange: [0, 0.5, 1], outputRange: [0, 0, 1] });
});
