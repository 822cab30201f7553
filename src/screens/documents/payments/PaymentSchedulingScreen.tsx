import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { HeaderBackButton } from '../../../components/buttons';
import { ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { trackScreenView } from '../../../diagnostics/trackEvent';
import type { ScreenProps } from '../../../navigation/routes';
import {
  InvoiceTotalSection,
  PaymentHistorySection,
  UpcomingPaymentsSection,
} from './paymentSections';

type Props = ScreenProps<'PaymentSchedulingScreen'>;

export const paymentSchedulingNavigationOptions = ({ navigation }: Pick<Props, 'navigation'>) => ({
  title: 'Payment Scheduling',
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="payments scheduling back"
      testID="paymentsSchedulingBackButton"
      onPress={() => navigation.goBack()}
    />
  ),
});

/** All payments of one invoice: asked for, planned and received. */
export const PaymentSchedulingScreen = observer(({ route: { params } }: Props) => {
  const invoice = params.getInvoice();
  useEffect(() => {
    void trackScreenView({ action: 'payment-scheduling' });
  });
  return (
    <ScreenBackground testID="invoicePaymentsScreen">
      <ScreenScrollView>
        <InvoiceTotalSection invoice={invoice} />
        <UpcomingPaymentsSection invoice={invoice} />
        <PaymentHistorySection invoice={invoice} />
      </ScreenScrollView>
    </ScreenBackground>
  );
});
