import { loadPack, packOf } from './packs';
import { type LocalePack, type LocaleTag, localeTags } from './types';

export type { Catalog, LocalePack, LocaleTag } from './types';
export { localeTags } from './types';

/** A table by locale tag whose entries are read from the language packs when first asked for. */
export function tableByLocale<Value>(
  read: (pack: LocalePack, locale: LocaleTag) => Value,
): Readonly<Partial<Record<string, Value>>> {
  const table: Partial<Record<string, Value>> = {};
  const known = new Map<LocaleTag, Value>();
  for (const locale of localeTags) {
    Object.defineProperty(table, locale, {
      enumerable: true,
      get() {
        const pack = packOf(locale);
        if (pack && !known.has(locale)) known.set(locale, read(pack, locale));
        return known.get(locale);
      },
    });
  }
  return table;
}

const isLocaleTag = (tag: string): tag is LocaleTag => localeTags.some(known => known === tag);

/**
 * Call and await this before showing a locale: a browser fetches its texts now. False means that they
 * could not be had; until they are, the locale reads English.
 */
export async function loadLocaleData(locale: string): Promise<boolean> {
  return isLocaleTag(locale) && loadPack(locale);
}
