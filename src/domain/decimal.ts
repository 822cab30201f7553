import Big from 'big.js';

// These settings hold for the whole app: always take `Big` from here, never from the library.
Big.DP = 5;
Big.RM = Big.roundHalfUp;

export { Big };
export type DecimalSource = Big | number | string;

export const ZERO = new Big(0);
export const ONE_HUNDRED = new Big(100);

const rounded = (value: DecimalSource, places: number) =>
  new Big(value).round(places, Big.roundHalfUp);

export const bigAmount = (value: DecimalSource) => rounded(value, 2);
export const bigRate = (value: DecimalSource) => rounded(value, 3);
export const bigQuantity = (value: DecimalSource) => rounded(value, 3);
