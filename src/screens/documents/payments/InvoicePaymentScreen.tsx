import { useState } from 'react';
import { useIntl } from 'react-intl';
import { HeaderButton } from '../../../components/buttons';
import { ScreenScrollView } from '../../../components/containers';
import { MultilineFieldLarge, NumericField } from '../../../components/form';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { numberError, requiredError } from '../../../components/validators';
import { formatCurrency, withColon } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoicePayment } from '../../../models/database';
import { getInitialPaymentValues, isPaidOnline } from '../../../models/documents/payments';
import type { ScreenProps } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { useScreenForm } from '../../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../../navigation/useUnfinishedForm';
import { amountOf, type PaymentValues, paymentFrom } from './paymentForm';
import { PaymentDatePickerField, PaymentMethodField } from './paymentFields';
import { ReceivedPayment } from './ReceivedPayment';

type Props = ScreenProps<'InvoicePaymentScreen'>;

export const invoicePaymentNavigationOptions = ({ route }: Pick<Props, 'route'>) => {
  const { payment, onDelete } = route.params;
  return subScreenHeader({
    title: invoiceMessages.payment,
    backLabel: 'Invoice payment back',
    backTestID: 'invoicePaymentBackButton',
    route,
    // Only a payment that is in the document's list can be taken out of it.
    right:
      payment.index === undefined || isPaidOnline(payment)
        ? undefined
        : () => (
            <HeaderButton
              iconName="delete"
              accessibilityLabel="Delete item button"
              onPress={() => onDelete(payment as RInvoicePayment, true)}
            />
          ),
  });
};

/** Records a payment in a document's own list, or changes one. The caller does the saving. */
export function InvoicePaymentScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  // A new payment keeps the time that the form shows.
  const [opened] = useState(() => getInitialPaymentValues(params.payment, intl));
  const form = useScreenForm<PaymentValues>({
    navigation,
    getInitialValues: () => opened,
    validate: ({ amountString, paymentMethod }) => ({
      amountString:
        amountOf(amountString) > 0
          ? undefined
          : numberError(intl, text(invoiceMessages.paymentAmountLabel)),
      paymentMethod: paymentMethod
        ? undefined
        : requiredError(intl, text(invoiceMessages.paymentMethodLabel)),
    }),
    save: values => params.onSubmit(paymentFrom(values)),
  });
  useUnfinishedForm(form);

  const { payment } = params;
  if (isPaidOnline(payment)) return <ReceivedPayment {...payment} method={payment.paymentMethod} />;
  return (
    <ScreenScrollView testID="invoicePaymentScreen">
      <Section>
        <NumericField
          form={form}
          name="amountString"
          label={text(invoiceMessages.paymentAmountLabel)}
          placeholder={formatCurrency(0)}
          accessibilityLabel="Invoice payment amount field"
          testID="invoicePaymentAmountField"
        />
        <HorizontalSeparator />
        <PaymentMethodField
          form={form}
          label={withColon(text(invoiceMessages.paymentMethodLabel))}
        />
        <HorizontalSeparator />
        <PaymentDatePickerField
          form={form}
          name="date"
          label={invoiceMessages.dateLabel}
          testID="paymentDate"
        />
      </Section>
      <Section>
        <MultilineFieldLarge
          form={form}
          name="notes"
          placeholder={text(invoiceMessages.paymentNotesPlaceholder)}
          accessibilityLabel="Payment notes field"
          testID="paymentNotesField"
        />
      </Section>
    </ScreenScrollView>
  );
}
