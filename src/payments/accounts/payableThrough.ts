import type { Maybe } from '../../domain/universalInvoice';
import type { PaypalStore } from './PaypalStore';
import type { StripeStore } from './StripeStore';

export interface PayableDocument {
  setting?: Maybe<{ paymentSuppressed?: Maybe<boolean>; stripePaymentSuppressed?: Maybe<boolean> }>;
}

/** Whether clients can pay this document through PayPal, in its currency. */
export const canPayThroughPaypal = ({
  paypalStore,
  invoice,
}: {
  paypalStore: PaypalStore;
  invoice: PayableDocument;
}): boolean =>
  paypalStore.isPaypalAcceptingAndEnabled &&
  invoice.setting?.paymentSuppressed !== true &&
  !paypalStore.hasPaypalCurrencyMismatch;

/** The same for Stripe. */
export const canPayThroughStripe = ({
  stripeStore,
  invoice,
}: {
  stripeStore: StripeStore;
  invoice: PayableDocument;
}): boolean =>
  stripeStore.isStripeSubsetOfAcceptingAndEnabled &&
  invoice.setting?.stripePaymentSuppressed !== true &&
  !stripeStore.hasStripeCurrencyMismatch;
