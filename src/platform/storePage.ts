import { Env } from '../config/env';
import { getBundleId } from './deviceInfo';
import { PlatformValue } from './platformHelpers';

/** The app's page in the phone's store; a browser gets Android's, which is a web page. */
export const storePage = () =>
  PlatformValue(
    `itms-apps://apps.apple.com/app/id${Env.APPLE_APP_ID}?mt=8`,
    `https://play.google.com/store/apps/details?id=${getBundleId()}`,
  );
