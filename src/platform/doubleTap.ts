/** Within so many milliseconds a second tap belongs to the first, whatever has come up under the finger since. */
export const DOUBLE_TAP = 400;
