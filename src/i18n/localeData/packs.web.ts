import { pack as english } from './packs/en-US';
import type { LocalePack, LocalePacks, LocaleTag } from './types';

// A browser fetches the language it shows. English is built in: the app starts with it.
const sources: Record<Exclude<LocaleTag, 'en-US'>, () => Promise<{ pack: LocalePack }>> = {
  'cs-CZ': () => import('./packs/cs-CZ'),
  'da-DK': () => import('./packs/da-DK'),
  'de-DE': () => import('./packs/de-DE'),
  'en-AU': () => import('./packs/en-AU'),
  'en-CA': () => import('./packs/en-CA'),
  'en-GB': () => import('./packs/en-GB'),
  'en-ZA': () => import('./packs/en-ZA'),
  'es-419': () => import('./packs/es-419'),
  'es-ES': () => import('./packs/es-ES'),
  'fi-FI': () => import('./packs/fi-FI'),
  'fr-CA': () => import('./packs/fr-CA'),
  'fr-FR': () => import('./packs/fr-FR'),
  'hu-HU': () => import('./packs/hu-HU'),
  'id-ID': () => import('./packs/id-ID'),
  'it-IT': () => import('./packs/it-IT'),
  'ja-JP': () => import('./packs/ja-JP'),
  'ko-KR': () => import('./packs/ko-KR'),
  'ms-MY': () => import('./packs/ms-MY'),
  'nl-NL': () => import('./packs/nl-NL'),
  'nn-NO': () => import('./packs/nn-NO'),
  'pl-PL': () => import('./packs/pl-PL'),
  'pt-BR': () => import('./packs/pt-BR'),
  'ru-RU': () => import('./packs/ru-RU'),
  'sk-SK': () => import('./packs/sk-SK'),
  'sv-SE': () => import('./packs/sv-SE'),
  'tr-TR': () => import('./packs/tr-TR'),
  'zh-CN': () => import('./packs/zh-CN'),
  'zh-TW': () => import('./packs/zh-TW'),
};

const loaded = new Map<LocaleTag, LocalePack>([['en-US', english]]);

export const packOf: LocalePacks['packOf'] = locale => loaded.get(locale);

export const loadPack: LocalePacks['loadPack'] = async locale => {
  if (locale === 'en-US' || loaded.has(locale)) return true;
  try {
    loaded.set(locale, (await sources[locale]()).pack);
    return true;
  } catch {
    return false;
  }
};
