/*
 * Binds the shared seams and the locale services to the concrete stores and diagnostics functions,
 * so that code using a seam needs no import of a store. Functions are bound instead of values, so
 * what they read from a store is read when they are called.
 */
import { logError } from '../diagnostics/logError';
import { safelyUpdateIntercomUser } from '../diagnostics/chatSession';
import { trackEvent } from '../diagnostics/trackEvent';
import { provideLocaleServices } from '../i18n/localeServices';
import { getSetting, setSettings } from '../models/settings';
import { loaderTextSeam } from '../seams/overlay';
import { paymentAccountsSeam, refreshPaymentAccountsSeam } from '../seams/payments';
import { adoptSessionTokenSeam, sessionStateSeam } from '../seams/session';
import { showAppRatingSeam } from '../seams/sessionEnd';
import { app } from './appStore';
import { authStore } from './authStore';
import { dialogsStore } from './dialogsStore';
import { paypalStore, stripeStore } from './paymentsStore';

/** Lets the areas below reach the stores. The start-up calls this before anything else. */
export function connectStores(): void {
  sessionStateSeam.bind(() => authStore);
  // Handed over without its store, the method still finds `this` because AuthStore sets autoBind.
  adoptSessionTokenSeam.bind(authStore.setSessionToken);
  loaderTextSeam.bind(app.setLoaderText);
  showAppRatingSeam.bind(dialogsStore.setShouldShowAppRating);
  paymentAccountsSeam.bind(() => ({
    isPaypalEligible: paypalStore.isPaypalEligible,
    isStripeEligible: stripeStore.isStripeEligible,
  }));
  // Waits for both providers, and rejects as soon as one of the two updates does.
  refreshPaymentAccountsSeam.bind(async () => {
    await Promise.all([paypalStore.updatePaypalStatus(), stripeStore.updateStripeStatus()]);
  });
  provideLocaleServices({
    getSetting,
    setSettings,
    trackEvent,
    updateChatUser: safelyUpdateIntercomUser,
    logError,
  });
}
