import { Linking } from 'react-native';
import { storePage } from './storePage';

/** Opens the app's page in the phone's store. Without a store nothing happens. */
export function openAppUpdate(): void {
  Linking.openURL(storePage()).catch(() => undefined);
}
