import { logError } from '../diagnostics/logError';
import { getInvoiceByRemoteId } from '../models/documents/record';
import { addressOf, placeAt } from './addresses';
import { handleDeepLink } from './deepLinks/handleDeepLink';
import { navigateAlong, type TopLevelNavigator } from './navigationService';
import { homeOf } from './routePaths';
import { focusedRoute, type RouteRecord, type StateRecord } from './navigationState';

/**
 * The browser's back button does what a phone's back key does: it closes the dialog, or asks the open form,
 * which saves what was typed, or goes back a screen. For that, one history entry always lies above the page's
 * own; the button takes it away, and it is put back unless there was nothing left to go back to.
 */
let navigator: TopLevelNavigator | undefined;
let stopListening: (() => void) | undefined;

/** Where the page was opened. Followed once the user is in the app. */
const opened = location.pathname + location.search;
let requested: string | undefined = opened;

/** Until the user does anything, they are still where the page was opened, however long it takes to load. */
let hasActed = false;
const noteAction = ({ isTrusted }: Event) => {
  hasActed ||= isTrusted;
};

function isOnboarding(state: StateRecord): boolean {
  const welcome = focusedRoute(state)?.state;
  return Boolean(welcome && focusedRoute(welcome)?.name.startsWith('OnboardingV2'));
}

/** The login asks for the password again. A screen that is just opening still has its parameters in its parent's. */
function asksAgain(state: StateRecord): boolean {
  const route = focusedRoute(state);
  if (route?.state) return asksAgain(route.state);
  const { action, params } = (route?.params ?? {}) as { action?: string; params?: object };
  return [action, (params as { action?: string } | undefined)?.action].includes('session-expired');
}

interface Entry {
  isAbove?: boolean;
  /** Made right after a tap or a key. */
  isByUser?: boolean;
}
const entry = () => history.state as Entry | null;
const isAbove = () => entry()?.isAbove === true;
const rise = (isByUser = window.navigator.userActivation?.isActive === true) =>
  history.pushState({ isAbove: true, isByUser } satisfies Entry, '', location.href);

/**
 * Safari's back button leaps over entries that a page made by itself, and over the page with them: it would leave
 * the app from inside a document. So the first tap or key puts an entry of its own on top of such a one.
 */
function riseByUser({ isTrusted }: Event): void {
  if (!isTrusted || !isAbove() || entry()?.isByUser) return;
  history.replaceState(null, '');
  rise(true);
}

function backActionOf(state: StateRecord | undefined): (() => unknown) | undefined {
  const route: RouteRecord | undefined = state && focusedRoute(state);
  if (!route) return undefined;
  const own = (route.params as { onBack?: unknown } | undefined)?.onBack;
  return backActionOf(route.state) ?? (typeof own === 'function' ? () => own() : undefined);
}

function isGuided(state: StateRecord | undefined): boolean {
  const route: RouteRecord | undefined = state && focusedRoute(state);
  if (!route) return false;
  const { withInvoiceOnboarding } = (route.params ?? {}) as { withInvoiceOnboarding?: boolean };
  return Boolean(withInvoiceOnboarding) || isGuided(route.state);
}

/** The address that was asked for stands until its page can be shown. */
function writeAddress(): void {
  const state = navigator?.getRootState();
  if (state && requested === undefined) history.replaceState(history.state, '', addressOf(state));
}

const isDialogOpen = () => document.querySelector('dialog[open], [aria-modal="true"]') !== null;

/** The browser's own dialogs hear only keys that are pressed inside them. */
const keyboardOwner = () => [...document.querySelectorAll('dialog[open]')].at(-1) ?? document;

function goBack(): void {
  if (!navigator || isAbove()) return;
  // The entry that came up still has the address of the screen it was made on.
  writeAddress();
  if (isGuided(navigator.getRootState())) {
    // Like the phone's back key: the guide is shown only once.
    rise();
  } else if (isDialogOpen()) {
    keyboardOwner().dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }),
    );
    rise();
  } else if (navigator.canGoBack()) {
    rise();
    const action = backActionOf(navigator.getRootState());
    if (action) action();
    else navigator.goBack();
  } else {
    // The first screen: leave for the page that was open before.
    history.back();
  }
}

/** A document's address may have outlived the document, or belong to another account. */
function existingPlaceAt(address: string) {
  const place = placeAt(address.replace(/\?.*/, ''));
  const { id } = (place?.params ?? {}) as { id?: string };
  if (!id) return place;
  const document = getInvoiceByRemoteId(id);
  return document && homeOf('InvoiceNavigator', { docType: document.docType, id });
}

/** Gives whether a page of the app opens. The app's links work as addresses too: "/reports-paid". */
function follow(address: string): boolean {
  const place = existingPlaceAt(address);
  if (place) navigateAlong(place.path, place.params);
  else if (/^\/[^/]+$/.test(address.replace(/\/?(\?.*)?$/, ''))) {
    Promise.resolve(handleDeepLink({ url: `fennimar:/${address}` })).catch((error: unknown) =>
      logError(error, 'unhandled-rejection'),
    );
  }
  return place !== undefined;
}

function showAddress(): void {
  const state = navigator?.getRootState();
  if (!navigator || !state) return;
  const root = focusedRoute(state)?.name;
  if (root === 'Loading') return;
  // Whoever has just signed up is being shown around.
  if (isOnboarding(state)) requested = undefined;
  if (requested === undefined && asksAgain(state)) {
    // The login leads back to where the user was.
    requested = hasActed ? location.pathname : opened;
  }
  if (root === 'App' && requested !== undefined) {
    const address = requested;
    requested = undefined;
    if (follow(address)) return;
  }
  writeAddress();
  if (!isAbove()) rise();
}

export function followBrowser(next: TopLevelNavigator): void {
  if (!navigator) {
    for (const type of ['click', 'keydown', 'popstate'])
      window.addEventListener(type, noteAction, true);
    window.addEventListener('popstate', goBack);
    for (const type of ['click', 'keydown']) window.addEventListener(type, riseByUser, true);
  }
  stopListening?.();
  navigator = next;
  stopListening = next.addListener('state', showAddress);
}
