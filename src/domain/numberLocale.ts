/** Where 15.000 is fifteen thousand. The shared Latin American Spanish has Mexico's numbers, for which it is fifteen. */
const countriesWithOwnNumbers = 'AR BO CL CO CR EC PY UY VE'.split(' ');
export const spanishWithOwnNumbers = countriesWithOwnNumbers.map(country => `es-${country}`);
/** Clients who pay in these read numbers as Mexico writes them, wherever the owner's device is from. */
const currenciesWithSharedNumbers = new Set('CUP DOP GTQ HNL MXN NIO PAB PEN'.split(' '));

/**
 * The locale by which numbers are written and read. Latin Americans share their words, so the currency tells the
 * country: its code begins with it. Who works in dollars is known by their device.
 */
export function numberLocale(locale: string, currency = '', deviceLocale = ''): string {
  if (locale !== 'es-419' || currenciesWithSharedNumbers.has(currency)) return locale;
  const tags = [`es-${currency.slice(0, 2)}`, deviceLocale.replace('_', '-')];
  return tags.find(tag => spanishWithOwnNumbers.includes(tag)) ?? locale;
}
