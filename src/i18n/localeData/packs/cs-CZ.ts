/*
 * Czech catalog, country names and document dictionary as one LocalePack, for any cs tag.
 */
import catalog from '../../catalogs/cs-CZ.json';
import countries from '../../countries/cs-CZ.json';
import dictionary from '../../dictionaries/cs-CZ.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
