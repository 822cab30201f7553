import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Container, ScreenBackground } from '../../../components/containers';
import { LoadingIndicator } from '../../../components/icons';
import { logError } from '../../../diagnostics/logError';
import type { MessageDefinition } from '../../../i18n/messages/defineMessages';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsViewedEvent,
} from '../../../payments/accounts/paymentsEvents';
import {
  stripeConnectPayments,
  stripeConnectPayouts,
} from '../../../payments/accounts/providerPages';
import { StripePage } from './StripePage';
import { PaymentsLoadingErrorComponent, useFocusBackHandler } from './views';

interface StripeTab {
  getAddress: () => Promise<string>;
  title: MessageDefinition;
  component: PaymentEventComponent;
}

interface Page {
  address?: string;
  loadedAt?: number;
  hasFailed?: boolean;
}

const stripeTab = ({ getAddress, title, component }: StripeTab) =>
  function StripeTabScreen() {
    const { formatMessage } = useIntl();
    const [page, setPage] = useState<Page>({});
    const newest = useRef(0);
    const load = useCallback(async () => {
      const turn = ++newest.current;
      // An earlier question may fail long after a later one was answered.
      const show = (next: Page) => {
        if (turn === newest.current) setPage(next);
      };
      show({});
      try {
        show({ address: await getAddress(), loadedAt: Date.now() });
      } catch (error) {
        void logError(error, 'client');
        show({ hasFailed: true });
      }
    }, []);
    useFocusBackHandler(() => true);
    useFocusEffect(
      useCallback(() => {
        // Each time anew: a payment may have come in.
        void load();
        trackPaymentsViewedEvent({
          activePaymentProvider: PaymentProvider.stripe,
          component,
          source: OnboardOrigin.mobilePaymentsDashboard,
        });
      }, [load]),
    );

    return (
      <ScreenBackground>
        <Container>
          {page.hasFailed ? (
            <PaymentsLoadingErrorComponent
              title={formatMessage(title)}
              message={formatMessage(paymentsMessage.fetchingPaymentsErrorMessage)}
              details={formatMessage(paymentsMessage.fetchingPaymentsFailedMessage)}
              onRetry={() => void load()}
            />
          ) : page.address ? (
            <StripePage
              // The address may be the same, and what stands there new.
              key={page.loadedAt}
              address={page.address}
              title={formatMessage(title)}
              onError={() => setPage({ hasFailed: true })}
            />
          ) : (
            <LoadingIndicator />
          )}
        </Container>
      </ScreenBackground>
    );
  };

export const StripeConnectTransactions = stripeTab({
  getAddress: stripeConnectPayments,
  title: paymentsMessage.stripeTransactions,
  component: PaymentEventComponent.stripePaymentsTab,
});
export const StripeConnectPayouts = stripeTab({
  getAddress: stripeConnectPayouts,
  title: paymentsMessage.stripePayouts,
  component: PaymentEventComponent.stripePayoutsTab,
});
