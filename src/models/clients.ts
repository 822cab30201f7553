import { logError } from '../diagnostics/logError';
import { uuid } from '../platform/uuid';
import { requestSync } from '../seams/sync';
import {
  contains,
  type Draft,
  eq,
  RClient,
  type RInvoiceClient,
  realm,
  removeObjectPrototype,
} from './database';

/** The caller stamps `updated`. */
export async function saveClient(client: Draft<RClient>): Promise<RClient> {
  if (typeof client.billingName === 'string') client.billingName = client.billingName.trim();
  const stored = realm().write(writer => writer.upsert(RClient, client));
  requestSync();
  return stored;
}

/** A new client; the editor fills `updated` when it saves. */
export const defaultClient = () => ({
  remoteId: uuid(),
  updated: null,
  updatedAt: null,
  deleted: false,
  billingName: null,
  email: null,
  secondaryEmail: null,
  phone: null,
  mobile: null,
  fax: null,
  contact: null,
  billingAddress1: null,
  billingAddress2: null,
  billingAddress3: null,
});

/** The client as a new document has it. Where it ships to is the document's own. */
export const invoiceClientFrom = (client: RClient): RInvoiceClient => ({
  remoteId: uuid(),
  clientRemoteId: client.remoteId,
  name: client.billingName,
  email: client.email,
  secondaryEmail: client.secondaryEmail,
  phone: client.phone,
  mobile: client.mobile,
  fax: client.fax,
  contact: client.contact,
  address1: client.billingAddress1,
  address2: client.billingAddress2,
  address3: client.billingAddress3,
});

/** Carries what was typed into a document's client over to the client book. */
export function updateClientFromInvoiceClient(block: RInvoiceClient): void {
  const client = getClientByRemoteId(block.clientRemoteId);
  if (!client) return;
  // Absent would keep what the client book has; what the user emptied must be emptied there too.
  const value = (text: string | null | undefined) => text ?? null;
  saveClient({
    ...client,
    updated: new Date(),
    billingName: value(block.name),
    email: value(block.email),
    secondaryEmail: value(block.secondaryEmail),
    phone: value(block.phone),
    mobile: value(block.mobile),
    fax: value(block.fax),
    billingAddress1: value(block.address1),
    billingAddress2: value(block.address2),
    billingAddress3: value(block.address3),
  }).catch((error: unknown) => logError(error, 'realm'));
}

/** An editable copy, of deleted clients too. */
export function getClientByRemoteId(remoteId: string | null | undefined): RClient | undefined {
  const client = remoteId ? realm().get(RClient, remoteId) : null;
  return client ? removeObjectPrototype(client) : undefined;
}

export const getAllClients = () =>
  realm().all(RClient).filtered(eq('deleted', false)).sorted(['nameOrder', 'asc']);

/** Clients whose name holds the text, in any letter case. */
export const getFilteredClients = (search: string, limit: number): RClient[] =>
  getAllClients().filtered(contains('billingName', search)).slice(0, limit);
