import { usePaymentsPlace } from '../../../payments/accounts/onboardOriginClaims';
import {
  type PaymentEventComponent,
  type PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../../../payments/accounts/paymentsEvents';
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
  const source = usePaymentsPlace();
  const metaOf = (component: PaymentEventComponent) => ({
    activePaymentProvider,
    component,
    source,
    ...more,
  });
  useTrackPaymentsViewedEvent(source, metaOf(seen));
  return (component = seen) => trackPaymentsOnboardingEvent(metaOf(component));
}
