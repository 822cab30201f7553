import { logError } from '../diagnostics/logError';
import { uuid } from '../platform/uuid';
import { requestSync } from '../seams/sync';
import { layTyped } from './merging/layTyped';
import { isSame } from './merging/values';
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

/** What a document says of its client, as the client book has it. */
const asInBook = (block: RInvoiceClient): Partial<RClient> => ({
  billingName: block.name ?? null,
  email: block.email ?? null,
  secondaryEmail: block.secondaryEmail ?? null,
  phone: block.phone ?? null,
  mobile: block.mobile ?? null,
  fax: block.fax ?? null,
  billingAddress1: block.address1 ?? null,
  billingAddress2: block.address2 ?? null,
  billingAddress3: block.address3 ?? null,
});

/**
 * Carries what was typed into a document's client over to the client book, and nothing else: an old document may still
 * have an address of long ago. `before` is the client as the document had it; without it all counts as typed.
 */
export function updateClientFromInvoiceClient(
  block: RInvoiceClient,
  before?: RInvoiceClient,
): void {
  const client = getClientByRemoteId(block.clientRemoteId);
  if (!client) return;
  const typed = asInBook(block);
  const edited = before ? layTyped(asInBook(before), typed, client) : { ...client, ...typed };
  if (isSame(edited, client)) return;
  saveClient({ ...edited, updated: new Date() }).catch((error: unknown) =>
    logError(error, 'realm'),
  );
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
