import { HeaderButton } from '../../../components/buttons';
import { deleteUpcomingOrDepositPayment } from '../../../backend/paymentFunctions';
import { trackNavTap } from '../../../diagnostics/trackEvent';
import { PaymentTypes } from '../../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import { staticIntl } from '../../../i18n/staticIntl';
import { RPayment, useRecord } from '../../../models/database';
import { isPaidOnline } from '../../../models/documents/payments';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import type { ScreenProps } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { tellOfFailedAction } from '../tellOfFailedAction';
import { amountOfPlan, dayOrTime } from './planForm';
import { bringPaymentsHere, getLatestPayment } from './usePaymentChange';

type Props = ScreenProps<'ManagePaymentScreen'> | ScreenProps<'ManageHistoricalPaymentScreen'>;

// A second tap while the first one is under way would delete again and close the screen below.
const beingDeleted = new Set<string>();

async function deletePayment({ navigation, route: { params } }: Props): Promise<void> {
  const { payment, invoice } = params;
  if (!payment?.objectId || beingDeleted.has(payment.objectId)) return;
  const { objectId, dueDate, paymentMode, paymentValue, paymentType } = payment;
  beingDeleted.add(objectId);
  // Its screen closes by itself once the deletion is stored here.
  const leave = () => {
    if (navigation.isFocused()) navigation.goBack();
  };
  try {
    // What was paid online meanwhile stays.
    if (!payment.date && (await getLatestPayment(payment)).date) return;
    await deleteUpcomingOrDepositPayment({ payment: { objectId } });
    await bringPaymentsHere(invoice.remoteId);
    void trackNavTap({
      action: 'payment-deleted',
      dueDate: dayOrTime(dueDate),
      paymentMode,
      paymentValue,
      amount: amountOfPlan(invoiceToUniversalInvoice(invoice), payment),
      isDeposit: paymentType === PaymentTypes.DEPOSIT,
    });
    leave();
  } catch (error) {
    void tellOfFailedAction(error, staticIntl, [
      { text: staticIntl.formatMessage(appMessages.discard), style: 'destructive', onPress: leave },
      { text: staticIntl.formatMessage(appMessages.edit) },
    ]);
  } finally {
    beingDeleted.delete(objectId);
  }
}

/** Deletes what is planned or was recorded by hand. What a client paid online stays. */
function DeletePaymentButton(props: Props & { payment: RPayment }) {
  const { payment } = props;
  const stored = useRecord(RPayment, payment.remoteId) ?? payment;
  // Planned when it opened, and paid since.
  const isReceived = Boolean(stored.date) && !payment.date;
  return isReceived || isPaidOnline(stored) ? null : (
    <HeaderButton
      iconName="delete"
      accessibilityLabel="Delete payment button"
      onPress={() => void deletePayment(props)}
    />
  );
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
    right: payment ? () => <DeletePaymentButton {...props} payment={payment} /> : undefined,
  });
};
