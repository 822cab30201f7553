import { assertWebAddress } from './webAddress';

const pollMs = 500;
let opened: Window | null = null;
let reserved: Window | null = null;

function openBlankWindow(): Window | null {
  const next = window.open('about:blank', '_blank');
  // The page must not reach back into the app.
  if (next) next.opener = null;
  return next;
}

/**
 * Browsers let a page open a window only right at a tap. Who has to ask a server for the address
 * first calls this in the tap; the next `openUrlWithBrowser` then uses that window.
 */
export function reserveBrowserWindow(): void {
  if (!reserved || reserved.closed) reserved = openBlankWindow();
}

/** Takes the reserved window away again, if nothing came to be opened in it. */
export function releaseBrowserWindow(): void {
  reserved?.close();
  reserved = null;
}

export async function closeBrowser(): Promise<void> {
  opened?.close();
}

/**
 * Opens a web page in a window of its own, and calls back once the user has closed that. Where the browser allows
 * none, the page takes the app's place; the way back starts the app anew.
 */
export async function openUrlWithBrowser(url: string, onClosed?: () => void): Promise<void> {
  try {
    assertWebAddress(url);
  } catch (error) {
    releaseBrowserWindow();
    throw error;
  }
  opened?.close();
  const page = reserved && !reserved.closed ? reserved : openBlankWindow();
  reserved = null;
  opened = page;
  if (!page) {
    // Nobody tapped, as when an address of the app leads on, or the browser allows no windows at all.
    location.assign(url);
    return;
  }
  page.location.replace(url);
  if (!onClosed) return;
  const watch = setInterval(() => {
    if (!page.closed) return;
    clearInterval(watch);
    onClosed();
  }, pollMs);
}
