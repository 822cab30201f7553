import type { PaypalStore } from './PaypalStore';
import type { StripeStore } from './StripeStore';

/** Whether clients who pay online could be charged the fees: some provider takes payments and names its fees. */
export const isEligibleForPassingFeesSurcharge = (
  paypalStore: PaypalStore,
  stripeStore: StripeStore,
): boolean =>
  (paypalStore.isPaypalAcceptingAndEnabled && paypalStore.paypalFees !== null) ||
  (stripeStore.isStripeSubsetOfAcceptingAndEnabled && stripeStore.stripeFees !== null);
