import { isValidPhoneNumber as isValidNumber } from 'libphonenumber-js/max';

// Apart from the other rules because of its tables of all countries' numbers.

/** `region` is a two-letter country code. */
export function isValidPhoneNumber(text: string, region: string): boolean {
  if (!/^[0-9 ()-]+$/.test(text)) return false;
  try {
    return isValidNumber(text, region.toUpperCase() as Parameters<typeof isValidNumber>[1]);
  } catch {
    return false;
  }
}
