import type { TopLevelNavigator } from './navigationService';
import { deepestRoute } from './navigationState';

let navigator: TopLevelNavigator | undefined;
let stopListening: (() => void) | undefined;
let shownScreen: string | undefined;
/** What had the keyboard last on each screen. */
const focused = new Map<string, HTMLElement>();

const keyOfScreen = () => deepestRoute(navigator?.getRootState())?.key;

const isSeen = (element: Element | undefined | null) =>
  Boolean(element && element !== document.body && element.getClientRects().length > 0);

function findHeading(): HTMLElement | undefined {
  const headings = document.querySelectorAll<HTMLElement>('h1');
  const heading = [...headings].findLast(isSeen);
  if (heading) {
    heading.tabIndex = -1;
    // Nothing can be done there, so it needs no frame, which would show at each start.
    heading.style.outline = 'none';
  }
  return heading;
}

function onScreenChange(): void {
  const screen = keyOfScreen();
  if (screen === shownScreen) return;
  shownScreen = screen;
  // A field of the new screen may have taken it, or it stands on the tab that was pressed.
  if (isSeen(document.activeElement)) return;
  for (const [key, element] of focused) if (!element.isConnected) focused.delete(key);
  const before = focused.get(screen ?? '');
  (isSeen(before) ? before : findHeading())?.focus({ preventScroll: true });
}

function remember({ target }: FocusEvent): void {
  const screen = keyOfScreen();
  if (!screen || !(target instanceof HTMLElement)) return;
  // A dialog that closes together with its screen gives the focus back to that one first.
  setTimeout(() => {
    if (target.isConnected) focused.set(screen, target);
  });
}

/**
 * Gives the keyboard, and with it screen readers, a place on the screen that has just come up: what opened the one that
 * closed, so that the next line is one key away, or else the heading.
 */
export function keepFocus(next: TopLevelNavigator): void {
  if (!navigator) document.addEventListener('focusin', remember);
  stopListening?.();
  navigator = next;
  stopListening = next.addListener('state', onScreenChange);
}
