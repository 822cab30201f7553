import { Linking } from 'react-native';
import { PlatformValue } from './platformHelpers';

/** Takes the user to their inbox, as near as the phone allows. */
export const openEmailApp = async (): Promise<void> => {
  await Linking.openURL(PlatformValue('message://', 'mailto:'));
};
