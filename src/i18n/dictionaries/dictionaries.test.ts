import { beforeAll, expect, it } from 'vitest';
import { loadLocaleData, localeTags } from '../localeData';
import { dictionaries } from '.';

beforeAll(() => Promise.all(localeTags.map(loadLocaleData)));

it('has every word of a document in every language', () => {
  const keys = Object.keys(dictionaries['en-US'] ?? {}).sort();
  expect(keys).toHaveLength(98);
  for (const locale of localeTags) {
    const words = dictionaries[locale];
    expect(Object.keys(words ?? {}).sort()).toEqual(keys);
    expect(Object.values(words ?? {}).filter(word => !word.trim())).toEqual([]);
    expect(words?.pdfPageNumberTemplate).toMatch(/\{[01]\}.*\{[01]\}/);
  }
});

it('counts days with the right form of the word', () => {
  const days = (locale: string) => [
    dictionaries[locale]?.days_2,
    dictionaries[locale]?.days_5,
    dictionaries[locale]?.days_21,
  ];
  expect(days('ru-RU')).toEqual(['2 дня', '5 дней', '21 день']);
  expect(days('cs-CZ')).toEqual(['2 dny', '5 dní', '21 dní']);
});
