import { expect, it } from 'vitest';
import { localeTags } from '../localeData';
import { getIndustryArrayFromLocale } from '.';

const found = async (locale: string, typed: string) =>
  (await getIndustryArrayFromLocale(locale))
    .filter(({ Category }) => Category.toLowerCase().startsWith(typed.toLowerCase()))
    .map(({ GCID }) => GCID.replace('categories/gcid:', ''));

it('holds the same categories in the same order in every language', async () => {
  const ids = (await getIndustryArrayFromLocale('en-US')).map(({ GCID }) => GCID);
  expect(ids.length).toBeGreaterThan(4000);
  expect(ids.filter(id => !/^categories\/gcid:[a-z]+(_[a-z]+)*$/.test(id))).toEqual([]);
  expect(ids).toEqual([...new Set(ids)].sort());
  for (const locale of localeTags) {
    const list = await getIndustryArrayFromLocale(locale);
    expect(list.map(({ GCID }) => GCID)).toEqual(ids);
    expect(list.filter(({ Category }) => !Category || Category !== Category.trim())).toEqual([]);
  }
});

it.each([
  ['en-GB', 'Cashpoint', 'atm'],
  ['de-DE', 'Klempner', 'plumber'],
  ['fr-FR', 'Plombier', 'plumber'],
  ['es-ES', 'Fontanero', 'plumber'],
  ['pt-PT', 'Plumber', 'plumber'],
])('finds a trade of %s by the word "%s"', async (locale, typed, category) => {
  expect(await found(locale, typed)).toContain(category);
});
