/*
 * South African English pack that shares its country names with en-AU, so edits there show here.
 */
import catalog from '../../catalogs/en-ZA.json';
import countries from '../../countries/en-AU.json';
import dictionary from '../../dictionaries/en-ZA.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
