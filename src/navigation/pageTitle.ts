import { documentTitle } from '../i18n/documentTitle';
import { appMessages } from '../i18n/messages/appMessages';
import type { MessageDefinition } from '../i18n/messages/defineMessages';
import { invoiceMessages } from '../i18n/messages/invoiceMessages';
import { staticIntl } from '../i18n/staticIntl';
import { focusedRoute, getRouteNameFromNavigationState, type StateRecord } from './navigationState';

/** Their own titles ("All", "Edit") say little without what stands above them. */
const tabs = 'AllInvoices Outstanding Paid AllEstimates Open Closed Edit Preview History'.split(
  ' ',
);

/** These open with tabs, and are the last route known until the tabs have come. */
const openingWithTabs: Partial<Record<string, MessageDefinition>> = {
  App: invoiceMessages.invoiceListTitle,
  Invoices: invoiceMessages.invoiceListTitle,
  InvoicesListNavigator: invoiceMessages.invoiceListTitle,
  Estimates: invoiceMessages.estimateListTitle,
  EstimatesListNavigator: invoiceMessages.estimateListTitle,
  InvoiceNavigator: invoiceMessages.invoiceTitle,
};

function titleAbove(state: StateRecord | undefined): MessageDefinition | undefined {
  const route = state && focusedRoute(state);
  if (!route) return undefined;
  if (route.name === 'InvoiceNavigator')
    return documentTitle((route.params as { docType?: number } | undefined)?.docType);
  return titleAbove(route.state) ?? openingWithTabs[route.name];
}

/** The name of the browser's tab. Screens without a title, such as the welcome, have the app's. */
export function pageTitle(state: StateRecord | undefined, ownTitle?: string): string {
  const name = getRouteNameFromNavigationState(state) ?? '';
  const isTab = tabs.includes(name) || name in openingWithTabs;
  const above = isTab ? titleAbove(state) : undefined;
  const title = above ? staticIntl.formatMessage(above) : ownTitle;
  const app = staticIntl.formatMessage(appMessages.fennimar);
  return title ? `${title} – ${app}` : app;
}
