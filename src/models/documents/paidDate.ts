import { getLastPaymentDate } from '../../domain/calculation';
import type { RInvoicePayment } from '../database/records';

/** The day of the latest payment recorded inside a document, if any has one. */
export const getPaidDate = (payments: readonly RInvoicePayment[] = []): Date | undefined =>
  getLastPaymentDate({ payments });
