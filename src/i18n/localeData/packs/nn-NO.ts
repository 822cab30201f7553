/*
 * Norwegian pack, which getSupportedLocale also picks for the tags nb and no.
 */
import catalog from '../../catalogs/nn-NO.json';
import countries from '../../countries/nn-NO.json';
import dictionary from '../../dictionaries/nn-NO.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
