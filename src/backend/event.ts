import { getAbTests } from '../diagnostics/abTests';
import { getAllFlags } from '../diagnostics/flags';
import { detailsWithoutTokens } from '../diagnostics/redact';
import { invoke } from './invoke';
import { startupFired } from '../seams/startupFired';

export interface AnalyticsEvent {
  id?: string;
  name: string;
  meta?: Record<string, unknown>;
  timestamp?: number;
}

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
