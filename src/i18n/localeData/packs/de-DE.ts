/*
 * German texts in one pack, which Austrian or Swiss German tags get too.
 */
import catalog from '../../catalogs/de-DE.json';
import countries from '../../countries/de-DE.json';
import dictionary from '../../dictionaries/de-DE.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
