import type { LocalePack, LocalePacks, LocaleTag } from './types';

// Phones carry every language, so one can be chosen without a network. Each is parsed at its first use only.
const sources: Record<LocaleTag, () => { pack: LocalePack }> = {
  'cs-CZ': () => require('./packs/cs-CZ'),
  'da-DK': () => require('./packs/da-DK'),
  'de-DE': () => require('./packs/de-DE'),
  'en-AU': () => require('./packs/en-AU'),
  'en-CA': () => require('./packs/en-CA'),
  'en-GB': () => require('./packs/en-GB'),
  'en-US': () => require('./packs/en-US'),
  'en-ZA': () => require('./packs/en-ZA'),
  'es-419': () => require('./packs/es-419'),
  'es-ES': () => require('./packs/es-ES'),
  'fi-FI': () => require('./packs/fi-FI'),
  'fr-CA': () => require('./packs/fr-CA'),
  'fr-FR': () => require('./packs/fr-FR'),
  'hu-HU': () => require('./packs/hu-HU'),
  'id-ID': () => require('./packs/id-ID'),
  'it-IT': () => require('./packs/it-IT'),
  'ja-JP': () => require('./packs/ja-JP'),
  'ko-KR': () => require('./packs/ko-KR'),
  'ms-MY': () => require('./packs/ms-MY'),
  'nl-NL': () => require('./packs/nl-NL'),
  'nn-NO': () => require('./packs/nn-NO'),
  'pl-PL': () => require('./packs/pl-PL'),
  'pt-BR': () => require('./packs/pt-BR'),
  'ru-RU': () => require('./packs/ru-RU'),
  'sk-SK': () => require('./packs/sk-SK'),
  'sv-SE': () => require('./packs/sv-SE'),
  'tr-TR': () => require('./packs/tr-TR'),
  'zh-CN': () => require('./packs/zh-CN'),
  'zh-TW': () => require('./packs/zh-TW'),
};

export const packOf: LocalePacks['packOf'] = locale => sources[locale]().pack;

export const loadPack: LocalePacks['loadPack'] = async () => true;
