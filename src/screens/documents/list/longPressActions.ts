import type { IntlShape } from 'react-intl';
import { showActionSheet } from '../../../components/actionSheet';
import { alertMessage } from '../../../components/alerts';
import { EmailType } from '../../../delivery/emailType';
import { logError } from '../../../diagnostics/logError';
import { DocTypes } from '../../../domain/docTypes';
import {
  appMessages,
  errorMessages,
  invoiceMessages,
  type MessageDefinition,
} from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';
import { convertDocument } from '../../../models/documents/convert';
import { markInvoicePaid, markInvoiceUnpaid } from '../actions/markPaid';
import { getInvoicePaidStatus, PaidStatus } from '../../../models/documents/paidStatus';
import { isPartialPaymentsMobile } from '../../../models/documents/payments';
import {
  deleteInvoice,
  getInvoiceByRemoteId,
  type PaymentMethod,
  saveInvoice,
} from '../../../models/documents/record';
import { navigateToInvoice } from '../../../navigation/navigationService';
import type { RouteParams } from '../../../navigation/routes';
import { registeredScreen } from '../../../navigation/screenRegistry';
import { supportsOpenIn, supportsPrinting } from '../../../platform/platformHelpers';
import { documentExports, duplicateAndOpen } from '../../editor/document/documentExports';
import { confirmDeletion, confirmMarkingUnpaid } from '../confirmations';
import { choosePaymentMethod } from '../payments/paymentMethods';

export interface RowContext {
  intl: IntlShape;
  navigation: {
    navigate(name: 'InvoiceEmailScreen', params: RouteParams['InvoiceEmailScreen']): void;
  };
}

interface Action {
  name: string;
  text: MessageDefinition;
  onClick: (document: RInvoice) => unknown;
}

/** The document as it stands now: a sync may have changed or removed it while a question was open. */
function latest({ remoteId }: Pick<RInvoice, 'remoteId'>): RInvoice | undefined {
  const document = getInvoiceByRemoteId(remoteId);
  return document?.deleted ? undefined : document;
}

export async function handleDelete(document: RInvoice, intl: IntlShape): Promise<void> {
  const isConfirmed = await confirmDeletion(document.docType, intl);
  const current = isConfirmed && latest(document);
  if (current) await deleteInvoice(current);
}

export async function handleMarkPaid(document: RInvoice, method: PaymentMethod): Promise<void> {
  const current = latest(document);
  if (current) await saveInvoice(await markInvoicePaid(current, method));
}

async function chooseMethodAndMarkPaid(document: RInvoice, intl: IntlShape): Promise<void> {
  const method = await choosePaymentMethod(intl);
  if (method) await handleMarkPaid(document, method);
}

export async function handleMarkUnpaid(document: RInvoice, intl: IntlShape): Promise<void> {
  if (!isPartialPaymentsMobile()) {
    const current = latest(document);
    if (current) await saveInvoice(await markInvoiceUnpaid(current));
    return;
  }
  const isConfirmed = await confirmMarkingUnpaid(intl);
  const current = isConfirmed && latest(document);
  // The backend changes its payment records, and the local document follows them.
  if (current) await markInvoiceUnpaid(current);
}

export async function handleMakeInvoice(estimate: RInvoice, intl: IntlShape): Promise<void> {
  const invoice = await convertDocument(estimate, intl);
  navigateToInvoice(
    DocTypes.DOCTYPE_INVOICE,
    invoice.remoteId,
    true,
    estimate.invoiceNo ?? undefined,
  );
}

/** The ways in which this device can hand the document on. */
export function getExportActions({ intl, navigation }: RowContext): (Action | false | undefined)[] {
  const { exportOpenIn, exportInvoiceShare, exportPrint, exportGetLink } = documentExports();
  return [
    exportOpenIn &&
      supportsOpenIn() && {
        name: 'openIn',
        text: invoiceMessages.openIn,
        onClick: document => exportOpenIn(document, intl),
      },
    exportInvoiceShare && {
      name: 'share',
      text: invoiceMessages.share,
      onClick: document => exportInvoiceShare(document, intl),
    },
    registeredScreen('InvoiceEmailScreen') && {
      name: 'email',
      text: appMessages.email,
      onClick: ({ remoteId, docType }) =>
        navigation.navigate('InvoiceEmailScreen', {
          invoiceRemoteId: remoteId,
          docType: docType as DocTypes,
          emailType: EmailType.Invoice,
        }),
    },
    exportPrint &&
      supportsPrinting() && {
        name: 'print',
        text: invoiceMessages.print,
        onClick: document => exportPrint(document, intl, 'edit'),
      },
    exportGetLink && {
      name: 'getLink',
      text: invoiceMessages.getLink,
      onClick: document => exportGetLink(document, intl),
    },
  ];
}

export function getMarkPaidActions(document: RInvoice, intl: IntlShape): Action[] {
  switch (getInvoicePaidStatus(document)) {
    case PaidStatus.Unpaid:
    case PaidStatus.PartiallyPaid:
      return [
        {
          name: 'markPaid',
          text: invoiceMessages.markPaid,
          onClick: document => chooseMethodAndMarkPaid(document, intl),
        },
      ];
    case PaidStatus.Paid:
      return [
        {
          name: 'markUnpaid',
          text: invoiceMessages.markUnpaid,
          onClick: document => handleMarkUnpaid(document, intl),
        },
      ];
    default:
      return [];
  }
}

const getEstimateActions = (document: RInvoice, intl: IntlShape): Action[] =>
  document.docType === DocTypes.DOCTYPE_ESTIMATE
    ? [
        {
          name: 'makeInvoice',
          text: invoiceMessages.estimateMakeInvoice,
          onClick: document => handleMakeInvoice(document, intl),
        },
      ]
    : [];

/** What can be done with a document from its list, in the order shown. Delete comes first, Cancel last. */
function getActions(document: RInvoice, context: RowContext): Action[] {
  const { intl } = context;
  const actions: (Action | false | undefined)[] = [
    {
      name: 'delete',
      text: appMessages.delete,
      onClick: document => handleDelete(document, intl),
    },
    ...getExportActions(context),
    ...getMarkPaidActions(document, intl),
    {
      name: 'duplicate',
      text: appMessages.duplicate,
      onClick: duplicateAndOpen,
    },
    ...getEstimateActions(document, intl),
    { name: 'cancel', text: appMessages.cancel, onClick: () => undefined },
  ];
  return actions.filter(action => typeof action === 'object');
}

/** Documents with a sheet or an action of theirs still open: a second one could pay or copy them twice. */
const busy = new Set<string>();

export async function onLongPress(
  row: Pick<RInvoice, 'remoteId'>,
  context: RowContext,
): Promise<void> {
  const document = latest(row);
  if (!document || busy.has(row.remoteId)) return;
  const { remoteId } = document;
  const { intl } = context;
  const actions = getActions(document, context);
  busy.add(remoteId);
  try {
    const index = await showActionSheet({
      title: document.invoiceNo || undefined,
      options: actions.map(({ text }) => intl.formatMessage(text)),
      destructiveButtonIndex: 0,
      cancelButtonIndex: actions.length - 1,
    });
    const current = latest(document);
    if (index !== undefined && current) await actions[index]?.onClick(current);
  } catch (error) {
    void logError(error, 'invoice');
    alertMessage({ message: intl.formatMessage(errorMessages.errorHasOccurred), intl });
  } finally {
    busy.delete(remoteId);
  }
}
