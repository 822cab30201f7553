import { Contact, ContactField, requestPermissionsAsync } from 'expo-contacts';
import { presentContactPickerAsync } from 'expo-contacts/legacy';
import type { Contacts, DeviceContact } from './contacts.types';

const fields = [
  ContactField.GIVEN_NAME,
  ContactField.FAMILY_NAME,
  ContactField.COMPANY,
  ContactField.EMAILS,
  ContactField.PHONES,
  ContactField.ADDRESSES,
] as const;

type Details = Awaited<ReturnType<typeof Contact.getAllDetails<typeof fields>>>[number];

const present = (texts: readonly (string | null | undefined)[]) =>
  texts.filter(text => !!text) as string[];

function deviceContact(
  id: string,
  { givenName, familyName, company, emails, phones, addresses }: Omit<Details, 'id'>,
): DeviceContact {
  const address = addresses?.[0];
  return {
    id,
    givenName,
    familyName,
    company,
    emails: present((emails ?? []).map(email => email.address)),
    phones: present((phones ?? []).map(phone => phone.number)),
    address: address && {
      street: address.street,
      city: address.city,
      state: address.state ?? address.region,
      postalCode: address.postcode,
      country: address.country,
    },
  };
}

export const contacts: Contacts = {
  canPick: true,
  canSearch: true,
  requestAccess: async () => (await requestPermissionsAsync()).granted,
  async pick() {
    // The newer call looks the picked contact up once more, in vain if the user shares only some others with the app.
    const picked = await presentContactPickerAsync();
    if (!picked) return undefined;
    const address = picked.addresses?.[0];
    return {
      id: picked.id,
      givenName: picked.firstName,
      familyName: picked.lastName,
      company: picked.company,
      emails: present((picked.emails ?? []).map(({ email }) => email)),
      phones: present((picked.phoneNumbers ?? []).map(({ number }) => number)),
      address: address && {
        street: address.street,
        city: address.city,
        state: address.region,
        postalCode: address.postalCode,
        country: address.country,
      },
    };
  },
  async search(name) {
    const found = await Contact.getAllDetails(fields, { name });
    return found.map(({ id, ...details }) => deviceContact(id, details));
  },
};
