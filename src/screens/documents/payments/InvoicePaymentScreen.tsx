import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { HeaderButton } from '../../../components/buttons';
import { ErrorText, ScreenScrollView } from '../../../components/containers';
import { DatePicker } from '../../../components/datePicker';
import { type Form, MultilineFieldLarge, NumericField, useField } from '../../../components/form';
import { HorizontalSeparator, Row, Section } from '../../../components/rows';
import { FieldLabel, Text } from '../../../components/text';
import { numberError, requiredError } from '../../../components/validators';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoicePayment } from '../../../models/database';
import { getInitialPaymentValues } from '../../../models/documents/payments';
import type { ScreenProps } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { useScreenForm } from '../../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../editor/subscreens/useUnfinishedForm';
import { amountOf, type PaymentValues, paymentFrom } from './paymentForm';
import { choosePaymentMethod, pickerLabel } from './paymentMethods';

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
      payment.index === undefined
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
  const form = useScreenForm<PaymentValues>({
    navigation,
    getInitialValues: () => getInitialPaymentValues(params.payment, intl),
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
  useUnfinishedForm(form, values => [paymentFrom(values)]);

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
        <MethodRow form={form} />
        <HorizontalSeparator />
        <DateRow form={form} />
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

interface FieldRowProps {
  form: Form<PaymentValues>;
}

function MethodRow({ form }: FieldRowProps) {
  const intl = useIntl();
  const { value, error, isTouched } = useField(form, 'paymentMethod');
  const choose = async () => {
    const method = await choosePaymentMethod(intl);
    if (method) form.setFieldValue('paymentMethod', method);
  };
  return (
    <>
      <Row
        clickable
        onPress={() => void choose()}
        left={
          <FieldLabel>{`${intl.formatMessage(invoiceMessages.paymentMethodLabel)}:`}</FieldLabel>
        }
        right={
          value ? (
            <Text>{intl.formatMessage(pickerLabel(value as string))}</Text>
          ) : (
            <Text accessibilityLabel="Payment method" style={{ color: '#AAAAAA' }}>
              {intl.formatMessage(invoiceMessages.selectMethod)}
            </Text>
          )
        }
      />
      {isTouched && error ? <ErrorText testID="errorPaymentMethod">{error}</ErrorText> : null}
    </>
  );
}

const DateRow = observer(function DateRow({ form }: FieldRowProps) {
  const intl = useIntl();
  const [isPicking, setPicking] = useState(false);
  const date = (useField(form, 'date').value as Date | null) ?? new Date();
  return (
    <>
      <Row
        clickable
        onPress={() => {
          Keyboard.dismiss();
          setPicking(true);
        }}
        left={<FieldLabel>{intl.formatMessage(invoiceMessages.dateLabel)}</FieldLabel>}
        right={<Text testID="paymentDate">{formatDate(intl, localeStore.dateFormat, date)}</Text>}
      />
      <DatePicker
        isVisible={isPicking}
        date={date}
        onCancel={() => setPicking(false)}
        onConfirm={day => {
          setPicking(false);
          form.setFieldValue('date', day);
        }}
      />
    </>
  );
});
