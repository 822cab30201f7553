import type { IntlShape } from 'react-intl';
import type { DocTypes } from '../../../domain/docTypes';
import type { RInvoice } from '../../../models/database';
import { duplicateInvoice } from '../../../models/documents/duplicate';
import { saveNewInvoice } from '../../../models/documents/record';
import { navigateToInvoice } from '../../../navigation/navigationService';

type DocumentExport = (document: RInvoice, intl: IntlShape) => Promise<unknown>;

/** The ways in which a document leaves the app. A way that isn't there has no button. */
export interface DocumentExports {
  exportSms?: DocumentExport;
  canSendSms?: () => Promise<boolean>;
  exportOpenIn?: DocumentExport;
  exportInvoiceShare?: DocumentExport;
  exportPrint?: (document: RInvoice, intl: IntlShape, source: 'edit') => Promise<unknown>;
  exportGetLink?: DocumentExport;
}

let provided: DocumentExports = {};

/** Called once at start-up by whoever delivers documents. */
export function provideDocumentExports(exports: DocumentExports): void {
  provided = exports;
}

export const documentExports = (): DocumentExports => provided;

/** Stores a copy of the document and opens it. */
export async function duplicateAndOpen(document: RInvoice): Promise<void> {
  const copy = await saveNewInvoice(await duplicateInvoice(document));
  navigateToInvoice(copy.docType as DocTypes, copy.remoteId);
}
