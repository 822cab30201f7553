import { DocTypes } from '../docTypes';
import type { UniversalInvoice } from '../universalInvoice';
import { calculate } from '../calculation';

/** Whether something is still to be paid, by today's figures rather than the stored ones. */
export function isOpenInvoice(document: UniversalInvoice): boolean {
  if (document.deleted || document.docType !== DocTypes.DOCTYPE_INVOICE) return false;
  const { total, balanceDue } = calculate(document);
  return Number(total) > 0 && Number(balanceDue) > 0;
}
