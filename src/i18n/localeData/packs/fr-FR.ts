/*
 * French pack, used for every French tag except fr-CA.
 */
import catalog from '../../catalogs/fr-FR.json';
import countries from '../../countries/fr-FR.json';
import dictionary from '../../dictionaries/fr-FR.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
