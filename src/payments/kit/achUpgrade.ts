import { useFlags } from '../../diagnostics/flags';
import { PaypalPaymentMethodEnum } from '../accounts/paymentMethods';
import { paymentsStore } from '../accounts/paymentsStore';

/** Whether the user's PayPal account could take bank transfers too. The caller has to observe the store. */
export function useIsACHUpgradeOffered(): boolean {
  const flags = useFlags(['paypal_unbranded_ach', 'paypal_v_stripe_variant']);
  return (
    paymentsStore.paypalStore.isACHUpgradeEligible &&
    flags.paypal_unbranded_ach.enabled &&
    !flags.paypal_v_stripe_variant.enabled
  );
}

/** What a bank transfer costs: a percentage, but no more than an amount. */
export function getACHFees(): { percentage: number; maxAmount: number } {
  const fees = paymentsStore.accountLevelPaymentMethods.find(
    ({ name }) => name === PaypalPaymentMethodEnum.PAYPAL_ACH,
  )?.fees;
  return { percentage: fees?.percentage || 1, maxAmount: fees?.maxAmount || 15 };
}
