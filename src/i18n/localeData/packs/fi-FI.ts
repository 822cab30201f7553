/*
 * Finnish pack for any fi tag; Filipino (fil) doesn't lead here.
 */
import catalog from '../../catalogs/fi-FI.json';
import countries from '../../countries/fi-FI.json';
import dictionary from '../../dictionaries/fi-FI.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
