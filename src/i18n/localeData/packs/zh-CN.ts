/*
 * Simplified Chinese pack, used for Chinese tags that don't point to zh-TW.
 */
import catalog from '../../catalogs/zh-CN.json';
import countries from '../../countries/zh-CN.json';
import dictionary from '../../dictionaries/zh-CN.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
