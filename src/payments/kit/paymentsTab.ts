import { useFlags } from '../../diagnostics/flags';
import { PaymentsProviderNames } from '../accounts/paymentMethods';
import type { PaymentsStore } from '../accounts/paymentsStore';
import { openLandingPage } from '../accounts/providerPages';

/** How far the user has come with a provider. */
export enum PaymentProviderStatus {
  INITIAL = 'initial',
  PENDING = 'pending',
  REJECTED = 'rejected',
  RESTRICTED = 'restricted',
  ACCEPTING = 'accepting',
  /** In addition to one of the others */
  ELIGIBLE = 'eligible',
}

export type PaymentsDashboardEligibility = Record<
  `${PaymentProviderStatus}`,
  readonly `${PaymentsProviderNames}`[]
>;

/** Names of routes */
export enum PaymentsDestination {
  PAYMENTS = 'Payments',
  PAYMENTS_SCREEN = 'PaymentsScreen',
  INVOICES_LIST = 'InvoicesListNavigator',
  REPORTS = 'Reports',
}

const dashboardFlags = [
  'payments_enabled',
  'new_payments_dashboard',
  'paypal_v_stripe_variant',
] as const;

/** The providers by the state of the user's account there. The caller has to observe the payments store. */
export function usePaymentsDashboardEligibility({
  paymentsStore: { paypalStore, stripeStore },
}: {
  paymentsStore: Pick<PaymentsStore, 'paypalStore' | 'stripeStore'>;
}): PaymentsDashboardEligibility {
  const flags = useFlags(dashboardFlags);
  const isOpen = flags.payments_enabled.enabled && flags.new_payments_dashboard.enabled;
  const hasStripe = isOpen && flags.paypal_v_stripe_variant.enabled;
  const inState = (isPaypal: boolean, isStripe: boolean) => [
    ...(isOpen && isPaypal ? [PaymentsProviderNames.PAYPAL] : []),
    ...(hasStripe && isStripe ? [PaymentsProviderNames.STRIPE] : []),
  ];
  return {
    eligible: inState(paypalStore.isPaypalEligible, stripeStore.isStripeEligible),
    initial: inState(paypalStore.isPaypalInitial, stripeStore.isStripeInitial),
    accepting: inState(
      paypalStore.isPaypalAccepting || paypalStore.isPaypalClosed,
      stripeStore.isStripeSubsetOfAccepting,
    ),
    pending: inState(
      paypalStore.isPaypalPending || paypalStore.isPaypalOnboarded,
      stripeStore.isStripePending || stripeStore.isStripePendingVerification,
    ),
    rejected: inState(false, stripeStore.isStripeRejected),
    restricted: inState(false, stripeStore.isStripeRestricted),
  };
}

type Dashboard =
  | 'PaymentDashboardTabsStripeAndPaypal'
  | 'PaymentDashboardTabsOnlyPayPal'
  | 'PaymentDashboardTabsOnlyStripe'
  | 'PaymentDashboardRejected'
  | 'PaymentDashboardRestricted'
  | 'PaymentDashboardPending';

export interface PaymentsTabDestination {
  destination: PaymentsDestination;
  /** The screen to open in there */
  initialRouteName?: Dashboard;
  /** Runs before the navigation. */
  callback?: () => unknown;
}

const dashboard = (initialRouteName: Dashboard): PaymentsTabDestination => ({
  destination: PaymentsDestination.PAYMENTS,
  initialRouteName,
});

export function calculatePaymentsTabDestination({
  paymentsDashboardEligibility: { eligible, accepting, rejected, restricted, pending, initial },
}: {
  paymentsDashboardEligibility: PaymentsDashboardEligibility;
}): PaymentsTabDestination {
  if (eligible.length === 0) return { destination: PaymentsDestination.REPORTS };
  if (accepting.length > 1) return dashboard('PaymentDashboardTabsStripeAndPaypal');
  if (accepting[0] === 'paypal') return dashboard('PaymentDashboardTabsOnlyPayPal');
  if (accepting[0] === 'stripe') return dashboard('PaymentDashboardTabsOnlyStripe');
  if (rejected.length > 0) return dashboard('PaymentDashboardRejected');
  if (restricted.length > 0) return dashboard('PaymentDashboardRestricted');
  if (pending.length > 0) return dashboard('PaymentDashboardPending');
  if (initial.length > 0) {
    return { destination: PaymentsDestination.INVOICES_LIST, callback: openLandingPage };
  }
  return { destination: PaymentsDestination.REPORTS };
}
