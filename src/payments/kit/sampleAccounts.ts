import { providerStates } from '../../../local-backend/lib/providerStates.mjs';
import { runInAction } from 'mobx';
import { flagsmith } from '../../diagnostics/flags';
import { paypalStore, stripeStore } from '../accounts/paymentsStore';
import type { PaypalAccountStatus } from '../accounts/PaypalStore';
import type { StripeAccountStatus } from '../accounts/StripeStore';

export const paypalStates = providerStates.paypal as Record<string, () => PaypalAccountStatus>;
export const stripeStates = providerStates.stripe as Record<string, () => StripeAccountStatus>;

interface Accounts {
  paypal?: string;
  stripe?: string;
  /** What differs from the usual account in that state */
  morePaypal?: PaypalAccountStatus['paypal'];
  moreStripe?: Partial<StripeAccountStatus['stripe']>;
}

/** Puts the user's accounts into states that the local backend knows by name. */
export function setAccounts({
  paypal = 'not-eligible',
  stripe = 'not-eligible',
  morePaypal,
  moreStripe,
}: Accounts): void {
  const ofPaypal = paypalStates[paypal]?.() ?? {};
  const ofStripe = stripeStates[stripe]?.();
  if (!ofStripe) throw new Error(`Stripe knows no state "${stripe}"`);
  runInAction(() => {
    paypalStore.paypalStatus = ofPaypal.paypal
      ? { ...ofPaypal, paypal: { ...ofPaypal.paypal, ...morePaypal } }
      : ofPaypal;
    stripeStore.stripeStatus = { ...ofStripe, stripe: { ...ofStripe.stripe, ...moreStripe } };
  });
}

/** Replaces the flag service's answers: these are on and no others. */
export function setFlags(...on: string[]): void {
  const flags = Object.fromEntries(on.map(name => [name, { enabled: true }]));
  flagsmith.getAllFlags = () => flags;
  flagsmith.hasFeature = name => name in flags;
}
