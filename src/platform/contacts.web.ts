import type { Contacts } from './contacts.types';

interface PickedContact {
  name?: string[];
  email?: string[];
  tel?: string[];
  address?: {
    addressLine?: string[];
    city?: string;
    region?: string;
    postalCode?: string;
    country?: string;
  }[];
}

/** Only some browsers, mostly on phones, let a page ask for contacts, one by one and never by name. */
const manager = (
  globalThis.navigator as
    | { contacts?: { select(wanted: string[]): Promise<PickedContact[]> } }
    | undefined
)?.contacts;

export const contacts: Contacts = {
  canPick: manager !== undefined,
  canSearch: false,
  requestAccess: async () => manager !== undefined,
  async pick() {
    const [picked] = (await manager?.select(['name', 'email', 'tel', 'address'])) ?? [];
    if (!picked) return undefined;
    const address = picked.address?.[0];
    return {
      id: '',
      givenName: picked.name?.[0],
      emails: picked.email ?? [],
      phones: picked.tel ?? [],
      address: address && {
        street: address.addressLine?.join(', '),
        city: address.city,
        state: address.region,
        postalCode: address.postalCode,
        country: address.country,
      },
    };
  },
  search: async () => [],
};
