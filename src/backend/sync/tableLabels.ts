import type { MessageDescriptor } from 'react-intl';
import { Env } from '../../config/env';
import { appMessages } from '../../i18n/messages/appMessages';
import { invoiceMessages } from '../../i18n/messages/invoiceMessages';
import { staticIntl } from '../../i18n/staticIntl';
import type { SyncedTableName } from './tables';

const labels: Record<SyncedTableName, MessageDescriptor> = {
  RClient: invoiceMessages.clientTitle,
  RInvoice: invoiceMessages.invoiceTitle,
  RItem: invoiceMessages.itemTitle,
  RMsg: invoiceMessages.history,
  RPhoto: invoiceMessages.photoTitle,
  RSetting: appMessages.settings,
  RExpense: appMessages.expenseTitle,
};

/** What the status line calls a table. */
export function getLabelForTable({ type }: { type: { name: string } }): string {
  const label = labels[type.name as SyncedTableName] as MessageDescriptor | undefined;
  if (label) return staticIntl.formatMessage(label);
  if (Env.IS_STAGING) throw new Error(`No label for: ${type.name}`);
  return type.name.slice(1);
}
