import type { IntlShape } from 'react-intl';
import { logError } from '../diagnostics/logError';
import { alertError } from './alerts';

/** Tells the user that what they see was not stored. */
export function reportFailure(error: unknown, intl: IntlShape): void {
  void logError(error, 'realm');
  alertError(error, intl);
}

/** Runs what writes records; when that fails, the user is told and the answer is false. */
export async function succeeds(action: () => unknown, intl: IntlShape): Promise<boolean> {
  try {
    await action();
    return true;
  } catch (error) {
    reportFailure(error, intl);
    return false;
  }
}
