import { lateBound } from './lateBound';

export interface PaymentAccounts {
  paypalOnboardStartAt?: Date | null;
  isPaypalEligible: boolean;
  isStripeEligible: boolean;
  /** Switches that the Stripe account brings along. */
  stripeFeatureFlags?: Record<string, unknown>;
}

/** What the payments stores know of the user's accounts just now. */
export const paymentAccountsSeam = lateBound<() => PaymentAccounts>(() => ({
  isPaypalEligible: false,
  isStripeEligible: false,
}));
export const getPaymentAccounts = paymentAccountsSeam.call;

/** Fetches both accounts' statuses anew; rejects when either can't be had. */
export const refreshPaymentAccountsSeam = lateBound<() => Promise<void>>(async () => undefined);
export const refreshPaymentAccounts = refreshPaymentAccountsSeam.call;
