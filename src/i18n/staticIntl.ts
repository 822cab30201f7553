import { createIntl, createIntlCache, type IntlShape } from 'react-intl';
import { translations } from './catalogs';
import { localeStore } from './localeStore';

/** Compiled messages and number and date formatters outlive a change of language. */
export const cache = createIntlCache();

const warned = new Set<string>();

function warnOnce(error: Error): void {
  if (warned.has(error.message)) return;
  warned.add(error.message);
  console.warn(error.message);
}

/** A formatter of its own for a language and the numbers of a country. A text that the language lacks reads English. */
export const intlFor = (locale: string, numbers = locale): IntlShape =>
  createIntl({ locale: numbers, messages: { ...translations[locale] }, onError: warnOnce }, cache);

/** The current language's formatter, for code outside screens. Import it live and never keep a copy: it is replaced. */
export let staticIntl: IntlShape = intlFor(localeStore.locale || 'en-US');
let texts = translations[staticIntl.locale];

export function updateStaticIntl(locale: string, numbers = locale): void {
  // In a browser a language's texts may arrive after it was chosen.
  if (numbers === staticIntl.locale && texts === translations[locale]) return;
  texts = translations[locale];
  staticIntl = intlFor(locale, numbers);
}
