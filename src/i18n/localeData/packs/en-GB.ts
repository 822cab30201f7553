/*
 * British English pack, which getSupportedLocale also picks for Irish tags (en-IE).
 */
import catalog from '../../catalogs/en-GB.json';
import countries from '../../countries/en-GB.json';
import dictionary from '../../dictionaries/en-GB.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
