import { Linking } from 'react-native';

/** Goes to a place in another app. False when that app isn't there; its link's scheme must stand in app.json. */
export async function openAppAt(link: string): Promise<boolean> {
  try {
    if (!(await Linking.canOpenURL(link))) return false;
    await Linking.openURL(link);
    return true;
  } catch {
    return false;
  }
}
