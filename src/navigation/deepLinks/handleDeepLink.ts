import { when } from 'mobx';
import { syncStore } from '../../backend/sync/syncStore';
import { getAllFlags, hasFeature } from '../../diagnostics/flags';
import { trackEvent, trackScreenView } from '../../diagnostics/trackEvent';
import { showAlert } from '../../components/alerts';
import { DocTypes } from '../../domain/docTypes';
import { appMessages, errorMessages, type MessageDefinition } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { getInvoiceByRemoteId } from '../../models/documents/record';
import { paypalStore, stripeStore } from '../../payments/accounts/paymentsStore';
import { openLandingPage, openManageAccount } from '../../payments/accounts/providerPages';
import { incomingLinks } from '../../platform/incomingLinks';
import { closeBrowser } from '../../platform/openUrl';
import { app } from '../../stores/appStore';
import { authStore } from '../../stores/authStore';
import { networkingStore } from '../../stores/networkingStore';
import {
  getActiveRouteName,
  navigateToExpenses,
  navigateToInvoice,
  navigateToInvoices,
  navigateToPaymentSettings,
  navigateToPaymentsDashboard,
  navigateToReferAndEarn,
  navigateToReports,
  navigateToRewards,
  navigateToSettings,
} from '../navigationService';
import { type DeepLink, parseDeepLink } from './parseDeepLink';

const say = (title: MessageDefinition) =>
  showAlert({
    title: staticIntl.formatMessage(title),
    buttons: [{ text: staticIntl.formatMessage(appMessages.ok) }],
  });

const ignored = () => undefined;
const refreshPaypal = () => void paypalStore.updatePaypalStatus().catch(ignored);
const refreshStripe = () => void stripeStore.updateStripeStatus().catch(ignored);
const arePaymentsOn = () => hasFeature('payments_enabled');

/** Opens one of PayPal's pages for a user who is still on the way to an account. */
const paypalPage = (event: string, open: (link: DeepLink) => Promise<void>) => {
  return async (link: DeepLink): Promise<void> => {
    if (!paypalStore.isPaypalEligible) say(errorMessages.paypalNotEligible);
    else if (paypalStore.isPaypalOnboardingCompleted) say(errorMessages.paypalAlreadyOnboarded);
    else if (!arePaymentsOn()) await closeBrowser();
    else {
      void trackEvent({ name: event });
      await networkingStore.blockWhile(() => open(link));
    }
  };
};

async function openPaymentSettings(): Promise<void> {
  if (!paypalStore.isPaypalEligible || paypalStore.isPaypalInitial) {
    say(errorMessages.paypalNotEligible);
  } else if (!arePaymentsOn()) await closeBrowser();
  else {
    refreshPaypal();
    navigateToPaymentSettings();
  }
}

/** The provider's page is done; the screen under it stays. */
const returnFrom = (refresh: () => void) => async () => {
  const isOn = arePaymentsOn();
  await closeBrowser();
  if (isOn) refresh();
};

async function openPaymentsDashboard(): Promise<void> {
  const { payments_enabled, stripe_payments_tab } = getAllFlags();
  if (payments_enabled?.enabled) {
    refreshPaypal();
    refreshStripe();
    if (stripe_payments_tab?.enabled) {
      navigateToPaymentsDashboard();
      return;
    }
  }
  await closeBrowser();
}

const find = (remoteId: string) => {
  const document = getInvoiceByRemoteId(remoteId);
  return document?.deleted ? undefined : document;
};

/** Without an id, a new invoice. One that isn't here may have been written on another device a moment ago. */
async function openInvoice({ remoteId }: DeepLink): Promise<void> {
  if (!remoteId) {
    navigateToInvoice(DocTypes.DOCTYPE_INVOICE);
    return;
  }
  if (!find(remoteId)) {
    navigateToInvoices(DocTypes.DOCTYPE_INVOICE);
    await syncStore.sync().catch(ignored);
    if (getActiveRouteName() !== 'AllInvoices') return;
  }
  const document = find(remoteId);
  if (document) navigateToInvoice(document.docType as DocTypes, remoteId);
}

const report = (tab: string) => () => navigateToReports({ tab });

/** Links come from any page and app: only what stands here is done. */
const handlers = new Map<string, (link: DeepLink) => unknown>([
  [
    'manage-paypal-account',
    paypalPage('paypal-deeplink-manageaccount-open', ({ origin }) =>
      openManageAccount(origin ? `deeplink_${origin}` : 'deeplink'),
    ),
  ],
  [
    'open-paypal-onboarding',
    paypalPage('paypal-deeplink-paypalonboarding-open', () => openLandingPage()),
  ],
  ['payment-settings', openPaymentSettings],
  ['settings', () => navigateToSettings()],
  ['invoices', () => navigateToInvoices(DocTypes.DOCTYPE_INVOICE)],
  ['invoice', openInvoice],
  ['estimates', () => navigateToInvoices(DocTypes.DOCTYPE_ESTIMATE)],
  ['expenses', () => navigateToExpenses()],
  ['reports-paid', report('paid')],
  ['reports-clients', report('clients')],
  ['reports-items', report('items')],
  ['return-from-stripe', returnFrom(refreshStripe)],
  ['return-from-paypal', returnFrom(refreshPaypal)],
  ['payments-dashboard', openPaymentsDashboard],
  ['payments-landing-page', () => openLandingPage()],
  ['refer-earn', () => navigateToReferAndEarn()],
  [
    'rewards',
    () => {
      void trackScreenView({ screen: 'tarnik-landing-screen', source: 'deep-link' });
      return navigateToRewards();
    },
  ],
]);

/** Does what a link asks for. Without a session it waits for the next login; of two the later one. */
export function handleDeepLink({ url }: { url: string }): unknown {
  const link = parseDeepLink(url);
  if (!link) return undefined;
  if (!authStore.isAuthenticated) {
    app.setDeepLinkRedirect(url);
    say(errorMessages.sessionTimeout);
    return undefined;
  }
  return handlers.get(link.route)?.(link);
}

/** The backend may tell only now that the session had ended before the app was opened. */
function followAgainAfterLogin(url: string): void {
  const isOver = when(() => !authStore.isAuthenticated, { timeout: 15_000 });
  isOver.then(() => app.setDeepLinkRedirect(url), ignored);
}

let launch: Promise<string | null> | undefined;

/** Follows the link that started the app, once. The first screen has to stand by then. */
export async function handleLaunchWithDeepLink(): Promise<void> {
  if (launch) return;
  launch = incomingLinks.getInitial();
  const url = await launch;
  if (!url) return;
  if (authStore.isAuthenticated) followAgainAfterLogin(url);
  await handleDeepLink({ url });
}

/** Links that come while the app runs. The one that started it may come here too, and is handled after the start. */
export const listenToDeepLinks = (): (() => void) =>
  incomingLinks.listen(async event => {
    const initial = await (launch ?? incomingLinks.getInitial());
    // Before the first screen stands there is nowhere to go yet.
    if (!launch && event.url === initial) return;
    await handleDeepLink(event);
  });

/** After a login: goes on to where a link had led before it. */
export async function followHeldDeepLink(): Promise<void> {
  const url = app.deepLinkRedirect;
  if (!url) return;
  try {
    await handleDeepLink({ url });
  } finally {
    app.setDeepLinkRedirect(undefined);
  }
}
