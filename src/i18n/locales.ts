import type { DateFormat } from '../domain/dateTexts';
import type { MessageDefinition } from './messages/defineMessages';
import { taxMonths } from './messages/taxMonths';

export { DateFormats } from '../domain/dateTexts';

export type AppLocale = {
  readonly value: string;
  /** The language's own name for itself. */
  readonly label: string;
  readonly en?: string;
};

/** In menu order; the order also decides which region stands for a language. */
export const Locales = [
  { value: 'en-US', label: 'English (US)' },
  { value: 'en-CA', label: 'English (CA)' },
  { value: 'en-GB', label: 'English (UK)' },
  { value: 'en-AU', label: 'English (AU)' },
  { value: 'en-ZA', label: 'English (ZA)' },
  { value: 'zh-CN', label: '简体中文', en: 'Chinese Simplified' },
  { value: 'zh-TW', label: '繁體中文', en: 'Chinese Traditional' },
  { value: 'cs-CZ', label: 'Čeština', en: 'Czech' },
  { value: 'da-DK', label: 'Dansk', en: 'Danish' },
  { value: 'nl-NL', label: 'Nederlands', en: 'Dutch' },
  { value: 'fi-FI', label: 'Suomi', en: 'Finnish' },
  { value: 'fr-FR', label: 'Français', en: 'French' },
  { value: 'fr-CA', label: 'Français (CA)', en: 'Canadian French' },
  { value: 'de-DE', label: 'Deutsch', en: 'German' },
  { value: 'hu-HU', label: 'Magyar', en: 'Hungarian' },
  { value: 'id-ID', label: 'Bahasa Indonesia', en: 'Indonesian' },
  { value: 'it-IT', label: 'Italiano', en: 'Italian' },
  { value: 'ja-JP', label: '日本語', en: 'Japanese' },
  { value: 'ko-KR', label: '한국어', en: 'Korean' },
  { value: 'ms-MY', label: 'Bahasa Melayu', en: 'Malay' },
  { value: 'nn-NO', label: 'Norsk', en: 'Norwegian' },
  { value: 'pl-PL', label: 'Polski', en: 'Polish' },
  { value: 'pt-BR', label: 'Português', en: 'Portugese' },
  { value: 'ru-RU', label: 'Русский', en: 'Russian' },
  { value: 'sk-SK', label: 'Slovenčina', en: 'Slovak' },
  { value: 'es-419', label: 'Español (América Latina)', en: 'Spanish (Latin America)' },
  { value: 'es-ES', label: 'Español', en: 'Spanish' },
  { value: 'sv-SE', label: 'Svenska', en: 'Swedish' },
  { value: 'tr-TR', label: 'Türk', en: 'Turkish' },
] as const satisfies readonly AppLocale[];

/** Code of one of the languages that the app is translated into. */
export type LocaleCode = (typeof Locales)[number]['value'];

const defaultLocale: LocaleCode = 'en-US';

/** Beginnings of tags whose speakers another entry suits better than the first of their language. */
const neighbours: readonly (readonly [beginning: string, locale: LocaleCode])[] = [
  ['en-NZ', 'en-AU'],
  ['en-IE', 'en-GB'],
  // Phones in Taiwan say "zh-Hant-TW", those in Norway "nb-NO".
  ['zh-Hant', 'zh-TW'],
  ['zh-HK', 'zh-TW'],
  ['zh-MO', 'zh-TW'],
  ['nb', 'nn-NO'],
  ['no', 'nn-NO'],
];

/** The app's language for a device's or a stored language tag. */
export function getSupportedLocale(tag?: string | null): LocaleCode {
  if (!tag) return defaultLocale;
  const code = (tag === 'in-ID' ? 'id-ID' : tag).replace('_', '-');
  // By whole parts: "fil-PH" is Filipino, not Finnish.
  const beginsWith = (beginning: string) => `${code}-`.startsWith(`${beginning}-`);
  return (
    Locales.find(({ value }) => value === code)?.value ??
    neighbours.find(([beginning]) => beginsWith(beginning))?.[1] ??
    Locales.find(({ value }) => beginsWith(value.slice(0, 2)))?.value ??
    defaultLocale
  );
}

/** Like the Unicode data, where the language has no other pattern here yet. */
const dateFormatByLocale: Readonly<Record<LocaleCode, DateFormat>> = {
  'en-US': 'MM/dd/yyyy',
  'en-CA': 'MM/dd/yyyy',
  'en-GB': 'dd/MM/yyyy',
  'en-AU': 'dd/MM/yyyy',
  'en-ZA': 'yyyy/MM/dd',
  'zh-CN': 'yyyy/MM/dd',
  'zh-TW': 'yyyy/MM/dd',
  'cs-CZ': 'dd.MM.yyyy',
  'da-DK': 'dd.MM.yyyy',
  'nl-NL': 'dd-MM-yyyy',
  'fi-FI': 'dd.MM.yyyy',
  'fr-FR': 'dd/MM/yyyy',
  'fr-CA': 'yyyy-MM-dd',
  'de-DE': 'dd.MM.yyyy',
  'hu-HU': 'yyyy.MM.dd',
  'id-ID': 'dd/MM/yyyy',
  'it-IT': 'dd/MM/yyyy',
  'ja-JP': 'yyyy/MM/dd',
  'ko-KR': 'yyyy.MM.dd',
  'ms-MY': 'dd/MM/yyyy',
  'nn-NO': 'dd.MM.yyyy',
  'pl-PL': 'dd.MM.yyyy',
  'pt-BR': 'dd-MM-yyyy',
  'ru-RU': 'dd.MM.yyyy',
  'sk-SK': 'dd.MM.yyyy',
  'es-419': 'dd/MM/yyyy',
  'es-ES': 'dd/MM/yyyy',
  'sv-SE': 'yyyy-MM-dd',
  'tr-TR': 'dd.MM.yyyy',
};

export const defaultDateFormat = (locale: string): DateFormat =>
  dateFormatByLocale[locale as LocaleCode] ?? 'MM/dd/yyyy';

/** Names of the months by their number; 1 is January. */
export const Months: Readonly<Record<number, MessageDefinition>> = Object.fromEntries(
  Object.values(taxMonths).map((name, index) => [index + 1, name]),
);
