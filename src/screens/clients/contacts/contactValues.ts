import { bareText } from '../../../models/database/foldText';
import type { AddressParts, DeviceContact } from '../../../platform/contacts.types';

type Name = Pick<DeviceContact, 'givenName' | 'familyName'>;

const joined = (texts: readonly (string | null | undefined)[], separator: string) =>
  texts.filter(Boolean).join(separator);

export const fullName = ({ givenName, familyName }: Name): string =>
  joined([givenName, familyName], ' ');

/** What a contact says of a client. */
export interface ContactInfo {
  companyName: string;
  contactName: string;
  email: string;
  secondaryEmail: string;
  phone: string;
  address1: string;
  address2: string;
  address3: string;
}

function addressLines({ lines, street, city, state, postalCode }: AddressParts) {
  if (lines) {
    const [address1 = '', address2 = '', ...others] = lines;
    return { address1, address2, address3: joined(others, ', ') };
  }
  return {
    address1: street ?? '',
    address2: joined([city, state], ', '),
    address3: postalCode ?? '',
  };
}

/** A company is the client, and the person its contact; a person alone is the client. */
export function combineContactInfo(contact: DeviceContact): ContactInfo {
  const name = fullName(contact);
  const [email = '', secondaryEmail = ''] = contact.emails;
  return {
    companyName: contact.company || name,
    contactName: contact.company ? name : '',
    email,
    secondaryEmail,
    phone: contact.phones[0] ?? '',
    ...addressLines(contact.address ?? {}),
  };
}

/** What a picked contact puts into a client's form. Other numbers stay. */
export function importedClient(contact: DeviceContact) {
  const { companyName, contactName, phone, address1, address2, address3, ...emails } =
    combineContactInfo(contact);
  return {
    billingName: companyName,
    contact: contactName,
    ...emails,
    mobile: phone,
    billingAddress1: address1,
    billingAddress2: address2,
    billingAddress3: address3,
  };
}

/** What a tapped suggestion puts there: all that was known of somebody else goes. */
export function suggestedClient(contact: DeviceContact, street: string) {
  const [email = '', secondaryEmail = ''] = contact.emails;
  const { address1, address2, address3 } = addressLines(contact.address ?? {});
  return {
    billingName: fullName(contact),
    email,
    secondaryEmail,
    mobile: contact.phones[0] ?? '',
    // An address without a street leaves the one that was written.
    billingAddress1: address1 || (contact.address ? street : ''),
    billingAddress2: address2,
    billingAddress3: address3,
    contact: '',
    phone: '',
    fax: '',
  };
}

const MOST_SUGGESTIONS = 30;

/** Those of the found contacts whose names hold the typed text, however it is accented. */
export function matchingContacts(
  found: readonly DeviceContact[],
  typed: string,
  locale: string,
): DeviceContact[] {
  const { compare } = new Intl.Collator(locale);
  const wanted = bareText(typed);
  return found
    .filter(contact => bareText(fullName(contact)).includes(wanted))
    .sort(
      (one, other) =>
        (one.givenName && other.givenName ? compare(one.givenName, other.givenName) : 0) ||
        compare(one.familyName ?? '', other.familyName ?? ''),
    )
    .slice(0, MOST_SUGGESTIONS);
}
