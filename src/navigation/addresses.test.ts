import { expect, it } from 'vitest';
import { addressOf, placeAt } from './addresses';
import type { RouteRecord, StateRecord } from './navigationState';

const nested = ([name, ...inner]: readonly string[], top: RouteRecord[]): StateRecord =>
  name === undefined
    ? { type: 'stack', index: top.length - 1, routes: top }
    : { index: 0, routes: [{ name, state: nested(inner, top) }] };

const document = { name: 'InvoiceNavigator', params: { id: 'a/b', docType: 1 } };

it.each([
  [['App', 'App', 'Items'], [{ name: 'ItemListScreen' }, { name: 'ItemScreen' }], '/items'],
  [['App', 'App', 'Estimates'], [document], '/estimate/a%2Fb'],
  [['App', 'App', 'Estimates'], [document, { name: 'ItemListScreen' }], '/estimate/a%2Fb'],
  [['App', 'Settings'], [{ name: 'SettingsScreen' }, { name: 'LocaleScreen' }], '/settings/region'],
  [['WelcomeV2'], [{ name: 'WelcomeLoginV2' }], '/'],
])('%j with %j has the address %s', (path, top, address) => {
  expect(addressOf(nested(path, top))).toBe(address);
});

it('finds the place of an address', () => {
  expect(placeAt('/estimate/a%2Fb')).toMatchObject({
    path: ['App', 'App', 'Estimates', 'InvoiceNavigator'],
    params: { id: 'a/b', docType: 1 },
  });
  expect(placeAt('/settings/region/')?.path).toEqual(['App', 'Settings', 'LocaleScreen']);
  expect([placeAt('/'), placeAt('/nowhere')]).toEqual([undefined, undefined]);
  expect(placeAt('/invoice/%E0')).toBeUndefined();
});
