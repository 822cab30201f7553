/*
 * American English pack, also used for unsupported languages and English without a closer match.
 */
import catalog from '../../catalogs/en-US.json';
import countries from '../../countries/en-US.json';
import dictionary from '../../dictionaries/en-US.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
