import type { LocaleTag } from '../localeData';
import { type BundledText, readBundledText } from '../../platform/bundledText';
import csCZ from './industries-cs-CZ.txt';
import daDK from './industries-da-DK.txt';
import deDE from './industries-de-DE.txt';
import enAU from './industries-en-AU.txt';
import enCA from './industries-en-CA.txt';
import enGB from './industries-en-GB.txt';
import enUS from './industries-en-US.txt';
import enZA from './industries-en-ZA.txt';
import es419 from './industries-es-419.txt';
import esES from './industries-es-ES.txt';
import fiFI from './industries-fi-FI.txt';
import frCA from './industries-fr-CA.txt';
import frFR from './industries-fr-FR.txt';
import huHU from './industries-hu-HU.txt';
import idID from './industries-id-ID.txt';
import itIT from './industries-it-IT.txt';
import jaJP from './industries-ja-JP.txt';
import koKR from './industries-ko-KR.txt';
import msMY from './industries-ms-MY.txt';
import nlNL from './industries-nl-NL.txt';
import nnNO from './industries-nn-NO.txt';
import plPL from './industries-pl-PL.txt';
import ptBR from './industries-pt-BR.txt';
import ruRU from './industries-ru-RU.txt';
import skSK from './industries-sk-SK.txt';
import svSE from './industries-sv-SE.txt';
import trTR from './industries-tr-TR.txt';
import zhCN from './industries-zh-CN.txt';
import zhTW from './industries-zh-TW.txt';
import ids from './industries-ids.txt';

/** One large list per language, for the onboarding alone. They lie beside the app's code, in the order of the ids. */
const names: Record<LocaleTag, BundledText> = {
  'cs-CZ': csCZ,
  'da-DK': daDK,
  'de-DE': deDE,
  'en-AU': enAU,
  'en-CA': enCA,
  'en-GB': enGB,
  'en-US': enUS,
  'en-ZA': enZA,
  'es-419': es419,
  'es-ES': esES,
  'fi-FI': fiFI,
  'fr-CA': frCA,
  'fr-FR': frFR,
  'hu-HU': huHU,
  'id-ID': idID,
  'it-IT': itIT,
  'ja-JP': jaJP,
  'ko-KR': koKR,
  'ms-MY': msMY,
  'nl-NL': nlNL,
  'nn-NO': nnNO,
  'pl-PL': plPL,
  'pt-BR': ptBR,
  'ru-RU': ruRU,
  'sk-SK': skSK,
  'sv-SE': svSE,
  'tr-TR': trTR,
  'zh-CN': zhCN,
  'zh-TW': zhTW,
};

export interface Industry {
  /** "categories/gcid:" and the category's id, the same in every language. */
  readonly GCID: string;
  readonly Category: string;
}

const isListed = (locale: string): locale is LocaleTag => Object.hasOwn(names, locale);

const readLines = async (text: BundledText) =>
  (await readBundledText(text)).trimEnd().split(/\r?\n/);

const lists = new Map<LocaleTag, readonly Industry[]>();

/**
 * The business categories in the language of a locale tag, in the order of their ids, which is the order in
 * which matches are offered. A tag without a list gets the en-US names.
 */
export async function getIndustryArrayFromLocale(locale: string): Promise<readonly Industry[]> {
  const tag = isListed(locale) ? locale : 'en-US';
  const known = lists.get(tag);
  if (known) return known;
  const [idLines, nameLines] = await Promise.all([readLines(ids), readLines(names[tag])]);
  const list = idLines.map((id, at) => ({
    GCID: `categories/gcid:${id}`,
    Category: nameLines[at] ?? '',
  }));
  lists.set(tag, list);
  return list;
}
