import { expect, it } from 'vitest';
import { createQueryString, getUriWithParams, truncateUrlToDomain } from './urls';

it('keeps values inside their parameter', () => {
  expect(
    getUriWithParams('https://a.b/report?', { zone: 'Etc/GMT+5', token: 'r:1&x', year: 2026 }),
  ).toBe('https://a.b/report?zone=Etc/GMT%2B5&token=r:1%26x&year=2026');
  expect(createQueryString({ a: 'x y', b: undefined, c: 0 })).toBe('?a=x+y&c=0');
  expect(createQueryString({ a: undefined })).toBe('');
});

it.each([
  ['HTTPS://refer.example/long/way?x=1', 'https://refer.example/...'],
  ['no address', 'https://fall.back/...'],
])('shortens %s', (address, shown) => {
  expect(truncateUrlToDomain(address, 'fall.back')).toBe(shown);
});
