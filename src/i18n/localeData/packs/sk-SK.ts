/*
 * Slovak texts for screens, documents and countries, bundled for any sk tag.
 */
import catalog from '../../catalogs/sk-SK.json';
import countries from '../../countries/sk-SK.json';
import dictionary from '../../dictionaries/sk-SK.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
