/*
 * Posts the referral programme's events. The actions share one event name and differ by `action`
 * in the meta, while opening the programme has an event of its own.
 */
import { trackEvent } from '../../../diagnostics/trackEvent';
import { getOS } from '../../../platform/platformHelpers';

/** Where the programme was opened from. */
export type ReferralSource = 'settings' | 'deep-link';

type AdvocateAction =
  | 'setting-click'
  | 'link-copy'
  | 'link-share'
  | 'ineligible-dismiss'
  | 'terms-accept'
  | 'terms-dismiss'
  | 'reward-limit-dismiss'
  | 'reward-limit-signup';

/**
 * `more` is spread last, so a key named `action` or `platform` in it would replace the standard
 * one.
 */
export async function trackAdvocateAction(
  action: AdvocateAction,
  more: Record<string, unknown> = {},
): Promise<void> {
  await trackEvent({ name: 'advocate-action', meta: { action, platform: getOS(), ...more } });
}

export const trackReferEarnSettingClick = (eligible: boolean) =>
  trackAdvocateAction('setting-click', { eligible });

export async function trackReferEarnView(source?: string): Promise<void> {
  await trackEvent({ name: 'refer-earn-view', meta: { platform: getOS(), source } });
}
