/*
 * Danish texts for screens, documents and countries, bundled for any da tag.
 */
import catalog from '../../catalogs/da-DK.json';
import countries from '../../countries/da-DK.json';
import dictionary from '../../dictionaries/da-DK.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
