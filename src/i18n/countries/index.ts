import { tableByLocale } from '../localeData';

export interface Country {
  readonly name: string;
  /** ISO 3166-1 alpha-2. */
  readonly cca2: string;
}

/** The world's countries by locale tag, in the order in which people read them. Shared: copy before changing. */
export const localizedCountries = tableByLocale<readonly Country[]>(({ countries }) =>
  Object.freeze(Object.entries(countries).map(([cca2, name]) => Object.freeze({ name, cca2 }))),
);
