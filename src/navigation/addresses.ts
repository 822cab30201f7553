import { DocTypes } from '../domain/docTypes';
import type { RouteRecord, StateRecord } from './navigationState';
import { homeOf, type RoutePath } from './routePaths';
import type { RouteName } from './routes';

/** Pages that can be opened by address alone; every other one shows the address of the page it came from. */
const pages: Partial<Record<RouteName, string>> = {
  AllInvoices: '/invoices',
  Outstanding: '/invoices/outstanding',
  Paid: '/invoices/paid',
  AllEstimates: '/estimates',
  Open: '/estimates/open',
  Closed: '/estimates/closed',
  ClientListScreen: '/clients',
  ItemListScreen: '/items',
  ExpenseListScreen: '/expenses',
  ReportsScreen: '/reports',
  Payments: '/payments',
  SettingsScreen: '/settings',
  AboutScreen: '/settings/about',
  BusinessInfoScreen: '/settings/business',
  InvoiceNumberScreen: '/settings/numbers',
  InvoiceTaxesScreen: '/settings/tax',
  LocaleScreen: '/settings/region',
  DefaultNotesScreen: '/settings/notes',
  DefaultEmailScreen: '/settings/email',
  RenameFieldsScreen: '/settings/labels',
  PaymentInstructionsScreen: '/settings/payment-instructions',
  PaymentsScreen: '/settings/payments',
  InvoiceTemplateNavigator: '/settings/template',
  TarnikLandingScreen: '/settings/rewards',
};

/** The same page may also stand above a document, as part of editing it: there it has no address. */
const isAtHome = (name: RouteName, trail: RoutePath) =>
  homeOf(name).path.join() === [...trail, name].join();

function addressOfRoute({ name, params }: RouteRecord, trail: RoutePath): string | undefined {
  if (name === 'InvoiceNavigator') {
    const { id, docType } = (params ?? {}) as { id?: string; docType?: number };
    const kind = docType === DocTypes.DOCTYPE_ESTIMATE ? 'estimate' : 'invoice';
    return id && `/${kind}/${encodeURIComponent(id)}`;
  }
  return isAtHome(name as RouteName, trail) ? pages[name as RouteName] : undefined;
}

function findAddress(state: StateRecord, trail: RoutePath): string | undefined {
  const focused = state.index ?? 0;
  // Sub-pages lie above the page that can be named; tabs lie beside each other.
  const routes =
    state.type === 'stack'
      ? state.routes.slice(0, focused + 1).toReversed()
      : [state.routes[focused]];
  for (const route of routes) {
    if (!route) continue;
    const address =
      (route.state && findAddress(route.state, [...trail, route.name as RouteName])) ||
      addressOfRoute(route, trail);
    if (address) return address;
  }
  return undefined;
}

/** The address of what is showing. */
export const addressOf = (state: StateRecord): string => findAddress(state, []) ?? '/';

type Place = { path: RoutePath; params?: object };

/** Nothing for a malformed text, which anybody can type into the address bar. */
function decoded(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
}

/** What an address names; nothing when it names none of the app's pages. */
export function placeAt(address: string): Place | undefined {
  const document = /^\/(invoice|estimate)\/([^/]+)$/.exec(address);
  if (document) {
    const docType =
      document[1] === 'estimate' ? DocTypes.DOCTYPE_ESTIMATE : DocTypes.DOCTYPE_INVOICE;
    const id = decoded(document[2] ?? '');
    return id === undefined ? undefined : homeOf('InvoiceNavigator', { docType, id });
  }
  const page = Object.entries(pages).find(([, path]) => path === address.replace(/\/$/, ''));
  return page && homeOf(page[0] as RouteName);
}
