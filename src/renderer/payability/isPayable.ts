import { DocTypes } from '../../i18n/constants/docTypes';
import type { UniversalInvoice } from '../../i18n/constants/universalInvoice';
import { calculate } from '../../models/calculation';

/** Whether something is still to be paid, by today's figures rather than the stored ones. */
export function isOpenInvoice(document: UniversalInvoice): boolean {
  if (document.deleted || document.docType !== DocTypes.DOCTYPE_INVOICE) return false;
  const { total, balanceDue } = calculate(document);
  return Number(total) > 0 && Number(balanceDue) > 0;
}
