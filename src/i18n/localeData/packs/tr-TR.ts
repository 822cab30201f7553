/*
 * Turkish texts for screens, documents and countries, bundled for any tr tag.
 */
import catalog from '../../catalogs/tr-TR.json';
import countries from '../../countries/tr-TR.json';
import dictionary from '../../dictionaries/tr-TR.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
