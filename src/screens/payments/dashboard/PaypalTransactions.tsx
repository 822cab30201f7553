import { useFocusEffect, useIsFocused } from '@react-navigation/native';
import { parseISO } from 'date-fns/parseISO';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { FlatList, StyleSheet, View } from 'react-native';
import { Container, ScreenBackground } from '../../../components/containers';
import { BoldText } from '../../../components/text';
import { styled } from '../../../components/theme';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsViewedEvent,
} from '../../../payments/accounts/paymentsEvents';
import type { PaypalOrder } from '../../../payments/accounts/providerAccounts';
import { PayPalIcon } from '../../../payments/kit/brands';
import { usePaypalPaymentsOrders } from '../../../payments/kit/usePaypalAccount';
import {
  PaymentsBeforeFirstTransactionComponent,
  PaymentsLoadingComponent,
  PaymentsLoadingErrorComponent,
  useFocusBackHandler,
} from './views';

/** What clients paid through PayPal. */
export function PaypalTransactions() {
  const { formatMessage } = useIntl();
  const isFocused = useIsFocused();
  const { paypalPaymentsOrders, isLoading, error, retry } = usePaypalPaymentsOrders(isFocused);
  useFocusBackHandler(() => true);
  useFocusEffect(
    useCallback(() => {
      trackPaymentsViewedEvent({
        activePaymentProvider: PaymentProvider.paypal,
        component: PaymentEventComponent.paypalPaymentsTab,
        source: OnboardOrigin.mobilePaymentsDashboard,
      });
    }, []),
  );

  if (isLoading) {
    return (
      <PaymentsLoadingComponent message={formatMessage(paymentsMessage.fetchingPaypalDetails)} />
    );
  }
  const title = formatMessage(paymentsMessage.paypalPayments);
  if (error) {
    return (
      <PaymentsLoadingErrorComponent
        title={title}
        message={formatMessage(paymentsMessage.fetchingPaymentsErrorMessage)}
        details={formatMessage(paymentsMessage.fetchingPaymentsFailedMessage)}
        onRetry={() => void retry()}
      />
    );
  }
  return paypalPaymentsOrders.length > 0 ? (
    <ScreenBackground>
      <Container>
        <PaymentsOrderListComponent paymentsOrders={paypalPaymentsOrders} />
      </Container>
    </ScreenBackground>
  ) : (
    <PaymentsBeforeFirstTransactionComponent title={title} />
  );
}

const PaymentsOrderListComponent = ({ paymentsOrders }: { paymentsOrders: PaypalOrder[] }) => (
  <FlatList
    data={paymentsOrders}
    keyExtractor={({ orderId }) => orderId}
    renderItem={({ item }) => <PaymentsOrderListItem paymentsOrder={item} />}
    contentContainerStyle={styles.list}
  />
);

const CurrencyText = styled(BoldText, theme => ({ color: theme.colorPrimary, fontSize: 18 }));
const InvoiceNoText = styled(BoldText, theme => ({
  color: theme.text.secondary,
  fontSize: theme.text.size.small12,
}));

const PaymentsOrderListItem = observer(function PaymentsOrderListItem({
  paymentsOrder: { amountCents, currencyCode, invoiceNo, clientName, createdAt },
}: {
  paymentsOrder: PaypalOrder;
}) {
  const intl = useIntl();
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <CurrencyText>
          {formatCurrency((amountCents || 0) / 100, 2, currencyCode || undefined)}
        </CurrencyText>
        <PayPalIcon />
      </View>
      <InvoiceNoText style={styles.invoiceNo}>{invoiceNo}</InvoiceNoText>
      <View style={styles.line}>
        <BoldText numberOfLines={1} style={styles.client}>
          {clientName}
        </BoldText>
        {createdAt ? (
          <BoldText>{formatDate(intl, localeStore.dateFormat, parseISO(createdAt))}</BoldText>
        ) : null}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  list: { paddingVertical: 8 },
  card: {
    marginHorizontal: 12,
    marginVertical: 6,
    padding: 12,
    gap: 4,
    borderRadius: 8,
    backgroundColor: '#ffffff',
  },
  line: {
    flexDirection: 'row',
    width: '100%',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  invoiceNo: { marginTop: 4 },
  client: { flex: 1 },
});
