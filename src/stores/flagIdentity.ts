/*
 * Works out under which identity feature flags are asked for and which traits describe the user,
 * and passes both to Flagsmith. The identity comes from the session state or the installation; the
 * traits combine session, account, payment, locale and device data. Account details are looked up
 * with tolerance for failure, so a missing network makes the traits poorer but doesn't prevent the
 * identification. The onboarding check refreshes the payment accounts before it reads them.
 */
import { Parse } from '../backend/parse';
import { Env } from '../config/env';
import { localeStore } from '../i18n/localeStore';
import { getBrand, getSecurityPatch } from '../platform/deviceInfo';
import type { Traits } from '../platform/flagService';
import { getOS, getVersion, isAndroid } from '../platform/platformHelpers';
import { uuid } from '../platform/uuid';
import { getPaymentAccounts, refreshPaymentAccounts } from '../seams/payments';
import { getSessionState } from '../seams/session';
import { flagsmith, hasFeature, isPaymentsEnabledFlagEnabled } from '../diagnostics/flags';
import { logError } from '../diagnostics/logError';

interface AppState {
  initialized: boolean;
  installationId?: string | null;
}

// One for the whole process: a new one at each reading would make the user somebody else at each render.
let unknownIdentity: string | undefined;

/** Who the flags are for; nothing before the app knows. */
export function getUserIdentifier(app: AppState): string | undefined {
  if (!app.initialized) return undefined;
  const { loginEmail, userId } = getSessionState();
  // Both are needed: a guest may have a user id but has an empty e-mail. With userId 'u1', no
  // e-mail and installationId 'abc', the result is 'installation_abc'.
  if (loginEmail && userId) return `user_${userId}`;
  if (app.installationId) return `installation_${app.installationId}`;
  unknownIdentity ??= `unknown_${uuid()}`;
  return unknownIdentity;
}

interface AccountDetails {
  accountId?: string;
  countryCode?: string;
  createdAt?: Date;
}

async function getAccountDetails(): Promise<AccountDetails> {
  // Filled step by step outside the try: if the account query fails, the account id and country
  // code found before it are still returned, just without createdAt.
  const details: AccountDetails = {};
  try {
    const user = await Parse.User.currentAsync();
    if (!user) return details;
    details.accountId = user.get('account')?.id;
    details.countryCode = user.get('countryCode')?.toLowerCase();
    if (details.accountId) {
      details.createdAt = (await new Parse.Query('Account').get(details.accountId)).createdAt;
    }
  } catch {
    // What was found until then is enough.
  }
  return details;
}

/** 2026-11-05 -> 20261105, by the UTC calendar. */
const dateAsNumber = (date: Date) => Number(date.toISOString().slice(0, 10).replaceAll('-', ''));

export async function getUserTraits(): Promise<Traits> {
  // A patch level of '2024-03-05' becomes 20240305. Other platforms get 0, which is falsy and so
  // drops out of the traits below, as does NaN from a text that isn't a number.
  const securityPatch = isAndroid() ? Number(getSecurityPatch().replaceAll('-', '')) : 0;
  const { accountId, countryCode, createdAt } = await getAccountDetails();
  const { paypalOnboardStartAt, stripeFeatureFlags } = getPaymentAccounts();
  // The account's own country goes before the one in the locale store; `||` lets an empty text
  // fall through as well.
  const country = countryCode || localeStore.countryCode?.toLowerCase();
  // Spreading a falsy value adds nothing, so unknown traits are absent instead of empty. The hash
  // is the millisecond part of the account's creation time, 0 to 999 and the same at each call: a
  // time ending in .417Z gives 417. The Stripe flags come last and would replace traits of the
  // same name.
  return {
    email: getSessionState().loginEmail ?? '',
    currency: localeStore.currency,
    locale: localeStore.locale,
    appVersion: Env.APP_VERSION,
    platform: getOS(),
    deviceBrand: getBrand().toLowerCase(),
    osVersion: getVersion(),
    ...(accountId && { accountId }),
    ...(securityPatch && { securityPatch }),
    ...(country && { countryCode: country }),
    ...(createdAt && {
      hash: createdAt.getMilliseconds(),
      accountCreatedAt: dateAsNumber(createdAt),
    }),
    ...(paypalOnboardStartAt && { paypalOnboardStartAt: dateAsNumber(paypalOnboardStartAt) }),
    ...stripeFeatureFlags,
  };
}

/** Tells the flag service who this is. The flags known so far stay when that fails. */
export async function identifyFlagUser(identity: string | undefined): Promise<void> {
  if (Env.IS_TESTING || !identity) return;
  try {
    // The traits are gathered inside the try too, so a failure there is logged like one of the
    // service and doesn't reach the caller.
    await flagsmith.identify(identity, await getUserTraits());
  } catch {
    void logError(new Error('Failed to identify user with Flagsmith'), 'startup');
  }
}

/** Whether onboarding may offer online payments before anything else. */
export async function isFrontLoadOnboardingEnabled(): Promise<boolean> {
  if (Env.IS_TESTING) return false;
  // getPaymentAccounts answers at once with what is known, so the refresh has to finish first. If
  // it rejects, so does this method.
  await refreshPaymentAccounts();
  const { isPaypalEligible, isStripeEligible } = getPaymentAccounts();
  if (!isPaypalEligible && !isStripeEligible) return false;
  return hasFeature('front_load_onboarding') && isPaymentsEnabledFlagEnabled();
}
