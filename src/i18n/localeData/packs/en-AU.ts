/*
 * Australian English pack, which getSupportedLocale also picks for New Zealand tags (en-NZ).
 */
import catalog from '../../catalogs/en-AU.json';
import countries from '../../countries/en-AU.json';
import dictionary from '../../dictionaries/en-AU.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
