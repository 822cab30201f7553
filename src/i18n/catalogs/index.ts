import { type Catalog, tableByLocale } from '../localeData';

export type { Catalog } from '../localeData';

/** The catalogs by locale tag. In a browser, a locale's catalog is there once `loadLocaleData` has fetched it. */
export const allLocales = tableByLocale<Catalog>(({ catalog }) => catalog);

export { allLocales as translations };
