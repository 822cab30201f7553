import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../../components/buttons';
import { Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { navigate } from '../../../navigation/navigationService';
import { type PaymentsStore, paymentsStore } from '../../../payments/accounts/paymentsStore';
import { useIsPaymentsEnabled } from '../../../payments/kit/flags';

/** Nobody has begun to set up online payments, though it could be done. */
export function useAreAllRedesignProvidersInitial(store: PaymentsStore): boolean {
  const isEnabled = useIsPaymentsEnabled();
  return isEnabled && store.areAllProvidersInitial;
}

/** Leads to online payments from a list that has nothing else to show. */
export const EmptyInvoiceListPaymentsPrompt = observer(() => {
  const intl = useIntl();
  const theme = useTheme();
  if (!useAreAllRedesignProvidersInitial(paymentsStore)) return null;
  return (
    <Button
      compact
      testID="emptyListFlexibleWaysToPay"
      accessibilityLabel="Button for flexible ways to pay"
      onPress={() => navigate('Payments')}
    >
      <View style={styles.sentence}>
        <Text style={{ textAlign: 'center' }}>
          {intl.formatMessage(paymentsMessage.dontForgetOfferToCustomers)}
        </Text>
        <Text style={{ color: theme.text.link, textAlign: 'center' }}>
          {intl.formatMessage(paymentsMessage.flexibleWaysToPay)}
        </Text>
      </View>
    </Button>
  );
});

const styles = StyleSheet.create({
  sentence: {
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    marginHorizontal: 16,
  },
});
