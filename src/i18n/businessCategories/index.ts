import english from './en-US.json';
import { localNames } from './localNames';

// The list is large and only the onboarding needs it: load this module with import(), at the first search.

export interface Industry {
  /** "categories/gcid:" and the category's id, the same in every language. */
  readonly GCID: string;
  readonly Category: string;
}

const lists = new Map<string, readonly Industry[]>();

/**
 * The business categories in the language of a locale tag, in the order of their ids, which is the order in
 * which matches are offered. A tag without a catalog gets the en-US names.
 */
export function getIndustryArrayFromLocale(locale: string): readonly Industry[] {
  const wanted = locale.replace('-', '_');
  const catalog = Object.hasOwn(localNames, wanted) ? wanted : 'en_US';
  let list = lists.get(catalog);
  if (!list) {
    const names = { ...english, ...localNames[catalog] };
    list = Object.entries(names).map(([id, Category]) => ({
      GCID: `categories/gcid:${id}`,
      Category,
    }));
    lists.set(catalog, list);
  }
  return list;
}
