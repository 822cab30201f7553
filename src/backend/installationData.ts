import { Env } from '../config/env';
import { getAdvertisingId } from '../platform/advertisingId';
import { attributionSdk } from '../platform/attributionSdk';
import {
  getAppName,
  getBundleId,
  getDeviceLocale,
  getManufacturer,
  getModel,
  getSystemVersion,
} from '../platform/deviceInfo';
import { isPlatformOS, PlatformOS } from '../platform/platformHelpers';
import { withTimeout } from './withTimeout';

export interface Installation {
  /** Pages that the backend shows to clients write numbers as this device's country does, and show its days. */
  locale: string;
  timeZone: string;
  appName: string;
  os: string;
  device: string;
  parseVersion: string;
  appsflyerId?: string;
  idfa?: string;
  adid?: string;
}

export interface InstallationData {
  bundleId: string;
  version: string;
  installation: Installation;
}

const attributionId = () =>
  new Promise<string | undefined>((resolve, reject) => {
    attributionSdk.current.getAppsFlyerUID((error, id) => (error ? reject(error) : resolve(id)));
  });

// Neither identifier is worth a login: after a moment the app goes on without it.
const orNothing = (id: Promise<string | undefined>) =>
  withTimeout(id, 3000).then(
    found => found || undefined,
    () => undefined,
  );

export async function getInstallationData(): Promise<InstallationData> {
  const [appsflyerId, advertisingId] = await Promise.all([
    orNothing(attributionId()),
    orNothing(getAdvertisingId()),
  ]);
  return {
    bundleId: getBundleId(),
    version: Env.APP_VERSION,
    installation: {
      locale: getDeviceLocale(),
      timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
      appName: getAppName(),
      os: getSystemVersion(),
      device: `${getManufacturer()} ${getModel()}`,
      parseVersion: Env.PARSE_VERSION.slice(1),
      appsflyerId,
      idfa: isPlatformOS(PlatformOS.IOS) ? advertisingId : undefined,
      adid: isPlatformOS(PlatformOS.ANDROID) ? advertisingId : undefined,
    },
  };
}

/** Gathered once; every start-up, login and guest-account call of this process sends the same. */
export const installationDataPromise = getInstallationData();
