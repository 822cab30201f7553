import type { IntlShape } from 'react-intl';
import { Env } from '../../config/env';
import { hasFeature } from '../../diagnostics/flags';
import { formatNumber } from '../../i18n/formatting';
import { and, eq, ne, RPayment, type RInvoicePayment, realm } from '../database';

/** Whether payments are records of the backend instead of entries inside the document. */
export const isPartialPaymentsMobile = (): boolean => hasFeature('partial_payments_mobile');

/** Drawn as the pay link in previews, where no real one exists yet. */
export const PAYMENTS_QR_PLACEHOLDER_URL = Env.FM_PROD_URL;

export const getPaymentsByInvoiceRemoteId = (remoteId: string) =>
  realm()
    .all(RPayment)
    .filtered(and(eq('invoiceRemoteId', remoteId), eq('deleted', false)));

/** Scheduled payments and deposits, the earliest due first. */
export const getUpcomingPayments = (remoteId: string) =>
  getPaymentsByInvoiceRemoteId(remoteId).filtered(eq('date', null)).sorted(['dueDate', 'asc']);

export const getCompletedPayments = (remoteId: string) =>
  getPaymentsByInvoiceRemoteId(remoteId).filtered(ne('date', null)).sorted(['date', 'asc']);

export type PlainPayment = Omit<RPayment, 'updated' | 'updatedAt'>;

/** The client paid with a payment service, which has noted it: nothing about it is the user's to change. */
export const isPaidOnline = ({
  provider,
  transactionId,
}: Pick<Partial<RPayment>, 'provider' | 'transactionId'>): boolean =>
  Boolean(provider || transactionId);

/** Plain copies, as the calculation functions and the payment screens take them. */
export const parseRealmPayments = (payments: Iterable<RPayment>): PlainPayment[] =>
  Array.from(payments, payment => {
    const { updated: _updated, updatedAt: _updatedAt, ...plain } = payment;
    return plain;
  });

/**
 * The payment records that a document's amounts are made of; none where payments are entries inside the
 * document. The backend may hold records then too, but they don't follow what is entered here.
 */
export const getPaymentRecords = (invoiceRemoteId: string): PlainPayment[] =>
  isPartialPaymentsMobile()
    ? parseRealmPayments(getPaymentsByInvoiceRemoteId(invoiceRemoteId))
    : [];

export type PaymentFormValues = Partial<RInvoicePayment> & {
  date: Date;
  notes: string;
  paymentMethod: string;
  amountString: string;
};

/** What the form that records a payment inside a document starts with. */
export function getInitialPaymentValues(
  payment: Partial<RInvoicePayment>,
  intl: IntlShape,
): PaymentFormValues {
  const values = {
    date: new Date(),
    notes: '',
    paymentMethod: '',
    ...payment,
  } as PaymentFormValues;
  return {
    ...values,
    amountString: payment.amount ? formatNumber(intl, payment.amount, 2) : '',
    // Both spellings are stored; the form offers one of them.
    paymentMethod: values.paymentMethod === 'cheque' ? 'check' : values.paymentMethod,
  };
}
