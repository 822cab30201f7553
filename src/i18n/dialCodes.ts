import { type CountryCode, getCountryCallingCode } from 'libphonenumber-js/max';

/** "44" for "GB"; "0" for a country without one. */
export function getDialCodeFromCountryCode(code: string): string {
  try {
    return getCountryCallingCode(code.toUpperCase() as CountryCode);
  } catch {
    return '0';
  }
}
