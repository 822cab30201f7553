/*
 * Dutch texts in one pack, which Belgian Dutch tags (nl-BE) get too.
 */
import catalog from '../../catalogs/nl-NL.json';
import countries from '../../countries/nl-NL.json';
import dictionary from '../../dictionaries/nl-NL.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
