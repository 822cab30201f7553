import { isNetworkError } from '../../backend/errors';
import { handleSyncError } from '../../backend/sync/engine';
import { secureAddress } from '../../backend/transfers';
import { Env } from '../../config/env';
import { createQueryString, getUriWithParams } from '../../config/urls';
import { openAppAt } from '../../platform/openApp';
import {
  openUrlWithBrowser,
  releaseBrowserWindow,
  reserveBrowserWindow,
} from '../../platform/openUrl';
import { getOS, PlatformOS, isPlatformOS } from '../../platform/platformHelpers';
import { getOnboardingOrigin, OnboardOrigin } from './onboardOrigin';
import { PaymentProvider } from './paymentsEvents';
import { paypalStore, stripeStore } from './paymentsStore';
import { getPaymentsWebToken, getPaypalToken, getStripeToken } from './serviceTokens';

// Onboarding, account and payouts are the providers' own pages. Their addresses carry a token, so they are
// made here alone, and neither logged nor kept.

/** The app's address to which PayPal sends the user back. */
const returnFromPaypal = 'fennimar://return-from-paypal';
const originsWithWayBack: readonly string[] = [
  OnboardOrigin.mobileSettings,
  OnboardOrigin.mobileInvoiceEditor,
];

interface PaypalPage {
  origin: string;
  isPpcpUpgrade?: boolean;
  isAchUpgrade?: boolean;
  tos?: string;
  endpoint?: string;
}

export async function getPayPalOnboardUrl({
  origin,
  isPpcpUpgrade = false,
  isAchUpgrade = false,
  tos,
  endpoint = '',
}: PaypalPage): Promise<string> {
  const query = createQueryString({
    token: await getPaypalToken(),
    platform: getOS(),
    version: Env.APP_VERSION,
    origin,
    tos,
    ppcpUpgrade: isPpcpUpgrade ? '1' : undefined,
    achUpgrade: isAchUpgrade ? '1' : undefined,
    onboardingRedirectUrl: originsWithWayBack.includes(origin) ? returnFromPaypal : undefined,
  });
  return secureAddress(`${Env.PAYPAL_URL}/${endpoint}${query}`);
}

const pageWithToken = (address: string, token: string, origin: string): string =>
  secureAddress(
    getUriWithParams(`${address}?`, {
      token,
      platform: getOS(),
      version: Env.APP_VERSION,
      origin,
    }),
  );

const stripePage = (name: string) => async (): Promise<string> =>
  secureAddress(`${Env.STRIPE_URL}/${name}?token=${encodeURIComponent(await getStripeToken())}`);
/** Shown inside the app's own payments tab. */
export const stripeConnectPayments = stripePage('payments');
export const stripeConnectPayouts = stripePage('payouts');

const refreshPaypal = (): void => void paypalStore.updatePaypalStatus().catch(() => undefined);
const refreshStripe = (): void => void stripeStore.updateStripeStatus().catch(() => undefined);

let opening: { page: string; done: Promise<void> } | undefined;

/** A second tap while the address is still being made opens nothing more; a tap for another page opens that instead. */
function openPage(
  page: string,
  getAddress: () => Promise<string>,
  onClosed: () => void,
): Promise<void> {
  if (opening?.page === page) return opening.done;
  // The window that waits for the page before lies behind the app by now.
  releaseBrowserWindow();
  reserveBrowserWindow();
  const own = { page, done: Promise.resolve() };
  const isWanted = () => opening === own;
  opening = own;
  own.done = (async () => {
    try {
      const address = await getAddress();
      if (isWanted()) await openUrlWithBrowser(address, onClosed);
    } catch (error) {
      // The user waits for a page that won't come, and most callers have gone on.
      if (isWanted()) handleSyncError(error, !isNetworkError(error));
      throw error;
    } finally {
      if (isWanted()) {
        releaseBrowserWindow();
        opening = undefined;
      }
    }
  })();
  return own.done;
}

/** Where the user chooses a provider and starts with it. */
export const openLandingPage = (): Promise<void> =>
  openPage(
    'landing',
    async () => {
      const token = await getPaymentsWebToken();
      return pageWithToken(`${Env.PAYMENTS_WEB_URL}/auth`, token, getOnboardingOrigin());
    },
    () => {
      refreshPaypal();
      refreshStripe();
    },
  );

export const openPaypalOnboarding = ({
  origin,
  ppcpUpgrade = false,
  achUpgrade = false,
}: {
  origin: string;
  ppcpUpgrade?: boolean;
  achUpgrade?: boolean;
}): Promise<void> =>
  openPage(
    'PayPal onboarding',
    () =>
      getPayPalOnboardUrl({
        origin,
        isPpcpUpgrade: ppcpUpgrade,
        isAchUpgrade: achUpgrade,
        tos: 'v0_implicit',
        endpoint: 'connect',
      }),
    refreshPaypal,
  );

export const openManageAccount = (origin: string): Promise<void> =>
  openPage('PayPal account', () => getPayPalOnboardUrl({ origin }), refreshPaypal);

export const openPaypalDashboard = (): Promise<void> =>
  openPage('PayPal dashboard', async () => Env.PAYPAL_DASHBOARD_URL, refreshPaypal);

export function openStripeOnboarding({ callback }: { callback: () => void }): Promise<void> {
  // The screen under a prompt: it may be another one by the time the token is there.
  const origin = getOnboardingOrigin();
  return openPage(
    'Stripe onboarding',
    async () => pageWithToken(`${Env.STRIPE_URL}/connect`, await getStripeToken(), origin),
    callback,
  );
}

/** In Stripe's own app where there is one; that one never tells when the user comes back. */
export function openStripeDashboard({ callback }: { callback: () => void }): void {
  const openInBrowser = () =>
    openPage('Stripe dashboard', async () => Env.STRIPE_DASHBOARD_URL, callback);
  if (!isPlatformOS(PlatformOS.IOS)) void openInBrowser();
  else void openAppAt('stripe://dashboard').then(isOpen => (isOpen ? undefined : openInBrowser()));
}

export const getEligibleProviders = ({
  isPaypalEligible,
  isStripeEligible,
}: {
  isPaypalEligible: boolean;
  isStripeEligible: boolean;
}): PaymentProvider[] => [
  ...(isStripeEligible ? [PaymentProvider.stripe] : []),
  ...(isPaypalEligible ? [PaymentProvider.paypal] : []),
];
