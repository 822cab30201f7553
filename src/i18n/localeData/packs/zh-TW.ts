/*
 * Traditional Chinese pack, which tags for zh-Hant, Hong Kong and Macau get too.
 */
import catalog from '../../catalogs/zh-TW.json';
import countries from '../../countries/zh-TW.json';
import dictionary from '../../dictionaries/zh-TW.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
