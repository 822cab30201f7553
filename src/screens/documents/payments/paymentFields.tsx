import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, StyleSheet } from 'react-native';
import { showActionSheet } from '../../../components/actionSheet';
import { DatePicker } from '../../../components/datePicker';
import { FieldRow, type Form, NumericField, useField } from '../../../components/form';
import { HorizontalSeparator, Row } from '../../../components/rows';
import { FieldLabel, PlaceholderText, Text } from '../../../components/text';
import { PaymentModes, PaymentRates } from '../../../domain/docTypes';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { appMessages, invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import { choosePaymentMethod, pickerLabel } from './paymentMethods';
import { type PlanValues, rates } from './planForm';

/** Rows that let a payment's form be filled in, whatever else that form holds. */
interface FieldRowProps<Values extends object> {
  form: Form<Values>;
}

export function PaymentMethodField<Values extends { paymentMethod?: string | null }>({
  form,
  label,
  testID,
}: FieldRowProps<Values> & { label: string; testID?: string }) {
  const intl = useIntl();
  const { value, error, isTouched } = useField(form, 'paymentMethod');
  const choose = async () => {
    const method = await choosePaymentMethod(intl);
    if (method) form.setFieldValue('paymentMethod', method as Values['paymentMethod']);
  };
  return (
    <FieldRow
      clickable
      error={isTouched && error}
      errorTestID="errorPaymentMethod"
      testID={testID}
      onPress={() => void choose()}
      left={<FieldLabel>{label}</FieldLabel>}
      right={
        value ? (
          <Text testID="paymentMethodText" style={styles.method}>
            {intl.formatMessage(pickerLabel(value === 'cheque' ? 'check' : (value as string)))}
          </Text>
        ) : (
          <PlaceholderText accessibilityLabel="Payment method" style={styles.method}>
            {intl.formatMessage(invoiceMessages.selectMethod)}
          </PlaceholderText>
        )
      }
    />
  );
}

interface DateFieldProps<Name extends string>
  extends FieldRowProps<{ [Key in Name]?: Date | null }> {
  name: Name;
  label: MessageDefinition;
  testID: string;
}

export const PaymentDatePickerField = observer(function PaymentDatePickerField<
  Name extends string,
>({ form, name, label, testID }: DateFieldProps<Name>) {
  const intl = useIntl();
  const [isPicking, setPicking] = useState(false);
  const date = useField(form, name).value as Date | null | undefined;
  return (
    <>
      <Row
        clickable
        onPress={() => {
          Keyboard.dismiss();
          setPicking(true);
        }}
        left={<FieldLabel>{intl.formatMessage(label)}</FieldLabel>}
        right={<Text testID={testID}>{formatDate(intl, localeStore.dateFormat, date)}</Text>}
      />
      <DatePicker
        isVisible={isPicking}
        date={date ?? new Date()}
        onCancel={() => setPicking(false)}
        onConfirm={day => {
          setPicking(false);
          form.setFieldValue(name, day);
        }}
      />
    </>
  );
});

const modes: readonly (readonly [PaymentModes, MessageDefinition])[] = [
  [PaymentModes.NONE, invoiceMessages.paymentNone],
  [PaymentModes.PERCENT, invoiceMessages.paymentTypePercent],
  [PaymentModes.FLAT, invoiceMessages.paymentTypeFlatAmount],
];

/** Whether the payment is a share of the total or an amount, and how much of it. */
export function PaymentPlanFields<Values extends PlanValues>({
  form: wholeForm,
}: FieldRowProps<Values>) {
  const form = wholeForm as unknown as Form<PlanValues>;
  const { formatMessage } = useIntl();
  const mode = useField(form, 'paymentMode').value as PaymentModes;
  const rate = useField(form, 'paymentRate').value as number;
  const rateText = (percent: number) =>
    percent ? `${percent}%` : formatMessage(invoiceMessages.paymentNone);

  /** Gives the place of the chosen text. */
  const choose = async (texts: string[]) => {
    Keyboard.dismiss();
    return showActionSheet({
      options: [...texts, formatMessage(appMessages.cancel)],
      cancelButtonIndex: texts.length,
    });
  };
  const chooseMode = async () => {
    const index = await choose(modes.map(([, label]) => formatMessage(label)));
    const [chosen] = modes[index ?? -1] ?? [];
    if (chosen === undefined) return;
    form.setFieldValue('paymentMode', chosen);
    if (chosen !== PaymentModes.PERCENT) {
      form.setFieldValue('paymentRate', PaymentRates.PAYMENT_NONE);
    }
    if (chosen !== PaymentModes.FLAT) form.setFieldValue('paymentFlat', '');
  };
  const chooseRate = async () => {
    const chosen = rates[(await choose(rates.map(rateText))) ?? -1];
    if (chosen !== undefined) form.setFieldValue('paymentRate', chosen);
  };

  const [, modeLabel] = modes.find(([value]) => value === mode) ?? modes[0]!;
  return (
    <>
      <Row
        clickable
        onPress={() => void chooseMode()}
        left={<FieldLabel>{formatMessage(invoiceMessages.paymentTypeTitle)}</FieldLabel>}
        right={<Text testID="paymentMode">{formatMessage(modeLabel)}</Text>}
      />
      <HorizontalSeparator />
      {mode === PaymentModes.PERCENT ? (
        <>
          <Row
            clickable
            testID="paymentRateButton"
            onPress={() => void chooseRate()}
            left={<FieldLabel>{formatMessage(invoiceMessages.paymentAmount)}</FieldLabel>}
            right={<Text testID="paymentRate">{rateText(rate)}</Text>}
          />
          <HorizontalSeparator />
        </>
      ) : null}
      {mode === PaymentModes.FLAT ? (
        <>
          <NumericField
            form={form}
            name="paymentFlat"
            label={formatMessage(invoiceMessages.paymentAmount)}
            placeholder={formatCurrency(0)}
            accessibilityLabel="payment amount"
            testID="paymentAmount"
          />
          <HorizontalSeparator />
        </>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ method: { textAlign: 'right' } });
