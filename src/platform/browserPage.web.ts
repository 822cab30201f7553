import type { BrowserPage } from './browserPage.types';
import { assertWebAddress } from './webAddress';

/** Call this right at the tap: later the browser would take the new window for an advertisement. */
export function newBrowserPage(): BrowserPage {
  let page = window.open('about:blank', '_blank');
  // The page must not reach back into the app.
  if (page) page.opener = null;
  let isWanted = true;
  return {
    async open(url) {
      if (!isWanted) return;
      assertWebAddress(url);
      // Where the browser allows none, the page takes the app's place; the way back starts the app anew.
      if (!page) location.assign(url);
      else page.location.replace(url);
      page = null;
    },
    abandon() {
      isWanted = false;
      page?.close();
      page = null;
    },
  };
}
