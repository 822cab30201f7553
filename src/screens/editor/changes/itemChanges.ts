import { animateNextLayoutChange } from '../../../components/animateNextLayoutChange';
import { ask } from '../../../components/ask';
import { succeeds } from '../../../components/succeeds';
import { tryLoggingInvoiceComplete } from '../../../models/documents/invoiceComplete';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { appMessages, invoiceMessages, itemMessages } from '../../../i18n/messages';
import type { RInvoiceItem } from '../../../models/database';
import { createItemFromInvoiceItem, saveItem } from '../../../models/items';
import { getPlatform } from '../../../platform/platformHelpers';
import { isSame } from '../../../models/merging/values';
import type { ChangeContext } from './context';
import { recomputeAndSave, save } from './context';

export function itemChanges(context: ChangeContext) {
  const { editor, getIntl } = context;
  const track = (name: string, meta: object = {}) =>
    void trackEvent({ name, meta: { ...meta, platform: getPlatform() } });

  function putIn(line: RInvoiceItem): void {
    const { items } = editor.invoice;
    const known = items.find(({ remoteId }) => remoteId === line.remoteId);
    if (!known) {
      track('item-create', { source: 'invoice-editor' });
      editor.update({ items: [...items, line] });
    } else if (!isSame(known, line)) {
      track('item-update', { source: 'invoice-editor' });
      editor.update({ items: items.map(item => (item === known ? line : item)) });
    }
  }

  return {
    /** Takes a new or edited line. The document is safe before the item book is written. */
    async onChangeItem(item: RInvoiceItem, saveAsItem = false): Promise<void> {
      const line = { ...item, quantity: item.quantity ?? 1 };
      putIn(line);
      void tryLoggingInvoiceComplete(editor.invoice);
      recomputeAndSave(context);
      context.completeGuideStep();
      if (saveAsItem) await succeeds(() => saveItem(createItemFromInvoiceItem(line)), getIntl());
    },

    async onDeleteItem(item: RInvoiceItem, fromSubScreen: boolean): Promise<void> {
      const intl = getIntl();
      const isConfirmed = await ask(intl, {
        message: item.code
          ? intl.formatMessage(invoiceMessages.deleteItemMessage, { description: item.code })
          : intl.formatMessage(itemMessages.deleteItemMessageGeneric),
        yes: appMessages.delete,
        isDestructive: true,
      });
      if (!isConfirmed) return;
      if (!fromSubScreen) animateNextLayoutChange();
      editor.update({
        items: editor.invoice.items.filter(({ remoteId }) => remoteId !== item.remoteId),
      });
      recomputeAndSave(context);
      track('invoice-item-remove');
      if (fromSubScreen) context.goBack();
    },

    onSaveItemOrder(items: readonly RInvoiceItem[]): void {
      editor.update({ items: [...items] });
      track('reorder-items-itemReordered');
      save(context);
    },
  };
}
