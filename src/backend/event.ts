import { getAbTests } from '../diagnostics/abTests';
import { getAllFlags } from '../diagnostics/flags';
import { detailsWithoutTokens } from '../diagnostics/redact';
import type { AnalyticsEvent } from '../diagnostics/trackEvent';
import { invoke } from './invoke';
import { startupFired } from '../seams/startupFired';

/** Posts one event, with the user's segments and flags, once the start-up call has ended. */
export async function event(event: AnalyticsEvent): Promise<unknown> {
  const abTests = { ...(await getAbTests()), ...getAllFlags() };
  event.meta = {
    ...detailsWithoutTokens(event.meta),
    shouldNotTrackIntercom: true,
    abTests,
  };
  await startupFired;
  const { meta, name, id, timestamp } = event;
  return invoke('POST', 'event', { meta, name, id, timestamp });
}
