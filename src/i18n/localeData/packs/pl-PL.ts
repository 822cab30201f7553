/*
 * Polish texts for screens, documents and countries, bundled for any pl tag.
 */
import catalog from '../../catalogs/pl-PL.json';
import countries from '../../countries/pl-PL.json';
import dictionary from '../../dictionaries/pl-PL.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
