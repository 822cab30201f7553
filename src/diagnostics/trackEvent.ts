import { type AnalyticsEvent, event as sendEvent } from '../backend/event';
import { uuid } from '../platform/uuid';
import { logFirebaseAnalyticsEvent } from './analytics';
import { logIntercomEvent } from './chatSession';
import { detailsWithoutTokens } from './redact';

export type { AnalyticsEvent };

/**
 * Tells analytics, support chat and backend what happened. Never rejects: no event is worth
 * breaking what the user is doing.
 */
export async function trackEvent(event: AnalyticsEvent): Promise<unknown> {
  try {
    event.id ||= uuid();
    event.timestamp ||= Date.now();
    event.meta = detailsWithoutTokens(event.meta ?? {});
    const { name, meta } = event;
    const deliveries = [
      // Each starts whatever becomes of the others, even if one throws at once.
      (async () => logFirebaseAnalyticsEvent(name))(),
      (async () => logIntercomEvent(name, meta))(),
      (async () => sendEvent(event))(),
    ] as const;
    const [, , reply] = await Promise.all(deliveries);
    return reply;
  } catch {
    return undefined;
  }
}

const tracker = (name: string) => (meta?: Record<string, unknown>) => trackEvent({ name, meta });

export const trackButtonTap = tracker('mobile-button-tap');
export const trackLinkTap = tracker('mobile-link-tap');
export const trackNavTap = tracker('mobile-nav-tap');
export const trackTabTap = tracker('mobile-tab-tap');
export const trackScreenView = tracker('mobile-screen-view');
export const trackModalView = tracker('mobile-modal-view');
