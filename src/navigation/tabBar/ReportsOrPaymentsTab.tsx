import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { Spinner } from '../../components/banners';
import { appMessages } from '../../i18n/messages/appMessages';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { paypalStore, stripeStore } from '../../payments/accounts/paymentsStore';
import { goToPayments, type PaymentsDashboardEligibility } from '../paymentsTab';
import { TabBarNavigationBox, tabBarStyles } from './TabBarNavigationBox';

type Props = {
  focused: boolean;
  focusedRouteName: string | undefined;
  eligiblePaymentsTabProviders: PaymentsDashboardEligibility;
};

/** The fourth place: the payments of those who can take them online, else the reports. */
export const ReportsOrPaymentsTab = observer(
  ({ focused, focusedRouteName, eligiblePaymentsTabProviders }: Props) => {
    // What is known from before is good enough to go on with: the services may take long to answer.
    const isAwaited = paypalStore.isLoadingPaypalStatus || stripeStore.isLoadingStripeStatus;
    if (isAwaited && !paypalStore.isPaypalEligible && !stripeStore.isStripeEligible) {
      return (
        <View testID="indicatorTabBar" style={tabBarStyles.box}>
          <Spinner testID="indicatorIcon" color="#8e8e93" size={25} />
        </View>
      );
    }
    const isPayments = eligiblePaymentsTabProviders.eligible.length > 0;
    return (
      <TabBarNavigationBox
        routeName="Reports"
        iconName={isPayments ? 'payment-global-nav' : 'graph'}
        localizedTitle={staticIntl.formatMessage(
          isPayments ? onboardingMessages.paymentsOnboardingTitle : appMessages.reports,
        )}
        focused={isPayments ? focusedRouteName === 'Payments' : focused}
        handleTabPress={() => goToPayments(eligiblePaymentsTabProviders)}
      />
    );
  },
);
