import { Env } from '../config/env';
import { getBundleId } from '../platform/deviceInfo';
import { getOS } from '../platform/platformHelpers';
import { getInstallationId } from '../platform/installationId';
import { getSessionToken } from './sessionToken';

/** What every REST call and download carries. The clock goes last but one, read just before sending. */
export async function getHeaders(): Promise<Record<string, string>> {
  const [installationId, sessionToken] = await Promise.all([
    getInstallationId(),
    getSessionToken(),
  ]);
  const headers: Record<string, string | null | undefined> = {
    'Content-Type': 'application/json',
    'x-fm-platform': getOS(),
    'x-fm-app': getBundleId(),
    'x-fm-version': Env.APP_VERSION,
    'x-fm-installation': installationId,
    'x-fm-session': sessionToken,
    'x-fm-user-clock': String(Date.now()),
  };
  if (Env.IS_TESTING) headers['x-fm-automated-tests'] = 'true';
  return Object.fromEntries(
    // An empty token is sent: it tells a signed-out installation from a fresh one.
    Object.entries(headers).filter((entry): entry is [string, string] => entry[1] != null),
  );
}
