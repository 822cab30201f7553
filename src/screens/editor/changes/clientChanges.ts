import { animateNextLayoutChange } from '../../../components/animateNextLayoutChange';
import { ask } from '../../../components/ask';
import { tryLoggingInvoiceComplete } from '../../../models/documents/invoiceComplete';
import { appMessages, clientMessages } from '../../../i18n/messages';
import {
  invoiceClientFrom,
  saveClient,
  updateClientFromInvoiceClient,
} from '../../../models/clients';
import type { RClient, RInvoiceClient } from '../../../models/database';
import { isSame } from '../../../models/merging/values';
import type { ChangeContext } from './context';
import { save } from './context';

export function clientChanges(context: ChangeContext) {
  const { editor, getIntl } = context;

  /** Puts a client of the book on the document. */
  function onSelectClient(record: RClient): void {
    editor.update({ client: { ...editor.invoice.client, ...invoiceClientFrom(record) } });
    void tryLoggingInvoiceComplete(editor.invoice);
    save(context);
    context.completeGuideStep();
  }

  return {
    onSelectClient,

    async onSaveFirstClient(client: RClient): Promise<void> {
      const record = { ...client, updated: new Date() };
      await saveClient(record);
      onSelectClient(record);
    },

    onChangeClient(client: RInvoiceClient): void {
      const edited =
        typeof client.name === 'string' ? { ...client, name: client.name.trim() } : client;
      if (!isSame(edited, editor.invoice.client)) {
        const before = editor.invoice.client ?? undefined;
        editor.update({ client: edited });
        updateClientFromInvoiceClient(edited, before);
      }
      void tryLoggingInvoiceComplete(editor.invoice);
      save(context);
    },

    async onDeleteClient(fromSubScreen: boolean): Promise<void> {
      const intl = getIntl();
      const { client } = editor.invoice;
      const isConfirmed = await ask(intl, {
        message: client
          ? intl.formatMessage(clientMessages.removeClientMessage, { client: client.name ?? '' })
          : intl.formatMessage(clientMessages.removeClientMessageGeneric),
        yes: appMessages.remove,
        isDestructive: true,
      });
      if (!isConfirmed || !editor.invoice.client) return;
      if (!fromSubScreen) animateNextLayoutChange();
      editor.update({ client: null });
      save(context);
      if (fromSubScreen) context.goBack();
    },
  };
}
