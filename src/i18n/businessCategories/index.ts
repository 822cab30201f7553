import type { LocaleTag } from '../localeData';

type Names = Readonly<Record<string, string>>;

/** One large list per language, and only the onboarding needs it: each is loaded at its first search. */
const sources: Record<LocaleTag, () => Promise<{ default: Names }>> = {
  'cs-CZ': () => import('./industries-cs-CZ.json'),
  'da-DK': () => import('./industries-da-DK.json'),
  'de-DE': () => import('./industries-de-DE.json'),
  'en-AU': () => import('./industries-en-AU.json'),
  'en-CA': () => import('./industries-en-CA.json'),
  'en-GB': () => import('./industries-en-GB.json'),
  'en-US': () => import('./industries-en-US.json'),
  'en-ZA': () => import('./industries-en-ZA.json'),
  'es-419': () => import('./industries-es-419.json'),
  'es-ES': () => import('./industries-es-ES.json'),
  'fi-FI': () => import('./industries-fi-FI.json'),
  'fr-CA': () => import('./industries-fr-CA.json'),
  'fr-FR': () => import('./industries-fr-FR.json'),
  'hu-HU': () => import('./industries-hu-HU.json'),
  'id-ID': () => import('./industries-id-ID.json'),
  'it-IT': () => import('./industries-it-IT.json'),
  'ja-JP': () => import('./industries-ja-JP.json'),
  'ko-KR': () => import('./industries-ko-KR.json'),
  'ms-MY': () => import('./industries-ms-MY.json'),
  'nl-NL': () => import('./industries-nl-NL.json'),
  'nn-NO': () => import('./industries-nn-NO.json'),
  'pl-PL': () => import('./industries-pl-PL.json'),
  'pt-BR': () => import('./industries-pt-BR.json'),
  'ru-RU': () => import('./industries-ru-RU.json'),
  'sk-SK': () => import('./industries-sk-SK.json'),
  'sv-SE': () => import('./industries-sv-SE.json'),
  'tr-TR': () => import('./industries-tr-TR.json'),
  'zh-CN': () => import('./industries-zh-CN.json'),
  'zh-TW': () => import('./industries-zh-TW.json'),
};

export interface Industry {
  /** "categories/gcid:" and the category's id, the same in every language. */
  readonly GCID: string;
  readonly Category: string;
}

const isListed = (locale: string): locale is LocaleTag => Object.hasOwn(sources, locale);

const lists = new Map<LocaleTag, readonly Industry[]>();

/**
 * The business categories in the language of a locale tag, in the order of their ids, which is the order in
 * which matches are offered. A tag without a list gets the en-US names.
 */
export async function getIndustryArrayFromLocale(locale: string): Promise<readonly Industry[]> {
  const tag = isListed(locale) ? locale : 'en-US';
  const known = lists.get(tag);
  if (known) return known;
  const { default: names } = await sources[tag]();
  const list = Object.entries(names).map(([id, Category]) => ({
    GCID: `categories/gcid:${id}`,
    Category,
  }));
  lists.set(tag, list);
  return list;
}
