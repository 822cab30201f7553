import {
  type PaymentEventComponent,
  type PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { useTrackPaymentsViewedEvent } from '../../../payments/prompts/viewedEvents';

/**
 * Tells once that a tile was seen. The answer tells of a press, under the same name unless it is given
 * another.
 */
export function useTileEvents(
  activePaymentProvider: PaymentProvider,
  seen: PaymentEventComponent,
  more?: { stripeStatus: string },
) {
  const source = paymentsStore.onboardingEventSource;
  const metaOf = (component: PaymentEventComponent) => ({
    activePaymentProvider,
    component,
    source,
    ...more,
  });
  useTrackPaymentsViewedEvent(source, metaOf(seen));
  return (component = seen) => trackPaymentsOnboardingEvent(metaOf(component));
}
