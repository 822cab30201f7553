/*
 * Korean texts for screens, documents and countries, bundled for any ko tag.
 */
import catalog from '../../catalogs/ko-KR.json';
import countries from '../../countries/ko-KR.json';
import dictionary from '../../dictionaries/ko-KR.json';
import type { LocalePack } from '../types';

export const pack: LocalePack = { catalog, countries, dictionary };
