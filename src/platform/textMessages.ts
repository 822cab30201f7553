import { isAvailableAsync, sendSMSAsync } from 'expo-sms';
import { Linking, Platform } from 'react-native';
import type { TextMessages } from './textMessages.types';

export const textMessages: TextMessages = {
  canSend: isAvailableAsync,
  // Both systems know which app the user texts with.
  chooseApp: async () => 'default',
  async write(_app, text, number) {
    if (Platform.OS === 'ios') {
      await Linking.openURL(`sms://${number ?? ''}&body=${encodeURIComponent(text)}`);
    } else {
      await sendSMSAsync(number ? [number] : [], text);
    }
  },
};
