import { appMessages } from '../i18n/messages/appMessages';
import { errorMessages } from '../i18n/messages/errorMessages';
import { showAlert } from '../seams/alerts';
import { navigateToSettings } from '../seams/navigation';
import { checkErrorMessageIncludes, isNetworkError } from './errors';

interface MessageFormatter {
  formatMessage(
    message: { id?: string; defaultMessage?: unknown },
    values?: Record<string, string>,
  ): unknown;
}

export const isLocaleError = (error: unknown) =>
  checkErrorMessageIncludes(error, 'Country code is not US');

export const isAlreadyRegisteredError = (error: unknown) =>
  checkErrorMessageIncludes(
    error,
    'Launch Tarnik with the original registered user to gain access',
  );

export const isTarnikAccountOwnershipError = (error: unknown) =>
  checkErrorMessageIncludes(error, 'This Tarnik account does not belong to Fennimar');

const TARNIK = 'Velmora Tarnik';

function explain(error: unknown, intl: MessageFormatter): unknown {
  if (isNetworkError(error)) return intl.formatMessage(errorMessages.deviceOffline);
  if (isLocaleError(error)) return intl.formatMessage(errorMessages.usOnlyError);
  if (isAlreadyRegisteredError(error)) {
    return intl.formatMessage(errorMessages.alreadyRegisteredError, { feature: TARNIK });
  }
  if (isTarnikAccountOwnershipError(error)) {
    const names = { tarnik: TARNIK, fennimar: 'Fennimar' };
    return intl.formatMessage(errorMessages.tarnikAccountOwnershipError, names);
  }
  return intl.formatMessage(errorMessages.ineligibleForFeature);
}

/** Tells why the sibling product can't be opened, then leads back to the settings. */
export function handleTarnikErrorAlerts(error: unknown, intl: MessageFormatter): void {
  showAlert({
    title: String(intl.formatMessage(errorMessages.accessRestricted)),
    message: String(explain(error, intl)),
    buttons: [
      { text: String(intl.formatMessage(appMessages.continue)), onPress: navigateToSettings },
    ],
    isDismissable: false,
  });
}
