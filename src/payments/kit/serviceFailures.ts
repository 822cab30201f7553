import { IntlError, isNetworkError, isRequestTimedOutError } from '../../backend/errors';
import { logError, logWarning } from '../../diagnostics/logError';
import { alertFailure } from '../../diagnostics/supportChat';
import { errorMessages } from '../../i18n/messages/errorMessages';
import { AccountChangedError } from '../accounts/thisAccount';

/** For what loads by itself: the user keeps what was known. Being offline is no fault to report. */
export function logFailedLoad(error: unknown): void {
  if (!isNetworkError(error)) void logError(error, 'payments');
}

/** Says that a payment service didn't do what the user asked for. */
export function reportOnlineFailure(error: unknown): void {
  void logWarning(error, 'payments');
  // Whoever signed in meanwhile asked for nothing.
  if (error instanceof AccountChangedError) return;
  const isUnanswered = isNetworkError(error) || isRequestTimedOutError(error);
  alertFailure(isUnanswered ? error : new IntlError(errorMessages.somethingWentWrong));
}

/** Runs what changes something at a payment service; when that fails, the user is told and the answer is false. */
export async function succeedsOnline(action: () => Promise<unknown>): Promise<boolean> {
  try {
    await action();
    return true;
  } catch (error) {
    reportOnlineFailure(error);
    return false;
  }
}
