import { Keyboard } from 'react-native';
import type { IntlShape } from 'react-intl';
import { showActionSheet } from '../../components/actionSheet';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages, type MessageDefinition } from '../../i18n/messages';
import type { RClient } from '../../models/database';
import { onDeleteClient, onMakeInvoice } from './clientActions';
import { openStatement, trackStatement } from './statement/openStatement';

interface Action {
  text: MessageDefinition;
  run?: () => unknown;
}

/** What a long press on a client offers, the deletion first. */
const actionsFor = (remoteId: string, intl: IntlShape): Action[] => [
  { text: appMessages.delete, run: () => onDeleteClient(remoteId, intl) },
  {
    text: invoiceMessages.newInvoice,
    run: () => onMakeInvoice(remoteId, DocTypes.DOCTYPE_INVOICE, intl),
  },
  {
    text: invoiceMessages.newEstimate,
    run: () => onMakeInvoice(remoteId, DocTypes.DOCTYPE_ESTIMATE, intl),
  },
  {
    text: invoiceMessages.newClientStatement,
    run: () => {
      trackStatement('clients-list');
      openStatement(remoteId);
    },
  },
  { text: appMessages.cancel },
];

export async function offerClientActions(
  { remoteId, billingName }: RClient,
  intl: IntlShape,
): Promise<void> {
  Keyboard.dismiss();
  const actions = actionsFor(remoteId, intl);
  const index = await showActionSheet({
    title: billingName || undefined,
    options: actions.map(({ text }) => intl.formatMessage(text)),
    destructiveButtonIndex: 0,
    cancelButtonIndex: actions.length - 1,
  });
  if (index !== undefined) await actions[index]?.run?.();
}
