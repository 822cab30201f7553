import type { TextMessages } from './textMessages.types';

const isPhone = () => /Android|iPhone/.test(navigator.userAgent);

/** A phone's browser hands texts to the phone's messages app. Computers seldom have one. */
export const textMessages: TextMessages = {
  canSend: async () => isPhone(),
  chooseApp: async () => 'default',
  async write(_app, text, number) {
    // With both signs, iOS and Android each find the text.
    window.location.href = `sms:${number ?? ''}?&body=${encodeURIComponent(text)}`;
  },
};
