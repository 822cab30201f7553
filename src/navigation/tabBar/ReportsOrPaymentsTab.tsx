import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { Spinner } from '../../components/banners';
import { appMessages } from '../../i18n/messages/appMessages';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { paypalStore, stripeStore } from '../../payments/accounts/paymentsStore';
import { getActiveRouteName } from '../../seams/navigation';
import { goToPayments, type PaymentsDashboardEligibility } from '../paymentsTab';
import { TabBarNavigationBox, tabBarStyles } from './TabBarNavigationBox';

type Props = {
  focused: boolean;
  focusedRouteName: string | undefined;
  eligiblePaymentsTabProviders: PaymentsDashboardEligibility;
};

/** Browsers let a tap open a provider's page for not much longer. */
const patience = 3000;

/** The fourth place: the payments of those who can take them online, else the reports. */
export const ReportsOrPaymentsTab = observer(
  ({ focused, focusedRouteName, eligiblePaymentsTabProviders }: Props) => {
    const isLoading = paypalStore.isLoadingPaypalStatus || stripeStore.isLoadingStripeStatus;
    const go = useRef(() => undefined as void);
    go.current = () => goToPayments(eligiblePaymentsTabProviders);
    /** The screen on which the tab was pressed too early */
    const [pressedOn, setPressedOn] = useState<string | null>();
    const isWaiting = pressedOn !== undefined;

    // Who has just finished the set-up goes by the new state; without an answer by the one known before.
    useEffect(() => {
      if (!isWaiting) return undefined;
      const end = () => {
        setPressedOn(undefined);
        // Whoever went elsewhere meanwhile stays there.
        if (getActiveRouteName() === pressedOn) go.current();
      };
      const timer = setTimeout(end, isLoading ? patience : 0);
      return () => clearTimeout(timer);
    }, [isWaiting, isLoading, pressedOn]);

    const isUnknown = !paypalStore.isPaypalEligible && !stripeStore.isStripeEligible;
    if (isWaiting || (isLoading && isUnknown)) {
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
        handleTabPress={() => (isLoading ? setPressedOn(getActiveRouteName()) : go.current())}
      />
    );
  },
);
