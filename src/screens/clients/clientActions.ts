import type { IntlShape } from 'react-intl';
import { ask } from '../../components/ask';
import { succeeds } from '../../components/succeeds';
import type { DocTypes } from '../../domain/docTypes';
import { appMessages, clientMessages } from '../../i18n/messages';
import { getClientByRemoteId, invoiceClientFrom, saveClient } from '../../models/clients';
import type { RClient } from '../../models/database';
import { defaultInvoice } from '../../models/documents/newDocument';
import { saveNewInvoice } from '../../models/documents/record';
import { navigateToInvoice } from '../../navigation/navigationService';

/** Stores what the editor hands over, and gives back what was stored. */
export const onChangeClient = (client: RClient): Promise<RClient> =>
  saveClient({ ...client, updated: new Date() });

/** Asks, then takes the client out of the book. True once that is stored. */
export async function onDeleteClient(remoteId: string, intl: IntlShape): Promise<boolean> {
  const isConfirmed = await ask(intl, {
    message: intl.formatMessage(clientMessages.deleteClientMessageGeneric),
    yes: appMessages.delete,
    isDestructive: true,
  });
  const client = isConfirmed ? getClientByRemoteId(remoteId) : undefined;
  if (!client) return false;
  return succeeds(() => onChangeClient({ ...client, deleted: true }), intl);
}

/** Starts an invoice or estimate for the client and opens it. */
export async function onMakeInvoice(
  remoteId: string,
  docType: DocTypes,
  intl: IntlShape,
): Promise<void> {
  // Looked up first: without a client no document number may be used up.
  const client = getClientByRemoteId(remoteId);
  if (!client) return;
  const document = {
    ...defaultInvoice(docType, intl),
    client: invoiceClientFrom(client),
  };
  const isStored = await succeeds(() => saveNewInvoice(document), intl);
  if (isStored) navigateToInvoice(docType, document.remoteId);
}
