/*
 * Malay texts for screens, documents and countries, bundled for any ms tag.
 */
import catalog from '../../catalogs/ms-MY.json';
import countries from '../../countries/ms-MY.json';
import dictionary from '../../dictionaries/ms-MY.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
