import type { IntlShape } from 'react-intl';
import { showAlert } from '../../components/alerts';
import { logError } from '../../diagnostics/logError';
import { appMessages, errorMessages } from '../../i18n/messages';
import type { AlertButton } from '../../seams/alerts';

/**
 * Tells that what the user wanted done with a document or its payments has failed, and logs why. Resolves once that is
 * read.
 */
export function tellOfFailedAction(
  error: unknown,
  intl: IntlShape,
  buttons: readonly AlertButton[] = [{ text: intl.formatMessage(appMessages.ok) }],
): Promise<void> {
  void logError(error, 'invoice');
  return new Promise(resolve =>
    showAlert({
      title: '',
      message: intl.formatMessage(errorMessages.errorHasOccurred),
      buttons: buttons.map(button => ({
        ...button,
        onPress() {
          button.onPress?.();
          resolve();
        },
      })),
      onDismiss: resolve,
    }),
  );
}
