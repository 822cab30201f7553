import { paymentsStore } from '../payments/accounts/paymentsStore';
import {
  calculatePaymentsTabDestination,
  type PaymentsDashboardEligibility,
  PaymentsDestination,
  usePaymentsDashboardEligibility,
} from '../payments/kit/paymentsTab';
import { navigateAlong } from './navigationService';

export type { PaymentsDashboardEligibility };

/** The caller has to be an observer. */
export const usePaymentsEligibility = () => usePaymentsDashboardEligibility({ paymentsStore });

/** Where the state of the user's accounts belongs: a dashboard, the reports, or the first step of the set-up. */
export function goToPayments(paymentsDashboardEligibility: PaymentsDashboardEligibility): void {
  const { callback, destination, initialRouteName } = calculatePaymentsTabDestination({
    paymentsDashboardEligibility,
  });
  // The provider's page is told which screen it was opened from.
  callback?.();
  if (destination === PaymentsDestination.PAYMENTS && initialRouteName) {
    navigateAlong(['App', 'App', 'Payments', initialRouteName]);
  } else if (destination === PaymentsDestination.REPORTS) {
    navigateAlong(['App', 'App', 'Reports']);
  } else {
    navigateAlong(['App', 'App', 'Invoices', 'InvoicesListNavigator']);
  }
}
