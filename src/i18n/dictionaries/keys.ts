import type english from './en-US.json';

/** The words printed on documents. Every language has them all: a missing one would print as nothing. */
export type DictionaryKey = keyof typeof english;

/** `{0}` in "pdfPageNumberTemplate" stands for the page, `{1}` for the number of pages. */
export type DocumentDictionary = Readonly<Record<DictionaryKey, string>>;
