/*
 * Latin American Spanish pack, used for every Spanish tag except es-ES itself.
 */
import catalog from '../../catalogs/es-419.json';
import countries from '../../countries/es-419.json';
import dictionary from '../../dictionaries/es-419.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
