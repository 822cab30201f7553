import { tableByLocale } from '../localeData';

export type { DictionaryKey, DocumentDictionary } from './keys';

/** The words printed on documents, by locale tag. */
export const dictionaries = tableByLocale(({ dictionary }) => dictionary);
