import { analyticsSdk } from '../platform/analyticsSdk';
import { crashReports } from '../platform/crashReports';

let hasInstance = false;

/** Until then no event is sent. Throws what the service throws. */
export function createAnalytics(): void {
  if (hasInstance) return;
  analyticsSdk.current.initialize();
  hasInstance = true;
}

export const hasAnalytics = () => hasInstance;

const reservedNames = new Set([
  'app_clear_data',
  'app_uninstall',
  'app_update',
  'error',
  'first_open',
  'first_visit',
  'first_open_time',
  'first_visit_time',
  'in_app_purchase',
  'notification_dismiss',
  'notification_foreground',
  'notification_open',
  'notification_receive',
  'os_update',
  'session_start',
  'screen_view',
  'user_engagement',
  'ad_impression',
  'ad_click',
  'ad_query',
  'ad_exposure',
  'adunit_exposure',
  'ad_activeview',
]);

const analyticsName = (name: string) => name.replaceAll('-', '_').slice(0, 40);

export async function logFirebaseAnalyticsEvent(name: string, params: object = {}): Promise<void> {
  const sentName = analyticsName(name);
  if (!hasInstance || reservedNames.has(sentName)) return;
  console.info('Send Firebase Event', sentName);
  await analyticsSdk.current.logEvent(sentName, params);
}

/** Tells both services, even where the first one fails. */
export async function setFirebaseUser(userId: string): Promise<void> {
  await Promise.all([
    (async () => crashReports.current.setUserId(userId))(),
    (async () => analyticsSdk.current.setUserId(userId))(),
  ]);
}

export function setFirebaseScreen(screen: string, previous?: string): void {
  if (previous) crashReports.current.log(`Navigate from ${previous} -> ${screen}`);
  void analyticsSdk.current.logScreenView({ screen_name: screen });
}
