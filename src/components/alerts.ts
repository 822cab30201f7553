import type { IntlShape } from 'react-intl';
import { failureText } from '../diagnostics/failureText';
import { showIntercom } from '../diagnostics/supportChat';
import {
  appMessages,
  errorMessages,
  type MessageDefinition,
  settingsMessages,
} from '../i18n/messages';
import { openAppSettings } from '../platform/appSettings';
import { showAlert } from './dialogs/alertQueue';

export { showAlert };

/** How every screen reports that what the user asked for failed. */
export function alertError(
  error: unknown,
  intl: IntlShape,
  onDismiss: () => void = () => undefined,
  onSupport: () => void = () => void showIntercom(),
  supportMessage: MessageDefinition = settingsMessages.support,
  okMessage: MessageDefinition = appMessages.ok,
): void {
  showAlert({
    title: intl.formatMessage(appMessages.error),
    message: failureText(error),
    buttons: [
      {
        text: intl.formatMessage(supportMessage),
        onPress: () => {
          onDismiss();
          onSupport();
        },
      },
      { text: intl.formatMessage(okMessage), onPress: onDismiss },
    ],
  });
}

export interface AlertMessageOptions {
  title?: string;
  message: string;
  intl: IntlShape;
  onPress?: () => void;
  showCancel?: boolean;
  okMessage?: string;
  reverseButtons?: boolean;
  isPreferred?: boolean;
}

/** An alert that closes through its buttons alone. */
export function alertMessage({
  title = '',
  message,
  intl,
  onPress,
  showCancel = false,
  okMessage = intl.formatMessage(appMessages.ok),
  reverseButtons = false,
  isPreferred = false,
}: AlertMessageOptions): void {
  const buttons = [{ text: okMessage, onPress, isPreferred }];
  if (showCancel) {
    const cancel = {
      text: intl.formatMessage(appMessages.cancel),
      onPress: undefined,
      isPreferred: false,
    };
    if (reverseButtons) buttons.push(cancel);
    else buttons.unshift(cancel);
  }
  showAlert({ title, message, buttons, onDismiss: onPress });
}

export function alertPhotoPermissions(message: string, intl: IntlShape): void {
  showAlert({
    title: intl.formatMessage(errorMessages.photosPermissions),
    message,
    isDismissable: true,
    buttons: [
      { text: intl.formatMessage(appMessages.cancel), style: 'cancel' },
      {
        text: intl.formatMessage(appMessages.settings),
        onPress: () => void openAppSettings(),
      },
    ],
  });
}
