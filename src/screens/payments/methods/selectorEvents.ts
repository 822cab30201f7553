import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  generateComponentsByProviderFromPaymentMethods,
  type PaymentMethodRecord,
} from '../../../payments/accounts/paymentMethods';
import { PaymentProvider, trackPaymentsCtaEvent } from '../../../payments/accounts/paymentsEvents';
import { paypalStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';

export type PaymentSelectorEventMeta = Record<string, unknown>;

/** What every event about the methods of the whole account says. */
export const getSelectorEventMeta = (): PaymentSelectorEventMeta => ({
  eligiblePaymentProviders: getEligibleProviders({
    isPaypalEligible: paypalStore.isPaypalEligible,
    isStripeEligible: stripeStore.isStripeEligible,
  }),
  source: OnboardOrigin.mobileSettings,
});

/** Names the changed methods, provider by provider, as they were before. */
export function trackMethodsChange(
  before: readonly PaymentMethodRecord[],
  meta: PaymentSelectorEventMeta,
): void {
  const components = generateComponentsByProviderFromPaymentMethods(before);
  const track = (component: string, activePaymentProvider: PaymentProvider) =>
    trackPaymentsCtaEvent({ ...meta, component, activePaymentProvider });
  if (stripeStore.isStripeSubsetOfAcceptingAndEnabled && components.stripe) {
    track(components.stripe, PaymentProvider.stripe);
  }
  if (paypalStore.isPaypalAcceptingAndEnabled && components.paypal) {
    track(components.paypal, PaymentProvider.paypal);
  }
}
