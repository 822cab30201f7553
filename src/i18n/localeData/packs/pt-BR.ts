/*
 * Portuguese pack, used for every pt tag, so Portugal gets the Brazilian texts too.
 */
import catalog from '../../catalogs/pt-BR.json';
import countries from '../../countries/pt-BR.json';
import dictionary from '../../dictionaries/pt-BR.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
