import { Linking } from 'react-native';
import { Env } from '../config/env';
import { getBundleId } from './deviceInfo';
import { PlatformValue } from './platformHelpers';

/** Opens the app's page in the phone's store. Without a store nothing happens. */
export function openAppUpdate(): void {
  const page = PlatformValue(
    `itms-apps://apps.apple.com/app/id${Env.APPLE_APP_ID}?mt=8`,
    `https://play.google.com/store/apps/details?id=${getBundleId()}`,
  );
  Linking.openURL(page).catch(() => undefined);
}
