import type { IntlShape } from 'react-intl';
import { showActionSheet } from '../../../components/actionSheet';
import { EmailType } from '../../../delivery/emailType';
import { DocTypes } from '../../../domain/docTypes';
import { appMessages, invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';
import { getInvoicePaidStatus, PaidStatus } from '../../../models/documents/paidStatus';
import type { RouteParams } from '../../../navigation/routes';
import { supportsOpenIn, supportsPrinting } from '../../../platform/platformHelpers';
import { documentActions } from '../actions/documentActions';
import { storedDocument } from '../actions/storedDocument';
import { tellOfFailedAction } from '../tellOfFailedAction';

export interface RowContext {
  intl: IntlShape;
  navigation: {
    navigate(name: 'InvoiceEmailScreen', params: RouteParams['InvoiceEmailScreen']): void;
  };
}

type Choice = [text: MessageDefinition, act: () => unknown];

/** What can be done with a document from its list, in the order shown. Delete comes first, Cancel last. */
function getChoices(document: RInvoice, { intl, navigation }: RowContext): Choice[] {
  const { remoteId, docType } = document;
  const actions = documentActions(storedDocument(remoteId), () => intl);
  const status = getInvoicePaidStatus(document);
  const isOpen = status === PaidStatus.Unpaid || status === PaidStatus.PartiallyPaid;
  const when = (isOffered: boolean, choice: Choice): Choice[] => (isOffered ? [choice] : []);
  const openEmail = () =>
    navigation.navigate('InvoiceEmailScreen', {
      invoiceRemoteId: remoteId,
      docType: docType as DocTypes,
      emailType: EmailType.Invoice,
    });
  return [
    [appMessages.delete, actions.delete],
    ...when(supportsOpenIn(), [invoiceMessages.openIn, actions.openIn]),
    [invoiceMessages.share, actions.share],
    [appMessages.email, openEmail],
    ...when(supportsPrinting(), [invoiceMessages.print, actions.print]),
    [invoiceMessages.getLink, actions.getLink],
    ...when(isOpen, [invoiceMessages.markPaid, actions.chooseMethodAndMarkPaid]),
    ...when(status === PaidStatus.Paid, [invoiceMessages.markUnpaid, actions.markUnpaid]),
    [appMessages.duplicate, actions.duplicate],
    ...when(docType === DocTypes.DOCTYPE_ESTIMATE, [
      invoiceMessages.estimateMakeInvoice,
      () => actions.convert(),
    ]),
    [appMessages.cancel, () => undefined],
  ];
}

/** Documents with a sheet or an action of theirs still open: a second one could pay or copy them twice. */
const busy = new Set<string>();

export async function onLongPress(
  row: Pick<RInvoice, 'remoteId'>,
  context: RowContext,
): Promise<void> {
  const target = storedDocument(row.remoteId);
  const document = target.current();
  if (!document || busy.has(row.remoteId)) return;
  const { remoteId } = document;
  const { intl } = context;
  const choices = getChoices(document, context);
  busy.add(remoteId);
  try {
    const index = await showActionSheet({
      title: document.invoiceNo || undefined,
      options: choices.map(([text]) => intl.formatMessage(text)),
      destructiveButtonIndex: 0,
      cancelButtonIndex: choices.length - 1,
    });
    if (index !== undefined && target.current()) await choices[index]?.[1]();
  } catch (error) {
    void tellOfFailedAction(error, intl);
  } finally {
    busy.delete(remoteId);
  }
}
