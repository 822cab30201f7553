import { paymentAccountsSeam, refreshPaymentAccountsSeam } from '../../seams/payments';
import { onAccountCame, onAccountLeft, onAccountRead } from '../../stores/accountEvents';
import { paymentsStore, paypalStore, stripeStore } from './paymentsStore';

const { updatePaypalStatus } = paypalStore;
const { updateStripeStatus } = stripeStore;

/** Lets the providers' accounts come and go with the user's own. Called once by the start-up. */
export function connectPayments(): void {
  onAccountRead(async () => {
    await Promise.all([paypalStore.loadPaypalStatus(), stripeStore.loadStripeStatus()]);
  });
  onAccountCame(() => {
    // Without an answer, what was stored holds on.
    updatePaypalStatus().catch(() => undefined);
    updateStripeStatus().catch(() => undefined);
  });
  onAccountLeft(paymentsStore.forgetAccount);

  paymentAccountsSeam.bind(() => ({
    paypalOnboardStartAt: paypalStore.paypalOnboardStartAt,
    isPaypalEligible: paypalStore.isPaypalEligible,
    isStripeEligible: stripeStore.isStripeEligible,
    stripeFeatureFlags: stripeStore.stripeFeatureFlags,
  }));
  refreshPaymentAccountsSeam.bind(async () => {
    await Promise.all([updatePaypalStatus(), updateStripeStatus()]);
  });
}
