import { HeaderButton } from '../../../components/buttons';
import { showAlert } from '../../../components/alerts';
import { deleteUpcomingOrDepositPayment } from '../../../backend/paymentFunctions';
import { trackNavTap } from '../../../diagnostics/trackEvent';
import { PaymentTypes } from '../../../domain/docTypes';
import { appMessages, errorMessages, invoiceMessages } from '../../../i18n/messages';
import { staticIntl } from '../../../i18n/staticIntl';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import type { ScreenProps } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { amountOfPlan } from './planForm';
import { bringPaymentsHere } from './usePaymentChange';

type Props = ScreenProps<'ManagePaymentScreen'> | ScreenProps<'ManageHistoricalPaymentScreen'>;

// A second tap while the first one is under way would delete again and close the screen below.
const beingDeleted = new Set<string>();

async function deletePayment({ navigation, route: { params } }: Props): Promise<void> {
  const { payment, invoice } = params;
  if (!payment?.objectId || beingDeleted.has(payment.objectId)) return;
  const { objectId, dueDate, paymentMode, paymentValue, paymentType } = payment;
  beingDeleted.add(objectId);
  try {
    await deleteUpcomingOrDepositPayment({ payment: { objectId } });
    await bringPaymentsHere(invoice.remoteId);
    void trackNavTap({
      action: 'payment-deleted',
      dueDate,
      paymentMode,
      paymentValue,
      amount: amountOfPlan(invoiceToUniversalInvoice(invoice), payment),
      isDeposit: paymentType === PaymentTypes.DEPOSIT,
    });
    navigation.goBack();
  } catch {
    showAlert({
      title: '',
      message: staticIntl.formatMessage(errorMessages.errorHasOccurred),
      buttons: [
        {
          text: staticIntl.formatMessage(appMessages.discard),
          style: 'destructive',
          onPress: () => navigation.goBack(),
        },
        { text: staticIntl.formatMessage(appMessages.edit) },
      ],
    });
  } finally {
    beingDeleted.delete(objectId);
  }
}

/** The header of both screens that manage a payment record. */
export const ManagePaymentNavigationOptions = (props: Props) => {
  const { route } = props;
  const { payment, isDeposit } = route.params;
  const planned = isDeposit ? invoiceMessages.manageDeposit : invoiceMessages.managePayment;
  return subScreenHeader({
    title: route.name === 'ManagePaymentScreen' ? planned : invoiceMessages.manageHistoricalPayment,
    backLabel: 'Manage payment back',
    route,
    right: payment
      ? () => (
          <HeaderButton
            iconName="delete"
            accessibilityLabel="Delete payment button"
            onPress={() => void deletePayment(props)}
          />
        )
      : undefined,
  });
};
