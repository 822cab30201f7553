import type { IntlShape } from 'react-intl';
import { logError } from '../diagnostics/logError';
import { alertError } from './alerts';

/** Runs what writes records; when that fails, the user is told and the answer is false. */
export async function succeeds(action: () => unknown, intl: IntlShape): Promise<boolean> {
  try {
    await action();
    return true;
  } catch (error) {
    void logError(error, 'realm');
    alertError(error, intl);
    return false;
  }
}
