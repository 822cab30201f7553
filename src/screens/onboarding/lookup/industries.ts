import { logError } from '../../../diagnostics/logError';
import { getIndustryArrayFromLocale, type Industry } from '../../../i18n/businessCategories';
import { localeStore } from '../../../i18n/localeStore';
import { MAX_SUGGESTIONS } from './googlePlaces';

const MIN_LENGTH = 2;

export interface FoundIndustries {
  suggestions: readonly Industry[];
  /** Unknown while there is too little to search for. */
  hasNone?: boolean;
}

/** Where a letter has no capital, as in Chinese, words have no beginnings either: any place will do. */
const isInWord = (letter: string | undefined) =>
  letter !== undefined && (letter.toLowerCase() !== letter.toUpperCase() || /\d/.test(letter));

/** 0 for the text itself, 1 for a name that begins with it, 2 for one with a later word that does. */
function rankOf(name: string, text: string): number | undefined {
  if (name === text) return 0;
  for (let place = name.indexOf(text); place >= 0; place = name.indexOf(text, place + 1)) {
    if (place === 0) return 1;
    if (!isInWord(name[place - 1])) return 2;
  }
  return undefined;
}

/**
 * The first categories, in the order of the list, whose names begin with the text, the one of just that name before
 * all; if there is none, those with a later word that does. Capitals don't matter, by the usual rule or the
 * language's own: Turkish "inş" begins "İnş…", which the usual rule denies, and a Turkish keyboard begins
 * "Insurance" with "İ".
 */
export function filterIndustryList(
  list: readonly Industry[],
  text: string,
  locale: string,
): FoundIndustries {
  if (text.length < MIN_LENGTH) return { suggestions: [] };
  const fold = (name: string) => [name.toLowerCase(), name.toLocaleLowerCase(locale)];
  const texts = fold(text);
  const ranked: Industry[][] = [[], [], []];
  for (const industry of list) {
    const ranks = fold(industry.Category).flatMap(name =>
      texts.map(typed => rankOf(name, typed) ?? Number.POSITIVE_INFINITY),
    );
    ranked[Math.min(...ranks)]?.push(industry);
  }
  const [same = [], beginning = [], later = []] = ranked;
  const best = [...same, ...beginning];
  const suggestions = (best.length > 0 ? best : later).slice(0, MAX_SUGGESTIONS);
  return { suggestions, hasNone: suggestions.length === 0 };
}

const shownLocale = () => localeStore.locale || 'en-US';

/** The list is large, so it is loaded when somebody first needs it. */
export const loadIndustries = () => getIndustryArrayFromLocale(shownLocale());

export async function findIndustries(text: string): Promise<FoundIndustries | undefined> {
  try {
    const found = filterIndustryList(await loadIndustries(), text, shownLocale());
    if (!found.hasNone) return found;
    // Some trades are known by their English names, or only there by the word that was typed.
    return filterIndustryList(await getIndustryArrayFromLocale('en-US'), text, shownLocale());
  } catch (error) {
    // A browser fetches the list; the next keystroke tries again.
    void logError(error, 'network');
    return undefined;
  }
}
