import { observer } from 'mobx-react-lite';
import { type IntlShape, useIntl } from 'react-intl';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { Text } from '../../../components/text';
import type { Big } from '../../../domain/decimal';
import { DiscountTypes, DocTypes, TaxTypes } from '../../../domain/docTypes';
import { formatCurrency, formatDate, formatPercentage } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';
import { type DocumentAmounts, getPaidDate } from '../../../models/documents/totals';

interface InvoiceTotalsSectionProps {
  invoice: RInvoice;
  amounts: DocumentAmounts;
  docType: DocTypes;
  onDiscountPress: () => void;
  onTaxPress: () => void;
  onPaymentsPress: () => void;
}

const withRate = (intl: IntlShape, label: string, rate: number | null | undefined) =>
  `${label} (${formatPercentage(intl, rate)})`;

export const InvoiceTotalsSection = observer(
  ({
    invoice: { setting, payments },
    amounts,
    docType,
    onDiscountPress,
    onTaxPress,
    onPaymentsPress,
  }: InvoiceTotalsSectionProps) => {
    const intl = useIntl();
    const format = intl.formatMessage;
    const { taxType } = setting ?? {};
    const isDeducted = taxType === TaxTypes.TAX_DEDUCTED;

    const discountLabel = format(invoiceMessages.discountLabel);
    const taxLabel =
      isDeducted || taxType === TaxTypes.TAX_SUBTOTAL
        ? withRate(
            intl,
            setting?.taxLabel || format(invoiceMessages.taxLabelPlaceholder),
            setting?.taxRate,
          )
        : format(invoiceMessages.taxLabelPlaceholder);
    const paidDate = getPaidDate(payments);
    const paidDay = paidDate && formatDate(intl, localeStore.dateFormat, paidDate);

    return (
      <Section>
        <Amount
          label={
            setting?.discountType === DiscountTypes.DISCOUNT_PERCENTAGE
              ? withRate(intl, discountLabel, setting.discountRate)
              : discountLabel
          }
          amount={amounts.discount.eq(0) ? amounts.discount : amounts.discount.neg()}
          accessibilityLabel="Invoice change discount"
          onPress={onDiscountPress}
        />
        {amounts.shipping.eq(0) ? null : (
          <Amount label={format(invoiceMessages.shippingLabel)} amount={amounts.shipping} />
        )}
        <Amount
          label={taxLabel}
          // Nothing deducted is plain 0, not minus 0.
          amount={isDeducted && !amounts.tax.eq(0) ? amounts.tax.neg() : amounts.tax}
          accessibilityLabel={`Invoice change ${taxLabel}`}
          onPress={setting ? onTaxPress : undefined}
        />
        {amounts.paidSurcharge.gt(0) ? (
          <Amount
            label={format(invoiceMessages.processingSurcharge)}
            amount={amounts.paidSurcharge}
          />
        ) : null}
        <Amount
          label={format(invoiceMessages.totalLabel)}
          amount={amounts.totalWithPaidSurcharge}
          testID="invoiceTotal"
        />
        {docType === DocTypes.DOCTYPE_INVOICE ? (
          <Amount
            label={
              paidDay
                ? `${format(invoiceMessages.paid)} (${paidDay})`
                : format(invoiceMessages.payments)
            }
            amount={amounts.paid}
            accessibilityLabel="Invoice change payments"
            onPress={onPaymentsPress}
          />
        ) : null}
        <Row
          strong
          left={<StrongRowText>{format(invoiceMessages.balanceDueLabel)}</StrongRowText>}
          right={
            <StrongRowText testID="invoiceBalanceDue">
              {formatCurrency(amounts.balance)}
            </StrongRowText>
          }
        />
      </Section>
    );
  },
);

interface AmountProps {
  label: string;
  amount: Big;
  accessibilityLabel?: string;
  onPress?: () => void;
  testID?: string;
}

const Amount = observer(({ label, amount, testID, ...row }: AmountProps) => (
  <Row
    {...row}
    separator
    clickable={row.onPress !== undefined}
    left={<Text>{label}</Text>}
    right={<Text testID={testID}>{formatCurrency(amount)}</Text>}
  />
));
