import type { RouteName } from '../routes';

/** Names of payment providers by the state of the user's account there. */
export type PaymentsDashboardEligibility = Record<
  'eligible' | 'initial' | 'pending' | 'rejected' | 'restricted' | 'accepting',
  readonly string[]
>;

export type PaymentsTabDestination = {
  destination?: RouteName;
  initialRouteName?: RouteName;
  /** Runs before the navigation. */
  callback?: () => unknown;
};

type PaymentsTab = {
  useEligibility(): PaymentsDashboardEligibility;
  destinationOf(eligibility: PaymentsDashboardEligibility): PaymentsTabDestination;
};

const nobody: PaymentsDashboardEligibility = {
  eligible: [],
  initial: [],
  pending: [],
  rejected: [],
  restricted: [],
  accepting: [],
};

let paymentsTab: PaymentsTab = {
  useEligibility: () => nobody,
  destinationOf: () => ({ destination: 'Reports' }),
};

/** Called by the payments area before the first drawing, since one half is a hook. */
export function providePaymentsTab(provided: PaymentsTab): void {
  paymentsTab = provided;
}

export const usePaymentsEligibility = () => paymentsTab.useEligibility();

export const calculatePaymentsTabDestination = (eligibility: PaymentsDashboardEligibility) =>
  paymentsTab.destinationOf(eligibility);
