import { useFlags } from '../../diagnostics/flags';

/** Whether online payments are on at all. */
export const useIsPaymentsEnabled = (): boolean =>
  useFlags(['payments_enabled']).payments_enabled.enabled;

/** Whether Stripe is offered beside PayPal. */
export const useIsPaypalVStripeVariantFlagEnabled = (): boolean =>
  useFlags(['paypal_v_stripe_variant']).paypal_v_stripe_variant.enabled;
