/*
 * Indonesian pack, which getSupportedLocale also picks for the older tag in-ID.
 */
import catalog from '../../catalogs/id-ID.json';
import countries from '../../countries/id-ID.json';
import dictionary from '../../dictionaries/id-ID.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
