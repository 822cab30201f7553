/*
 * Swedish texts for screens, documents and countries, bundled for any sv tag.
 */
import catalog from '../../catalogs/sv-SE.json';
import countries from '../../countries/sv-SE.json';
import dictionary from '../../dictionaries/sv-SE.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
