import { registerScreens } from '../../navigation/screenRegistry';
import {
  PaymentDashboardTabs,
  PaymentDashboardTabsWithoutPaypal,
  PaymentDashboardTabsWithoutStripe,
  PaymentsDashboardNavigator,
  paymentsNavigationOptions,
} from './dashboard/navigators';
import {
  PaymentsDashboardInitial,
  PaymentsDashboardPending,
  PaymentsDashboardRejected,
  PaymentsDashboardRestricted,
} from './dashboard/StatusScreens';
import { PaymentsConfirmDisable } from './paypal/PaymentsConfirmDisable';
import { PaymentsScreen, paymentsScreenNavigationOptions } from './paypal/PaymentsScreen';

const options = paymentsNavigationOptions;

export const registerPaymentScreens = (): void =>
  registerScreens({
    Payments: { screen: PaymentsDashboardNavigator, options: { title: '' } },
    PaymentDashboardTabsStripeAndPaypal: { screen: PaymentDashboardTabs, options },
    PaymentDashboardTabsOnlyStripe: { screen: PaymentDashboardTabsWithoutPaypal, options },
    PaymentDashboardTabsOnlyPayPal: { screen: PaymentDashboardTabsWithoutStripe, options },
    PaymentDashboardInitial: { screen: PaymentsDashboardInitial, options },
    PaymentDashboardPending: { screen: PaymentsDashboardPending, options },
    PaymentDashboardRejected: { screen: PaymentsDashboardRejected, options },
    PaymentDashboardRestricted: { screen: PaymentsDashboardRestricted, options },
    PaymentsScreen: { screen: PaymentsScreen, options: paymentsScreenNavigationOptions },
    PaymentsConfirm: { screen: PaymentsConfirmDisable, options: { headerShown: false } },
  });
