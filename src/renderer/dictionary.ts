import english from '../i18n/dictionaries/en-US.json';

/** The words printed on a document, by dictionary key. */
export type Dictionary = Readonly<Partial<Record<string, string>>>;

const { pdfPaymentOther: _, ...texts } = english;

/** Used when a locale has no words of its own. The "other" payment instruction shows without a label then. */
export const DEFAULT_DICTIONARY: Dictionary = texts;
