import { requestPermissionsAsync } from 'expo-notifications';
import { PermissionsAndroid } from 'react-native';
import { isAndroid, isAndroid13Above } from './platformHelpers';

/** Asks the user, where the system wants that; older Androids show notifications without asking. */
export async function askForNotifications(): Promise<void> {
  if (!isAndroid()) await requestPermissionsAsync();
  else if (isAndroid13Above()) {
    await PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS');
  }
}
