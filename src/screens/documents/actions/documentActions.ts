import type { IntlShape } from 'react-intl';
import { exportInvoiceShare, exportOpenIn, exportPrint } from '../../../delivery/exportActions';
import { exportSms } from '../../../delivery/exportSms';
import { requestNotificationPermissions } from '../../../delivery/notifications';
import { exportGetLink } from '../../../delivery/publicLink';
import { DocTypes } from '../../../domain/docTypes';
import type { RInvoice } from '../../../models/database';
import { duplicateInvoice } from '../../../models/documents/duplicate';
import { isPaidOnline, isPartialPaymentsMobile } from '../../../models/documents/payments';
import { saveNewInvoice } from '../../../models/documents/record';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { requestSync } from '../../../seams/sync';
import { authStore } from '../../../stores/authStore';
import { markedUpPrices } from '../../../stores/markedUpPrices';
import { confirmDeletion, confirmMarkingUnpaid } from '../confirmations';
import { choosePaymentMethod } from '../payments/paymentMethods';
import { findInvoiceToOpen } from './invoiceOfEstimate';
import { markInvoicePaid, markInvoiceUnpaid } from './markPaid';

/** What something is done to: a document in a list, or the open one with all that was typed so far. */
export interface ActedDocument {
  /** The document as it stands now; nothing once it is gone. */
  current(): RInvoice | undefined;
  /** Stores what was typed, and gives what is stored. */
  save(): Promise<RInvoice | undefined>;
  /** Whether it can be marked paid or unpaid as it stands; tells the user if not. */
  canBeMarked(): boolean;
  /** Takes over what the change makes of the document as it stands. */
  change(make: (document: RInvoice) => Promise<RInvoice>): Promise<void>;
  /** Gives false when there was nothing to delete. */
  delete(): Promise<boolean>;
  /** Makes a document of the other kind from it. Gives nothing when it couldn't begin. */
  convert(intl: IntlShape): Promise<RInvoice | undefined>;
}

/**
 * What the user can do with a whole document, from the list and from the editor alike. A failure is passed on:
 * each of them has its own way to tell.
 */
export function documentActions(document: ActedDocument, getIntl: () => IntlShape) {
  async function markPaid(method: string): Promise<void> {
    if (!document.canBeMarked()) return;
    await document.change(current => markInvoicePaid(current, method));
    await document.save();
  }

  /** Hands on what is stored, so everything typed is stored first. */
  const handOn =
    (way: (document: RInvoice, intl: IntlShape) => Promise<unknown>) => async (): Promise<void> => {
      const stored = await document.save();
      if (stored) await way(stored, getIntl());
    };

  return {
    markPaid,
    async chooseMethodAndMarkPaid(): Promise<void> {
      // A client may have paid online since the last sync: that must not be recorded once more.
      requestSync();
      const method = await choosePaymentMethod(getIntl());
      if (method) await markPaid(method);
    },
    async markUnpaid(): Promise<void> {
      if (!document.canBeMarked()) return;
      const { payments = [] } = document.current() ?? {};
      // Payment records of the backend go for good, and nobody can enter again what a client has paid online.
      const isForGood = isPartialPaymentsMobile() || payments.every(isPaidOnline);
      if (isForGood && !(await confirmMarkingUnpaid(getIntl()))) return;
      await document.change(markInvoiceUnpaid);
      if (!isPartialPaymentsMobile()) await document.save();
    },
    /** Gives whether the document was deleted. */
    async delete(): Promise<boolean> {
      const current = document.current();
      if (!current || !(await confirmDeletion(current.docType, getIntl()))) return false;
      return document.delete();
    },
    /** Opens the new document, or the invoice that the estimate has already. `beforeOpening` makes room for it. */
    async convert(beforeOpening: () => void = () => undefined): Promise<void> {
      const source = document.current();
      if (source?.docType === DocTypes.DOCTYPE_ESTIMATE) {
        const { sessionToken } = authStore;
        const invoice = await findInvoiceToOpen(source, getIntl());
        // The sync has found the session expired, and the login is showing.
        if (authStore.sessionToken !== sessionToken) return;
        if (invoice) {
          await document.save();
          beforeOpening();
          navigateToInvoice(DocTypes.DOCTYPE_INVOICE, invoice.remoteId);
          return;
        }
      }
      const created = await document.convert(getIntl());
      if (!created) return;
      void markedUpPrices.passOn(source?.items ?? [], created.items);
      beforeOpening();
      const { docType, remoteId } = created;
      navigateToInvoice(docType as DocTypes, remoteId, true, source?.invoiceNo ?? undefined);
    },
    duplicate: handOn(async stored => {
      const copy = await saveNewInvoice(await duplicateInvoice(stored));
      void markedUpPrices.passOn(stored.items, copy.items);
      navigateToInvoice(copy.docType as DocTypes, copy.remoteId);
    }),
    sendSms: handOn(async stored => {
      await exportSms(stored);
      requestNotificationPermissions();
    }),
    openIn: handOn(exportOpenIn),
    share: handOn(exportInvoiceShare),
    print: handOn((stored, intl) => exportPrint(stored, intl, 'edit')),
    getLink: handOn(exportGetLink),
  };
}
