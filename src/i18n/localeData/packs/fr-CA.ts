/*
 * Canadian French pack, picked only by fr-CA; other French tags get fr-FR.
 */
import catalog from '../../catalogs/fr-CA.json';
import countries from '../../countries/fr-CA.json';
import dictionary from '../../dictionaries/fr-CA.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
