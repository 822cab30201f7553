import {
  getInvoiceTax,
  getInvoiceTotal,
  getRemainingBalance,
  getSubtotal,
} from '../../src/domain/calculation';
import type { CalculationDocument } from '../../src/domain/universalInvoice';
import type { RInvoice } from '../../src/models/database/records';

export function figuresOf(document: RInvoice) {
  const calculated = document as CalculationDocument;
  return {
    subtotal: getSubtotal(calculated).toNumber(),
    taxAmount: getInvoiceTax(calculated).toNumber(),
    total: getInvoiceTotal(calculated).toNumber(),
    balanceDue: getRemainingBalance(calculated).toNumber(),
  };
}
