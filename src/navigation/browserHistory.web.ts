import { getInvoiceByRemoteId } from '../models/documents/record';
import { addressOf, placeAt } from './addresses';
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
let requested: string | undefined = location.pathname;

const isAbove = () => (history.state as { isAbove?: boolean } | null)?.isAbove === true;
const rise = () => history.pushState({ isAbove: true }, '', location.href);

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

function goBack(): void {
  if (!navigator || isAbove()) return;
  // The entry that came up still has the address of the screen it was made on.
  writeAddress();
  if (isGuided(navigator.getRootState())) {
    // Like the phone's back key: the guide is shown only once.
    rise();
  } else if (isDialogOpen()) {
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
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
  const place = placeAt(address);
  const { id } = (place?.params ?? {}) as { id?: string };
  if (!id) return place;
  const document = getInvoiceByRemoteId(id);
  return document && homeOf('InvoiceNavigator', { docType: document.docType, id });
}

function showAddress(): void {
  const state = navigator?.getRootState();
  if (!navigator || !state) return;
  const root = focusedRoute(state)?.name;
  if (root === 'Loading') return;
  if (root === 'App' && requested !== undefined) {
    const place = existingPlaceAt(requested);
    requested = undefined;
    if (place) {
      navigateAlong(place.path, place.params);
      return;
    }
  }
  writeAddress();
  if (!isAbove()) rise();
}

export function followBrowser(next: TopLevelNavigator): void {
  if (!navigator) window.addEventListener('popstate', goBack);
  stopListening?.();
  navigator = next;
  stopListening = next.addListener('state', showAddress);
}
