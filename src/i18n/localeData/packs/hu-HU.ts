/*
 * Hungarian texts for screens, documents and countries, bundled for any hu tag.
 */
import catalog from '../../catalogs/hu-HU.json';
import countries from '../../countries/hu-HU.json';
import dictionary from '../../dictionaries/hu-HU.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
