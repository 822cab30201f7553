/*
 * Canadian English pack, picked only when the tag names en-CA itself.
 */
import catalog from '../../catalogs/en-CA.json';
import countries from '../../countries/en-CA.json';
import dictionary from '../../dictionaries/en-CA.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
