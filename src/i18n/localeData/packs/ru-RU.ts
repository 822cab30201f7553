/*
 * Russian texts for screens, documents and countries, bundled for any ru tag.
 */
import catalog from '../../catalogs/ru-RU.json';
import countries from '../../countries/ru-RU.json';
import dictionary from '../../dictionaries/ru-RU.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
