import { logError } from '../../../diagnostics/logError';
import { getIndustryArrayFromLocale, type Industry } from '../../../i18n/businessCategories';
import { localeStore } from '../../../i18n/localeStore';
import { bareText } from '../../../models/database/foldText';
import { MAX_SUGGESTIONS } from './googlePlaces';

const MIN_LENGTH = 2;

/** Fit most trades that the list doesn't have. */
const GENERAL = ['contractor', 'consultant', 'store'].map(id => `categories/gcid:${id}`);

export interface FoundIndustries {
  suggestions: readonly Industry[];
  /** Unknown while there is too little to search for. */
  hasNone?: boolean;
}

/**
 * Capitals and accents don't matter, by the usual rule or the language's own: a Turkish keyboard begins
 * "Insurance" with "İ".
 */
const foldings = (text: string, locale: string) => [
  ...new Set([text, text.toLocaleLowerCase(locale)].map(form => bareText(form).normalize('NFC'))),
];

/** 4 for the text itself, 3 for a name that begins with it, 2 for one with a later word that does, 1 within a word. */
function placeOf(name: string, text: string): number {
  if (name === text) return 4;
  if (name.startsWith(text)) return 3;
  let best = 0;
  for (let at = name.indexOf(text); at > 0; at = name.indexOf(text, at + 1))
    best = Math.max(best, /[\p{L}\p{N}]/u.test(name.charAt(at - 1)) ? 1 : 2);
  return best;
}

/** Chinese, Japanese and Korean are written without blanks or with short words: any two letters count as one there. */
const wordsOf = (text: string): string[] =>
  text
    .split(/[^\p{L}\p{N}]+/u)
    .flatMap(word =>
      /[\u3040-\ud7ff]/.test(word)
        ? Array.from(word.slice(1), (letter, index) => word.charAt(index) + letter)
        : word.length >= 4
          ? [word]
          : [],
    );

/** The letters with which both words begin, if they are enough to mean the same: "plumbing" and "plumber". */
function commonBeginning(a: string, b: string): number {
  if (a === b) return a.length;
  let length = 0;
  while (length < a.length && a[length] === b[length]) length += 1;
  const isWord = length >= 5 && length === Math.min(a.length, b.length);
  return isWord || (length >= 4 && length * 2 > Math.max(a.length, b.length)) ? length : 0;
}

/** How much of the name is in the typed words, from 0 to 1. */
const kinship = (name: string, typed: readonly string[]): number =>
  wordsOf(name)
    .map(word => Math.max(0, ...typed.map(other => commonBeginning(word, other))))
    .reduce((sum, length) => sum + length, 0) / name.length;

/** The best first; equal ones stay in the order of the list. */
function best(list: readonly Industry[], scoreOf: (name: string) => number, locale: string) {
  const scored = list.map(industry => ({
    industry,
    score: Math.max(...foldings(industry.Category, locale).map(scoreOf)),
  }));
  return scored
    .filter(({ score }) => score > 0)
    .sort((one, other) => other.score - one.score)
    .slice(0, MAX_SUGGESTIONS)
    .map(({ industry }) => industry);
}

/** Categories whose names hold the text, those that begin with it before the others. */
function industriesWith(list: readonly Industry[], text: string, locale: string) {
  const texts = foldings(text, locale);
  return best(list, name => Math.max(...texts.map(typed => placeOf(name, typed))), locale);
}

/** Categories that share a word with the text: "plumbing" means the plumber too. */
function industriesNear(list: readonly Industry[], text: string, locale: string) {
  const typed = foldings(text, locale).flatMap(wordsOf);
  return best(list, name => kinship(name, typed), locale);
}

/** As many as there is room for, each once. */
const offered = (industries: readonly Industry[]) =>
  industries
    .filter(({ GCID }, at) => industries.findIndex(one => one.GCID === GCID) === at)
    .slice(0, MAX_SUGGESTIONS);

const shownLocale = () => localeStore.locale || 'en-US';

/** The list is large, so it is loaded when somebody first needs it. */
export const loadIndustries = () => getIndustryArrayFromLocale(shownLocale());

export async function findIndustries(text: string): Promise<FoundIndustries | undefined> {
  if (text.length < MIN_LENGTH) return { suggestions: [] };
  const locale = shownLocale();
  try {
    const list = await loadIndustries();
    let found = industriesWith(list, text, locale);
    // Some trades are known by their English names, or only there by the word that was typed.
    if (found.length === 0)
      found = industriesWith(await getIndustryArrayFromLocale('en-US'), text, locale);
    const near = industriesNear(list, text, locale);
    if (found.length > 0) return { suggestions: offered([...found, ...near]), hasNone: false };
    // The list doesn't have this trade: a general one always fits.
    const general = GENERAL.flatMap(id => list.filter(({ GCID }) => GCID === id));
    return {
      suggestions: offered([...near.slice(0, MAX_SUGGESTIONS - 1), ...general]),
      hasNone: near.length === 0,
    };
  } catch (error) {
    // A browser fetches the list; the next keystroke tries again.
    void logError(error, 'network');
    return undefined;
  }
}
