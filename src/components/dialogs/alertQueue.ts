import type { AlertRequest, AlertButton } from '../../seams/alerts';
import { appMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { createRequestQueue } from './requestQueue';

export interface Alert extends AlertRequest {
  /** Called when the alert closes without a button. */
  onDismiss?: () => void;
}

export const alertQueue = createRequestQueue<
  Alert & { buttons: AlertButton[] },
  AlertButton | undefined
>();

/**
 * Shows an alert, after those that wait already. It closes through its buttons alone unless
 * `isDismissable` says that the back key, Escape or a press outside may close it too.
 */
export function showAlert(alert: Alert): void {
  const buttons = alert.buttons?.length
    ? alert.buttons
    : [{ text: staticIntl.formatMessage(appMessages.ok) }];
  alertQueue.ask({ ...alert, buttons }, button =>
    button ? button.onPress?.() : alert.onDismiss?.(),
  );
}
