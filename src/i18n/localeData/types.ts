import type { DocumentDictionary } from '../dictionaries/keys';

/** Message id to ICU text, in one language. */
export type Catalog = Readonly<Record<string, string>>;

/** Everything the app says in one language: screens, documents and country names. */
export interface LocalePack {
  readonly catalog: Catalog;
  readonly dictionary: DocumentDictionary;
  /** Country code to name, in the order in which the names are shown. */
  readonly countries: Readonly<Record<string, string>>;
}

export interface LocalePacks {
  /** The pack of a locale that is at hand now. */
  packOf(locale: LocaleTag): LocalePack | undefined;
  /**
   * Makes a locale's pack available. False when it can't be fetched, so the caller can stay with the
   * language it has.
   */
  loadPack(locale: LocaleTag): Promise<boolean>;
}

export const localeTags = [
  'cs-CZ',
  'da-DK',
  'de-DE',
  'en-AU',
  'en-CA',
  'en-GB',
  'en-US',
  'en-ZA',
  'es-419',
  'es-ES',
  'fi-FI',
  'fr-CA',
  'fr-FR',
  'hu-HU',
  'id-ID',
  'it-IT',
  'ja-JP',
  'ko-KR',
  'ms-MY',
  'nl-NL',
  'nn-NO',
  'pl-PL',
  'pt-BR',
  'ru-RU',
  'sk-SK',
  'sv-SE',
  'tr-TR',
  'zh-CN',
  'zh-TW',
] as const;

export type LocaleTag = (typeof localeTags)[number];
