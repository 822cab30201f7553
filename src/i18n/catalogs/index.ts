import { type Catalog, tableByLocale } from '../localeData';
import { catalogOnlyTexts } from './catalogOnlyTexts';

export type { Catalog } from '../localeData';

/** The catalogs by locale tag. In a browser, a locale's catalog is there once `loadLocaleData` has fetched it. */
export const allLocales = tableByLocale<Catalog>(({ catalog }) => ({
  ...catalogOnlyTexts,
  ...catalog,
}));

export { allLocales as translations };
