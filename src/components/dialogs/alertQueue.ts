import type { AlertRequest, AlertButton } from '../../seams/alerts';
import { createRequestQueue } from './requestQueue';

export interface Alert extends AlertRequest {
  /** Called when the alert closes without a button. */
  onDismiss?: () => void;
}

export const alertQueue = createRequestQueue<Alert, AlertButton | undefined>();

/**
 * Shows an alert, after those that wait already. It closes through its buttons alone unless
 * `isDismissable` says that the back key, Escape or a press outside may close it too.
 */
export function showAlert(alert: Alert): void {
  alertQueue.ask(alert, button => (button ? button.onPress?.() : alert.onDismiss?.()));
}
