import type { Maybe } from '../../domain/universalInvoice';
import type { PaypalStore } from '../accounts/PaypalStore';
import type { StripeStore } from '../accounts/StripeStore';

export { isEligibleForPassingFeesSurcharge as useIsEligibleForPassingFeesSurcharge } from '../accounts/surcharge';

interface Document {
  setting?: Maybe<{ paymentSuppressed?: Maybe<boolean>; stripePaymentSuppressed?: Maybe<boolean> }>;
}

/** Whether clients can pay this document through PayPal, in its currency. */
const canPayThroughPaypal = ({
  paypalStore,
  invoice,
}: {
  paypalStore: PaypalStore;
  invoice: Document;
}): boolean =>
  paypalStore.isPaypalAcceptingAndEnabled &&
  invoice.setting?.paymentSuppressed !== true &&
  !paypalStore.hasPaypalCurrencyMismatch;

/** The same for Stripe. */
const canPayThroughStripe = ({
  stripeStore,
  invoice,
}: {
  stripeStore: StripeStore;
  invoice: Document;
}): boolean =>
  stripeStore.isStripeSubsetOfAcceptingAndEnabled &&
  invoice.setting?.stripePaymentSuppressed !== true &&
  !stripeStore.hasStripeCurrencyMismatch;

export const isPaypalEligibleForDeposits = canPayThroughPaypal;
export const isPaypalEligibleForPassingFees = canPayThroughPaypal;
export const isStripeEligibleForDeposits = canPayThroughStripe;
export const isStripeEligibleForPassingFees = canPayThroughStripe;
