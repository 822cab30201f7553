/*
 * Italian texts for screens, documents and countries, bundled for any it tag.
 */
import catalog from '../../catalogs/it-IT.json';
import countries from '../../countries/it-IT.json';
import dictionary from '../../dictionaries/it-IT.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
