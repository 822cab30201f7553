import { attributionSdk } from '../platform/attributionSdk';
import { logError } from './logError';

/** Lets the service see where this installation came from, in builds that carry it. */
export function initAppsFlyer(): void {
  try {
    attributionSdk.current.start();
  } catch (error) {
    void logError(error, 'startup');
  }
}
