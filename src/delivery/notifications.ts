import { Env } from '../config/env';
import { logError } from '../diagnostics/logError';
import { askForNotifications } from '../platform/notificationPermission';

/** Returns at once: nobody waits for the user's answer. */
export function requestNotificationPermissions(): void {
  if (Env.IS_TESTING) return;
  askForNotifications().catch(error => logError(error, 'push-notification'));
}
