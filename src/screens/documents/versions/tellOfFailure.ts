import type { IntlShape } from 'react-intl';
import { isNetworkError, isVersionExistsError } from '../../../backend/errors';
import { alertMessage } from '../../../components/alerts';
import { logError } from '../../../diagnostics/logError';
import { appMessages, errorMessages, type MessageDefinition } from '../../../i18n/messages';

type Words = [title: MessageDefinition, message: MessageDefinition];

interface Failures {
  offline: Words;
  /** The service has this very version already. */
  exists: Words;
  other: Words;
}

const failures = {
  'version-manual-save': {
    offline: [errorMessages.versionHistoryUnableToSave, errorMessages.versionHistoryOffline],
    exists: [errorMessages.versionAlreadySaved, errorMessages.versionSavedToHistory],
    other: [errorMessages.saveFailed, errorMessages.versionHistoryManualSaveGenericError],
  },
  'version-restore': {
    offline: [errorMessages.versionHistoryUnableToRestore, errorMessages.versionHistoryOffline],
    exists: [
      errorMessages.versionHistoryUnableToRestore,
      errorMessages.versionMatchesCurrentInvoice,
    ],
    other: [errorMessages.restoreFailed, errorMessages.versionHistoryRestoreGenericError],
  },
} satisfies Record<string, Failures>;

/** Says why a version could not be saved or restored. Only what nobody could expect is logged. */
export function tellOfFailure(type: keyof typeof failures, error: unknown, intl: IntlShape): void {
  const words: Failures = failures[type];
  let [title, message] = words.other;
  if (isNetworkError(error)) [title, message] = words.offline;
  else if (isVersionExistsError(error)) [title, message] = words.exists;
  else void logError(error, 'backup', { type });
  alertMessage({
    title: intl.formatMessage(title),
    message: intl.formatMessage(message),
    okMessage: intl.formatMessage(appMessages.dismiss),
    intl,
  });
}
