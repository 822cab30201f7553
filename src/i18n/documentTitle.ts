import { DocTypes } from '../domain/docTypes';
import { invoiceMessages } from './messages/invoiceMessages';

/** What a document of this type is called: "Invoice" or "Estimate". */
export const documentTitle = (docType: number | null | undefined) =>
  docType === DocTypes.DOCTYPE_ESTIMATE
    ? invoiceMessages.estimateTitle
    : invoiceMessages.invoiceTitle;
