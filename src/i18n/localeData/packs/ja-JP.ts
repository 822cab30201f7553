/*
 * Japanese texts for screens, documents and countries, bundled for any ja tag.
 */
import catalog from '../../catalogs/ja-JP.json';
import countries from '../../countries/ja-JP.json';
import dictionary from '../../dictionaries/ja-JP.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
