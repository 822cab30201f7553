import { Linking } from 'react-native';
import type { BrowserPage } from './browserPage.types';
import { assertWebAddress } from './webAddress';

export const newBrowserPage = (): BrowserPage => ({
  async open(url) {
    assertWebAddress(url);
    await Linking.openURL(url);
  },
  abandon: () => undefined,
});
