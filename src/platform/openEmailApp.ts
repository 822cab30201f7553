import { Linking } from 'react-native';
import { PlatformValue } from './platformHelpers';

/** Takes the user to their inbox, as near as the phone allows. */
export const openEmailApp = async (): Promise<void> => {
  await Linking.openURL(PlatformValue('message://', 'mailto:'));
};

/** Opens a new e-mail to an address, with its text if there is one. */
export const writeEmail = (address: string, text = ''): Promise<unknown> =>
  Linking.openURL(`mailto:${address}?body=${encodeURIComponent(text)}`);
