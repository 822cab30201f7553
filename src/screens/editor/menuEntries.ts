/*
 * Decides which entries a document's menu shows and in what order. Each candidate is checked
 * against its handler and, where it has one, a condition on the document, the platform or a
 * feature flag; those that fail simply drop out. The paid buttons have a function of their own,
 * which the menu calls too, so both follow the same rules for a status.
 */
import { hasFeature } from '../../diagnostics/flags';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, invoiceMessages, type MessageDefinition } from '../../i18n/messages';
import { PaidStatus } from '../../models/documents/paidStatus';
import type { RouteParams } from '../../navigation/routes';
import { supportsOpenIn, supportsPrinting } from '../../platform/platformHelpers';

type Params = RouteParams['InvoiceNavigator'];

export interface MenuEntry {
  title: MessageDefinition;
  onPress: () => unknown;
}

/** "Mark paid" or "Mark unpaid", as the status asks; a document without a total has neither. */
export function getHeaderPaidButtons(
  status: string | undefined,
  { onMarkPaid, onMarkUnpaid }: Pick<Params, 'onMarkPaid' | 'onMarkUnpaid'>,
): MenuEntry[] {
  // `status` is a plain string, so a value outside the known ones can arrive; it is logged and
  // gives no button instead of failing.
  switch (status) {
    case PaidStatus.Unpaid:
    case PaidStatus.PartiallyPaid:
      return onMarkPaid ? [{ title: invoiceMessages.markPaid, onPress: onMarkPaid }] : [];
    case PaidStatus.Paid:
      return onMarkUnpaid ? [{ title: invoiceMessages.markUnpaid, onPress: onMarkUnpaid }] : [];
    case PaidStatus.NoTotal:
    case PaidStatus.IsNotInvoice:
    case undefined:
      return [];
    default:
      console.log('Invoice with unknown paid status: ', status);
      return [];
  }
}

/** What the menu offers just now, in its order. */
export function menuEntries(params: Params): MenuEntry[] {
  const { id, docType, invoicePaidStatus: status } = params;
  const isEstimate = docType === DocTypes.DOCTYPE_ESTIMATE;
  // A part payment counts here, so a partly paid invoice can't be turned into an estimate, though
  // it still offers "Mark paid".
  const isPaidAtAll = status === PaidStatus.Paid || status === PaidStatus.PartiallyPaid;
  // Returns a list of one or none, so that the spreads below leave no gaps. A missing handler
  // hides an entry even when its condition holds.
  const entry = (
    title: MessageDefinition,
    onPress: (() => unknown) | undefined,
    isPresent = true,
  ): MenuEntry[] => (isPresent && onPress ? [{ title, onPress }] : []);
  // Delete needs an id: a document without one doesn't offer it.
  return [
    ...entry(appMessages.delete, params.onDelete, Boolean(id)),
    ...entry(invoiceMessages.openIn, params.onOpenIn, supportsOpenIn()),
    ...entry(invoiceMessages.share, params.onShare),
    ...entry(invoiceMessages.print, params.onPrint, supportsPrinting()),
    ...entry(invoiceMessages.getLink, params.onGetLink),
    ...getHeaderPaidButtons(status, params),
    ...entry(appMessages.duplicate, params.onDuplicate),
    ...entry(
      invoiceMessages.invoiceMakeEstimate,
      params.onMakeEstimate,
      !isEstimate && !isPaidAtAll,
    ),
    ...entry(invoiceMessages.estimateMakeInvoice, params.onMakeInvoice, isEstimate),
    ...entry(invoiceMessages.saveVersion, params.onSaveVersion, hasFeature('version_history')),
  ];
}
