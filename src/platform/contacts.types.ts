export interface DeviceContact {
  id: string;
  givenName?: string | null;
  familyName?: string | null;
  company?: string | null;
  emails: string[];
  phones: string[];
  /** Of the first postal address, as many as there are. */
  address?: AddressParts;
}

export interface AddressParts {
  /** As written, where the device keeps that; the parts are then absent. */
  lines?: string[];
  street?: string | null;
  city?: string | null;
  state?: string | null;
  postalCode?: string | null;
  country?: string | null;
}

/** The contacts of the device. What isn't there can't be offered: ask `canPick` and `canSearch` first. */
export interface Contacts {
  canPick: boolean;
  canSearch: boolean;
  /** Asks the user if nobody has asked before. */
  requestAccess(): Promise<boolean>;
  /** The device's own list; nothing when the user closes it. */
  pick(): Promise<DeviceContact | undefined>;
  /** At least those whose names hold the text. */
  search(name: string): Promise<DeviceContact[]>;
}
