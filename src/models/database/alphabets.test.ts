import { expect, it } from 'vitest';
import { alphabetOf } from './alphabets';

const inOrder = (locale: string, names: string) => {
  const key = alphabetOf(locale);
  const compare = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0);
  return names
    .split(' ')
    .toReversed()
    .sort((one, other) => compare(key(one), key(other)))
    .join(' ');
};

it.each([
  ['en-US', 'Emil Émilie Łukasz Luz Œuvre Ofelia Zoe'],
  ['de-DE', 'Ärger Bau Öl Ost Straße Zimmer'],
  ['fi-FI', 'Aho Ilta Zen Åkerlund Ähtäri Öhman'],
  ['nb_NO', 'Adam Zoo Ærlig Østby Åse'],
  ['pl-PL', 'Las Lwów Łódź Masa Zupa Źródło Żaba'],
  ['cs-CZ', 'Cukr Čapek Dům Hotel Chata Ivan'],
  ['tr-TR', 'Can Çınar Hüseyin Irmak Işık İpek Ozan Ömer'],
  ['es-MX', 'Nube Ñandú Oro'],
  ['ru-RU', 'Ёлка Женя Иван Йод'],
  ['ja-JP', 'アベ いとう ガス ｷﾑﾗ'],
])('puts names in the order of the alphabet in %s: %s', (locale, names) => {
  expect(inOrder(locale, names)).toBe(names);
});
