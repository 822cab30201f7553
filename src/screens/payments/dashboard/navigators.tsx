import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { type FunctionComponent, useCallback, useRef } from 'react';
import type { MessageDefinition } from '../../../i18n/messages/defineMessages';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { staticIntl } from '../../../i18n/staticIntl';
import { goToPayments, usePaymentsEligibility } from '../../../navigation/paymentsTab';
import { getSettingsButton } from '../../../navigation/settingsButton';
import { createTopTabBarNavigator } from '../../../navigation/topTabs';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../../../payments/accounts/paymentsEvents';
import { PaypalTransactions } from './PaypalTransactions';
import { StripeConnectPayouts, StripeConnectTransactions } from './StripeTabs';

export const PaymentTabs = {
  STRIPE_TRANSACTIONS: 'StripeTransactions',
  STRIPE_PAYOUTS: 'StripePayouts',
  PAYPAL: 'Paypal',
} as const;
type PaymentTab = (typeof PaymentTabs)[keyof typeof PaymentTabs];

interface Tab {
  screen: FunctionComponent;
  title: MessageDefinition;
  label: string;
  provider: PaymentProvider;
  component: PaymentEventComponent;
}

const tabs: Record<PaymentTab, Tab> = {
  StripeTransactions: {
    screen: StripeConnectTransactions,
    title: paymentsMessage.stripeTransactions,
    label: 'Stripe transactions',
    provider: PaymentProvider.stripe,
    component: PaymentEventComponent.stripePaymentsTab,
  },
  StripePayouts: {
    screen: StripeConnectPayouts,
    title: paymentsMessage.stripePayouts,
    label: 'Stripe payouts',
    provider: PaymentProvider.stripe,
    component: PaymentEventComponent.stripePayoutsTab,
  },
  Paypal: {
    screen: PaypalTransactions,
    title: paymentsMessage.paypalTransactions,
    label: 'PayPal transactions',
    provider: PaymentProvider.paypal,
    component: PaymentEventComponent.paypalPaymentsTab,
  },
};

function dashboardOf(...names: PaymentTab[]) {
  const Tabs = createTopTabBarNavigator(
    Object.fromEntries(
      names.map(name => {
        const { screen, title, label, provider, component } = tabs[name];
        return [
          name,
          {
            screen,
            // Formatted when drawn: the language isn't known yet when this file loads.
            options: () => ({
              title: staticIntl.formatMessage(title),
              tabBarAccessibilityLabel: label,
            }),
            listeners: {
              tabPress: () =>
                trackPaymentsOnboardingEvent({
                  activePaymentProvider: provider,
                  component,
                  source: OnboardOrigin.mobilePaymentsDashboard,
                }),
            },
          },
        ];
      }),
    ),
    // Three of these titles need two lines on a phone.
    { tabBarOptions: { labelStyle: { fontSize: 13, lineHeight: 15 } } },
  );
  return () => <Tabs />;
}

export const PaymentDashboardTabs = dashboardOf('StripeTransactions', 'StripePayouts', 'Paypal');
export const PaymentDashboardTabsWithoutPaypal = dashboardOf('StripeTransactions', 'StripePayouts');
export const PaymentDashboardTabsWithoutStripe = dashboardOf('Paypal');

export const paymentsNavigationOptions = ({
  navigation,
}: {
  navigation: Parameters<typeof getSettingsButton>[0];
}) => ({
  title: staticIntl.formatMessage(onboardingMessages.paymentsOnboardingTitle),
  headerBackVisible: false,
  headerLeft: () => getSettingsButton(navigation),
});

/** Shows nothing: sends the user on to where their accounts belong, each time anew. */
export const PaymentsDashboardNavigator = observer(function PaymentsDashboardNavigator() {
  const eligibility = usePaymentsEligibility();
  const latest = useRef(eligibility);
  latest.current = eligibility;
  useFocusEffect(useCallback(() => goToPayments(latest.current), []));
  return null;
});
