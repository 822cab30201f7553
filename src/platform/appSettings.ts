import { Linking } from 'react-native';

/** The app's own page in the system's settings. */
export const openAppSettings = () => Linking.openSettings();
