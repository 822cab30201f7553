// The library's newer calls know neither an address as its owner wrote it nor names without their accents.
import {
  type Address,
  type ExistingContact,
  Fields,
  getContactsAsync,
  presentContactPickerAsync,
  requestPermissionsAsync,
} from 'expo-contacts/legacy';
import type { Contacts, DeviceContact } from './contacts.types';

const fields = [
  Fields.FirstName,
  Fields.LastName,
  Fields.Company,
  Fields.Emails,
  Fields.PhoneNumbers,
  Fields.Addresses,
];

const present = (texts: readonly (string | undefined)[] = []) =>
  texts.filter(text => text !== undefined && text !== '') as string[];

function deviceContact(contact: ExistingContact): DeviceContact {
  const address = contact.addresses?.[0] as (Address & { formattedAddress?: string }) | undefined;
  return {
    id: contact.id,
    givenName: contact.firstName,
    familyName: contact.lastName,
    company: contact.company,
    emails: present(contact.emails?.map(({ email }) => email)),
    phones: present(contact.phoneNumbers?.map(({ number }) => number)),
    address: address && { lines: present(address.formattedAddress?.split('\n')) },
  };
}

/** Contacts rarely change while a name is being typed. */
const FRESH_MS = 60_000;
let all: { since: number; contacts: Promise<DeviceContact[]> } | undefined;

const readAll = async () => (await getContactsAsync({ fields })).data.map(deviceContact);

export const contacts: Contacts = {
  canPick: true,
  canSearch: true,
  requestAccess: async () => (await requestPermissionsAsync()).granted,
  async pick() {
    const picked = await presentContactPickerAsync();
    return picked ? deviceContact(picked) : undefined;
  },
  /** Gives everybody: the phone's own search finds "José" only with the accent. */
  search() {
    if (!all || Date.now() - all.since > FRESH_MS) {
      all = { since: Date.now(), contacts: readAll() };
      // The user may have been asked for the permission only just now.
      all.contacts.catch(() => {
        all = undefined;
      });
    }
    return all.contacts;
  },
};
