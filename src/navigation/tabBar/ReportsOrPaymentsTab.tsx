import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { Spinner } from '../../components/banners';
import { appMessages } from '../../i18n/messages/appMessages';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { paypalStore, stripeStore } from '../../payments/accounts/paymentsStore';
import { rememberPlace } from '../navigationService';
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
    /** Set while a press that came too early waits. */
    const [isStillHere, setIsStillHere] = useState<() => boolean>();

    // Who has just finished the set-up goes by the new state; without an answer by the one known before.
    useEffect(() => {
      if (!isStillHere) return undefined;
      const end = () => {
        setIsStillHere(undefined);
        // Whoever went elsewhere meanwhile stays there.
        if (isStillHere()) go.current();
      };
      const timer = setTimeout(end, isLoading ? patience : 0);
      return () => clearTimeout(timer);
    }, [isStillHere, isLoading]);

    const isUnknown = !paypalStore.isPaypalEligible && !stripeStore.isStripeEligible;
    if (isStillHere || (isLoading && isUnknown)) {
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
        handleTabPress={() => {
          const place = rememberPlace();
          if (isLoading) setIsStillHere(() => place);
          else go.current();
        }}
      />
    );
  },
);
