import { expect, it } from 'vitest';
import type { DeviceContact } from '../../../platform/contacts.types';
import { importedClient, matchingContacts, suggestedClient } from './contactValues';

const person = (fields: Partial<DeviceContact>): DeviceContact => ({
  id: '1',
  emails: [],
  phones: [],
  ...fields,
});

const jose = person({
  givenName: 'José',
  familyName: 'Álvarez',
  emails: ['j@example.com', 'jose@example.com', 'third@example.com'],
  phones: ['555 1', '555 2'],
  address: { city: 'Girona', postalCode: '17001' },
});

it.each(['jose', 'JOSÉ', 'alv'])('finds José Álvarez by "%s"', typed => {
  const found = [person({ familyName: 'Alvin' }), person({ givenName: 'Bob' }), jose];
  expect(matchingContacts(found, typed, 'en-US')).toContain(jose);
  expect(matchingContacts(found, typed, 'en-US')).not.toContain(found[1]);
});

it('empties what belonged to somebody else when a suggestion is taken, but keeps a written street', () => {
  expect(suggestedClient(jose, 'Old Road 1')).toEqual({
    billingName: 'José Álvarez',
    email: 'j@example.com',
    secondaryEmail: 'jose@example.com',
    mobile: '555 1',
    billingAddress1: 'Old Road 1',
    billingAddress2: 'Girona',
    billingAddress3: '17001',
    contact: '',
    phone: '',
    fax: '',
  });
  expect(suggestedClient(person({ familyName: 'Lee' }), 'Old Road 1')).toMatchObject({
    billingName: 'Lee',
    billingAddress1: '',
  });
});

it('takes an address by its lines where the device keeps them', () => {
  const lines = ['Old Road 1', 'Flat 2', 'Girona', 'Spain'];
  expect(suggestedClient({ ...jose, address: { lines } }, '')).toMatchObject({
    billingAddress1: 'Old Road 1',
    billingAddress2: 'Flat 2',
    billingAddress3: 'Girona, Spain',
  });
});

it('imports a company with the person as its contact', () => {
  const imported = importedClient({ ...jose, company: 'Álvarez e Hijos' });
  expect(imported).toMatchObject({ billingName: 'Álvarez e Hijos', contact: 'José Álvarez' });
  expect(imported).not.toHaveProperty('phone');
  expect(importedClient(jose)).toMatchObject({ billingName: 'José Álvarez', contact: '' });
});
