import { uuid } from '../platform/uuid';
import { lateBound } from '../seams/lateBound';
import { logFirebaseAnalyticsEvent } from './analytics';
import { logIntercomEvent } from './chatSession';
import { detailsWithoutTokens } from './redact';

export interface AnalyticsEvent {
  id?: string;
  name: string;
  meta?: Record<string, unknown>;
  timestamp?: number;
}

/** Posts an event to the backend, which reports its own troubles here. */
export const postEventSeam = lateBound<(event: AnalyticsEvent) => Promise<unknown>>(
  async () => undefined,
);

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
      (async () => postEventSeam.call(event))(),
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
