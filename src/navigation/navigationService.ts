import { CommonActions, type NavigationAction, StackActions } from '@react-navigation/native';
import type { IntlShape } from 'react-intl';
import { logNavigatorChanged } from '../diagnostics/firebase';
import { logError } from '../diagnostics/logError';
import { DocTypes } from '../domain/docTypes';
import { invoiceMessages } from '../i18n/messages/invoiceMessages';
import { staticIntl } from '../i18n/staticIntl';
import { lateBound } from '../seams/lateBound';
import { getSessionState } from '../seams/session';
import {
  deepestRoute,
  focusedRoute,
  getRouteNameFromNavigationState,
  type StateRecord,
} from './navigationState';
import { Queue } from './queue';
import { homeOf, type RoutePath } from './routePaths';
import type { RouteName, RouteParams } from './routes';

export {
  analyzeNavigationState,
  getParentRoute,
  getRouteNameFromNavigationState,
} from './navigationState';

/** The root navigation container, as far as it is used here. */
export type TopLevelNavigator = {
  dispatch(action: NavigationAction): void;
  getRootState(): StateRecord | undefined;
  canGoBack(): boolean;
  goBack(): void;
  addListener(event: 'state', listener: () => void): () => void;
};

type QueueEntry =
  | { _type: 'navigate'; functionParams: { name: RouteName; params?: object; path?: RoutePath } }
  | { _type: 'dispatch'; functionParams: { action: NavigationAction } };

const queue = new Queue<QueueEntry>();
let topLevelNavigator: TopLevelNavigator | undefined;
let stopListening: (() => void) | undefined;

/** While the loading screen decides where the user goes, nothing else may take them elsewhere. */
function isDeciding(navigator: TopLevelNavigator): boolean {
  const state = navigator.getRootState();
  return !state || focusedRoute(state)?.name === 'Loading';
}

/** The nearest navigator, from the focused one outward, that holds the name. */
function nearestHolder(state: StateRecord | undefined, name: string): StateRecord | undefined {
  if (!state) return undefined;
  const inner = nearestHolder(focusedRoute(state)?.state, name);
  return inner ?? (state.key && state.routeNames?.includes(name) ? state : undefined);
}

const nest = ([name, ...inner]: RoutePath, params?: object): object | undefined =>
  // Without `initial: false` a stack opened this way would have no first screen to go back to.
  name === undefined ? params : { screen: name, params: nest(inner, params), initial: false };

/** Follows the path from a navigator that is there, as far down as navigators are there already. */
function goTo(
  navigator: TopLevelNavigator,
  start: StateRecord,
  path: RoutePath,
  params?: object,
): void {
  let state = start;
  let depth = 0;
  while (depth < path.length - 1) {
    const inner = state.routes.findLast(route => route.name === path[depth])?.state;
    if (!inner?.key || !inner.routeNames?.includes(path[depth + 1] ?? '')) break;
    state = inner;
    depth++;
  }
  const [name, ...unopened] = path.slice(depth);
  if (name === undefined) return;
  const action = CommonActions.navigate(name, nest(unopened, params), {
    pop: true,
    // An open document's route also carries what its header menu does.
    merge: name === 'InvoiceNavigator',
  });
  navigator.dispatch({ ...action, target: state.key });
}

export const hasStackToPop = (state: StateRecord | undefined): boolean =>
  state !== undefined &&
  ((state.type === 'stack' && (state.index ?? 0) > 0) || hasStackToPop(focusedRoute(state)?.state));

/** These name a root route as well as its first screen, so they always mean the way from the root. */
const isRootName = (name: RouteName) => name === 'App' || name === 'WelcomeV2';

function act(navigator: TopLevelNavigator, entry: QueueEntry): void {
  const root = navigator.getRootState();
  if (!root) return;
  if (entry._type === 'dispatch') {
    const { action } = entry.functionParams;
    if (action.type !== 'POP_TO_TOP' || hasStackToPop(root)) navigator.dispatch(action);
    return;
  }
  const { name, params, path } = entry.functionParams;
  const home = path ? { path, params } : homeOf(name, params);
  // Nobody gets past the welcome screens without an account.
  if (
    home.path[0] === 'App' &&
    focusedRoute(root)?.name !== 'App' &&
    !getSessionState().sessionToken
  )
    return;
  const holder = path || isRootName(name) ? undefined : nearestHolder(root, name);
  if (holder) goTo(navigator, holder, [name], params);
  else goTo(navigator, root, home.path, home.params);
}

function processQueue(navigator: TopLevelNavigator): void {
  while (!queue.isEmpty() && !isDeciding(navigator)) {
    const entry = queue.dequeue();
    if (!entry) return;
    act(navigator, entry);
  }
}

function replay(navigator: TopLevelNavigator): void {
  try {
    processQueue(navigator);
  } catch {
    void logError(new Error('Failed to process navigation queue'), 'startup');
  }
}

const followers = new Set<(navigator: TopLevelNavigator) => void>();

/** Hears of each root container, also of one that is there already: a change of language brings a new one. */
export function onTopLevelNavigator(follower: (navigator: TopLevelNavigator) => void): void {
  followers.add(follower);
  if (topLevelNavigator) follower(topLevelNavigator);
}

/** Takes the root container as soon as it can take actions; whatever was asked for before happens now, in order. */
export function setTopLevelNavigator(navigator: TopLevelNavigator): void {
  logNavigatorChanged();
  stopListening?.();
  topLevelNavigator = navigator;
  stopListening = navigator.addListener('state', () => {
    if (!queue.isEmpty()) replay(navigator);
  });
  if (!queue.isEmpty()) replay(navigator);
  for (const follow of followers) follow(navigator);
}

