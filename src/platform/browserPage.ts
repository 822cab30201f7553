import { Linking } from 'react-native';
import type { BrowserPage } from './browserPage.types';
import { assertWebAddress } from './webAddress';

export function newBrowserPage(): BrowserPage {
  let isWanted = true;
  return {
    async open(url) {
      if (!isWanted) return;
      assertWebAddress(url);
      await Linking.openURL(url);
    },
    abandon() {
      isWanted = false;
    },
  };
}
