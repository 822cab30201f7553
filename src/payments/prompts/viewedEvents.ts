import { useEffect, useRef } from 'react';
import { trackModalView } from '../../diagnostics/trackEvent';
import { OnboardOrigin } from '../accounts/onboardOrigin';
import {
  generateComponentsByProviderFromPaymentMethods,
  type PaymentMethodRecord,
} from '../accounts/paymentMethods';
import { PaymentProvider, trackPaymentsViewedEvent } from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';

type Meta = Record<string, unknown>;

/** Tells once per showing that a piece about payments was seen, as soon as it is known where from. */
export function useTrackPaymentsViewedEvent(source: string, meta: Meta): void {
  const isSent = useRef(false);
  useEffect(() => {
    if (isSent.current || source === OnboardOrigin.notDefined) return;
    isSent.current = true;
    trackPaymentsViewedEvent(meta);
    // What changes later is another showing's news.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [source]);
}

interface PaymentMethodsView {
  isEligibleForTracking: boolean;
  paymentMethodsList: readonly Pick<PaymentMethodRecord, 'name' | 'provider' | 'status'>[];
  meta: Meta;
}

/** The same for a list of payment methods: one event for each provider that takes payments. */
export function useTrackPaymentMethodsViewedEvent({
  isEligibleForTracking,
  paymentMethodsList,
  meta,
}: PaymentMethodsView): void {
  const isSent = useRef(false);
  useEffect(() => {
    if (isSent.current || !isEligibleForTracking) return;
    const components = generateComponentsByProviderFromPaymentMethods(paymentMethodsList);
    const { paypalStore, stripeStore } = paymentsStore;
    if (stripeStore.isStripeSubsetOfAcceptingAndEnabled && components.stripe) {
      trackPaymentsViewedEvent({
        component: components.stripe,
        activePaymentProvider: PaymentProvider.stripe,
        ...meta,
      });
    }
    if (paypalStore.isPaypalAcceptingAndEnabled && components.paypal) {
      trackPaymentsViewedEvent({
        component: components.paypal,
        activePaymentProvider: PaymentProvider.paypal,
        ...meta,
      });
      isSent.current = true;
    }
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [isEligibleForTracking, meta.source]);
}

/** Tells of each time that one of the promotional prompts is raised. */
export function useTrackPromptView(feature: string): void {
  useEffect(() => {
    void trackModalView({ feature });
  }, [feature]);
}
