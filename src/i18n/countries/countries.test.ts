import { beforeAll, expect, it } from 'vitest';
import { loadLocaleData, localeTags } from '../localeData';
import { localizedCountries } from '.';

beforeAll(() => Promise.all(localeTags.map(loadLocaleData)));

const names = (locale: string) => localizedCountries[locale]?.map(({ name }) => name) ?? [];

it('names the same 250 countries in every language, each once', () => {
  const codes = (locale: string) =>
    (localizedCountries[locale] ?? []).map(({ cca2 }) => cca2).sort();
  for (const locale of localeTags) {
    expect(codes(locale)).toEqual(codes('en-US'));
    expect(new Set(names(locale)).size).toBe(250);
    expect(names(locale).filter(name => /[\d'\u00A0]/.test(name) || name !== name.trim())).toEqual(
      [],
    );
  }
  expect(names('en-ZA')).toEqual(names('en-AU'));
});

// The order belongs to no alphabet: letters with marks stand with their plain ones.
it.each([
  ['da-DK', ['Ækvatorialguinea', 'Afghanistan', 'Åland', 'Albanien']],
  ['hu-HU', ['Costa Rica', 'Csád', 'Csehország', 'Curaçao']],
  ['tr-TR', ['Butan', 'Çad', 'Cape Verde']],
  ['tr-TR', ['Kiribati', 'Kıbrıs']],
  ['ru-RU', ['Италия', 'Йемен']],
  ['en-US', ['U.S. Outlying Islands', 'U.S. Virgin Islands', 'Uganda']],
  ['en-CA', ['Saint Vincent and the Grenadines', 'Saint-Barthélemy']],
  ['fr-CA', ['la Réunion', 'Laos']],
  ['ja-JP', ['スーダン', 'スイス']],
  ['zh-TW', ['福克蘭群島', '萬那杜', '科克斯（基靈）群島']],
])('%s shows %j side by side', (locale, neighbours) => {
  const list = names(locale);
  const start = list.indexOf(neighbours[0] ?? '');
  expect(list.slice(start, start + neighbours.length)).toEqual(neighbours);
});

it('uses the names people know', () => {
  const nameOf = (locale: string, code: string) =>
    localizedCountries[locale]?.find(({ cca2 }) => cca2 === code)?.name;
  expect([nameOf('en-US', 'TR'), nameOf('en-GB', 'CI'), nameOf('ko-KR', 'TR')]).toEqual([
    'Turkey',
    'Côte d’Ivoire',
    '터키',
  ]);
  expect([nameOf('it-IT', 'SZ'), nameOf('en-CA', 'LC'), nameOf('en-AU', 'UM')]).toEqual([
    'Swaziland',
    'Saint Lucia',
    'US Outlying Islands',
  ]);
});
