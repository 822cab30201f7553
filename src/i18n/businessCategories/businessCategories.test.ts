import { expect, it } from 'vitest';
import { localeTags } from '../localeData';
import { getIndustryArrayFromLocale } from '.';

const found = (locale: string, typed: string) =>
  getIndustryArrayFromLocale(locale)
    .filter(({ Category }) => Category.toLowerCase().startsWith(typed.toLowerCase()))
    .map(({ GCID }) => GCID.replace('categories/gcid:', ''));

it('holds the same categories in the same order in every language', () => {
  const ids = getIndustryArrayFromLocale('en-US').map(({ GCID }) => GCID);
  expect(ids.length).toBeGreaterThan(4000);
  expect(ids.filter(id => !/^categories\/gcid:[a-z]+(_[a-z]+)*$/.test(id))).toEqual([]);
  expect(ids).toEqual([...new Set(ids)].sort());
  for (const locale of localeTags) {
    const list = getIndustryArrayFromLocale(locale);
    expect(list.map(({ GCID }) => GCID)).toEqual(ids);
    expect(list.filter(({ Category }) => !Category || Category !== Category.trim())).toEqual([]);
  }
});

it('finds a trade by the word that its region uses', () => {
  expect(found('en-US', 'acc').slice(0, 3)).toEqual([
    'accountant',
    'accounting_firm',
    'accounting_school',
  ]);
  expect(found('es-419', 'Contador')).toContain('accountant');
  expect(found('es-ES', 'Contador')).toEqual([]);
  expect(found('en-GB', 'Archery').slice(0, 3)).toEqual([
    'archery_club',
    'archery_range',
    'archery_store',
  ]);
  expect(found('en-ZA', 'Braai')).toEqual(['barbecue_spots']);
  expect(found('pt-PT', 'Accountant')).toEqual(found('en-US', 'Accountant'));
});
