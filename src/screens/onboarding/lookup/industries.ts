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

/**
 * The first categories, in the order of the list, whose names begin with the text. Capitals don't matter, by
 * the usual rule or the language's own: Turkish "inş" begins "İnş…", which the usual rule denies, and a Turkish
 * keyboard begins "Insurance" with "İ".
 */
export function filterIndustryList(
  list: readonly Industry[],
  text: string,
  locale: string,
): FoundIndustries {
  if (text.length < MIN_LENGTH) return { suggestions: [] };
  const fold = (name: string) => [name.toLowerCase(), name.toLocaleLowerCase(locale)];
  const beginnings = fold(text);
  const suggestions: Industry[] = [];
  for (const industry of list) {
    if (
      fold(industry.Category).some(name => beginnings.some(beginning => name.startsWith(beginning)))
    ) {
      suggestions.push(industry);
      if (suggestions.length === MAX_SUGGESTIONS) break;
    }
  }
  return { suggestions, hasNone: suggestions.length === 0 };
}

const shownLocale = () => localeStore.locale || 'en-US';

/** The list is large, so it is loaded when somebody first needs it. */
export const loadIndustries = () => getIndustryArrayFromLocale(shownLocale());

export async function findIndustries(text: string): Promise<FoundIndustries | undefined> {
  try {
    return filterIndustryList(await loadIndustries(), text, shownLocale());
  } catch (error) {
    // A browser fetches the list; the next keystroke tries again.
    void logError(error, 'network');
    return undefined;
  }
}