function request(entry: QueueEntry, description: string): void {
  if (topLevelNavigator && !isDeciding(topLevelNavigator)) {
    act(topLevelNavigator, entry);
    return;
  }
  queue.enqueue(entry);
  if (!topLevelNavigator) {
    const message = `Attempted to ${description} while navigator not defined, falling back to using queue`;
    void logError(new Error(message), 'startup');
  }
}

/** Goes to a route by name: the nearest one of that name, or else the one in its usual place. */
export function navigate<Name extends RouteName>(name: Name, params?: RouteParams[Name]): void {
  request({ _type: 'navigate', functionParams: { name, params } }, 'navigate');
}

/** Goes to exactly this place, whatever is showing. */
export function navigateAlong(path: RoutePath, params?: object): void {
  const name = path.at(-1);
  if (name) request({ _type: 'navigate', functionParams: { name, params, path } }, 'navigate');
}

export function dispatch(action: NavigationAction): void {
  request({ _type: 'dispatch', functionParams: { action } }, 'dispatch navigator action');
}

const popToTop = () => dispatch(StackActions.popToTop());

/** The deepest focused route's name; null before the navigator is there. */
export function getActiveRouteName(state?: StateRecord): string | null {
  return topLevelNavigator
    ? getRouteNameFromNavigationState(state ?? topLevelNavigator.getRootState())
    : null;
}

/** Remembers the screen that shows. Tells later whether the user is still there, for answers that took their time. */
export function rememberPlace(): () => boolean {
  const place = () => deepestRoute(topLevelNavigator?.getRootState())?.key;
  // A link may ask for something before there is any screen to leave.
  const start = topLevelNavigator && !isDeciding(topLevelNavigator) ? place() : undefined;
  return () => start === undefined || place() === start;
}

const tabOf = (docType: DocTypes) =>
  docType === DocTypes.DOCTYPE_INVOICE ? 'Invoices' : 'Estimates';
const listOf = (docType: DocTypes) =>
  docType === DocTypes.DOCTYPE_INVOICE ? 'InvoicesListNavigator' : 'EstimatesListNavigator';
const titleOf = (docType: DocTypes) =>
  staticIntl.formatMessage(
    docType === DocTypes.DOCTYPE_INVOICE
      ? invoiceMessages.invoiceTitle
      : invoiceMessages.estimateTitle,
  );

export const navigateToInvoices = (docType: DocTypes) =>
  navigateAlong(['App', 'App', tabOf(docType), listOf(docType)], { docType });

type OpenedDocument = Partial<RouteParams['InvoiceNavigator']>;

/** Opens a document straight above its list, so that back never leads to an older document. */
function openAboveList(docType: DocTypes, params: OpenedDocument): void {
  const tab = ['App', 'App', tabOf(docType)] as const;
  navigateAlong([...tab, listOf(docType)], { docType });
  navigateAlong([...tab, 'InvoiceNavigator'], { ...params, docType, title: titleOf(docType) });
}

/** Without an id, a new document. */
export const navigateToInvoice = (
  docType: DocTypes,
  id?: string,
  convertedDocType?: boolean,
  convertedDocId?: string,
) => openAboveList(docType, { id, convertedDocType, convertedDocId });

export const navigateToInvoiceWithOnboarding = (docType: DocTypes, id?: string) =>
  openAboveList(docType, { id, withInvoiceOnboarding: true });

export const navigateToInvoiceHistory = (docType: DocTypes, id: string) =>
  navigate('InvoiceNavigator', { screen: 'History', id, docType, title: titleOf(docType) });

function openInSettings(...path: RouteName[]): void {
  popToTop();
  navigateAlong(['App', 'Settings', ...path]);
}

export const navigateToSettings = () => openInSettings('SettingsScreen');
export const navigateToPaymentSettings = () => openInSettings('PaymentsScreen');
export const navigateToLocale = () => openInSettings('LocaleScreen');
export const navigateToFlags = () => openInSettings('FlagsScreen');
export const navigateToRewards = async () => openInSettings('TarnikLandingScreen');

export const navigateToItems = () => navigate('Items');
export const navigateToClients = () => navigate('Clients');

/** The page in the tab reads which report to show. */
export const navigateToReports = (params?: { tab?: string }) =>
  params ? navigateAlong(['App', 'App', 'Reports', 'ReportsScreen'], params) : navigate('Reports');

export function navigateToPaymentsDashboard(): void {
  popToTop();
  navigate('Payments');
}

export function navigateToExpenses(): void {
  popToTop();
  navigateAlong(['App', 'App', 'Expenses', 'ExpenseListScreen']);
}

type DeleteExpense = (
  id: string,
  popAfter: boolean,
  intl: IntlShape,
  dispatchAction: typeof dispatch,
) => unknown;

/** Answered by the expense screens. */
export const deleteExpenseSeam = lateBound<DeleteExpense>(() => undefined);

export const navigateToExpenseCreator = (intl: IntlShape) =>
  navigate('ExpenseScreen', {
    onDelete: (id, popAfter) => deleteExpenseSeam.call(id, popAfter, intl, dispatch),
  });

/** Opens the referral programme once its terms allow it. Answered by the referral screens. */
export const referAndEarnSeam = lateBound<(from: { source: string }) => Promise<unknown>>(
  async () => undefined,
);

export async function navigateToReferAndEarn(): Promise<void> {
  popToTop();
  const isStillHere = rememberPlace();
  await referAndEarnSeam.whenBound;
  if (isStillHere()) await referAndEarnSeam.call({ source: 'deep-link' });
}

export const resetToInvoiceList = () =>
  navigateAlong(['App', 'App', 'Invoices', 'InvoicesListNavigator', 'AllInvoices']);
