/*
 * Pack for Spanish as in Spain, picked only by the exact tag es-ES.
 */
import catalog from '../../catalogs/es-ES.json';
import countries from '../../countries/es-ES.json';
import dictionary from '../../dictionaries/es-ES.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
