import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  NavigationRow,
  Row,
  Section,
  SectionTitleText,
  StrongRowText,
} from '../../../components/rows';
import { LargeSecondaryText, SecondaryText, Text } from '../../../components/text';
import {
  getInvoiceBalance,
  getInvoiceTotalWithPaidSurcharge,
  getNearestUpcomingPayment,
  getPaidAmount,
  getRemainingBalance,
} from '../../../domain/calculation';
import { PaymentTypes } from '../../../domain/docTypes';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import { type RInvoice, type RPayment, useResults } from '../../../models/database';
import {
  getCompletedPayments,
  getPaymentsByInvoiceRemoteId,
  getUpcomingPayments,
  parseRealmPayments,
} from '../../../models/documents/payments';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import { navigate } from '../../../navigation/navigationService';
import { getToday } from '../../../platform/today';
import { isInvoiceHasBeenPaid } from '../../../payments/kit/documentMethods';
import { SmallGreenText } from '../../../payments/kit/texts';
import { recordedMethodLabel } from './paymentMethods';
import { amountOfPlan } from './planForm';

interface SectionProps {
  invoice: RInvoice;
}

/** The editor's way to an invoice's payments. */
export function PaymentSchedulingSection({ onPress }: { onPress: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <Section>
      <NavigationRow onPress={onPress}>
        <View style={{ flex: 1 }}>
          <SectionTitleText>{formatMessage(invoiceMessages.paymentScheduling)}</SectionTitleText>
          <SecondaryText>
            {formatMessage(invoiceMessages.manageDepositUpcomingPaymentsAnd)}
          </SecondaryText>
        </View>
      </NavigationRow>
    </Section>
  );
}

const startOfDay = (time: Date) => new Date(time).setHours(0, 0, 0, 0);

const dateText = (intl: ReturnType<typeof useIntl>, label: MessageDefinition, date: Date) =>
  `${intl.formatMessage(label)} ${formatDate(intl, localeStore.dateFormat, date)}`;

const OneLine = ({
  children,
  ...props
}: {
  children: ReactNode;
  testID?: string;
  style?: object;
}) => (
  <SecondaryText numberOfLines={1} ellipsizeMode="tail" {...props}>
    {children}
  </SecondaryText>
);

/** What was asked for, what came in and what is due next. */
export const InvoiceTotalSection = observer(({ invoice }: SectionProps) => {
  const intl = useIntl();
  const { formatMessage } = intl;
  const payments = parseRealmPayments(useResults(getPaymentsByInvoiceRemoteId(invoice.remoteId)));
  const document = invoiceToUniversalInvoice(invoice);
  const balance = getInvoiceBalance(document, payments);
  const next = getNearestUpcomingPayment(payments);
  const isPastDue = Boolean(next?.dueDate) && startOfDay(next!.dueDate!) < startOfDay(getToday());

  const rows = [
    [invoiceMessages.paid, getPaidAmount({ payments })],
    [invoiceMessages.amountRemaining, getRemainingBalance(document, payments)],
  ] as const;
  return (
    <Section>
      <Row
        strong
        separator
        left={<StrongRowText>{formatMessage(invoiceMessages.invoiceTotal)}</StrongRowText>}
        right={
          <StrongRowText>
            {formatCurrency(getInvoiceTotalWithPaidSurcharge(document, payments))}
          </StrongRowText>
        }
      />
      {rows.map(([label, amount]) => (
        <Row
          key={label.id}
          left={<Text>{formatMessage(label)}</Text>}
          right={<Text>{formatCurrency(amount)}</Text>}
        />
      ))}
      <Row
        left={
          <>
            <Text testID="due-label">
              {next?.label
                ? formatMessage(invoiceMessages.namedPaymentDue, { name: next.label })
                : formatMessage(invoiceMessages.balanceDueLabel)}
            </Text>
            {balance.gt(0) && next?.dueDate ? (
              <OneLine testID="due-date" style={isPastDue ? { color: '#DC2626' } : undefined}>
                {dateText(
                  intl,
                  isPastDue ? invoiceMessages.pastDue : invoiceMessages.due,
                  next.dueDate,
                )}
              </OneLine>
            ) : null}
            {isInvoiceHasBeenPaid(invoice) ? (
              <SmallGreenText testID="invoice-has-been-paid">
                {formatMessage(invoiceMessages.thisInvoiceHasBeenPaid)}
              </SmallGreenText>
            ) : null}
          </>
        }
        right={<Text>{formatCurrency(balance)}</Text>}
      />
    </Section>
  );
});

/** A row for something that isn't there yet. */
function AddRow({
  label,
  testID,
  onPress,
}: {
  label: MessageDefinition;
  testID: string;
  onPress: () => void;
}) {
  return (
    <Row
      clickable
      separator="top"
      testID={testID}
      onPress={onPress}
      left={<LargeSecondaryText>{useIntl().formatMessage(label)}</LargeSecondaryText>}
      right={<LargeSecondaryText>{formatCurrency(0)}</LargeSecondaryText>}
    />
  );
}

const isDeposit = ({ paymentType }: RPayment) => paymentType === PaymentTypes.DEPOSIT;

/** The deposit and the parts that are still to come. */
export const UpcomingPaymentsSection = observer(({ invoice }: SectionProps) => {
  const intl = useIntl();
  const upcoming = useResults(getUpcomingPayments(invoice.remoteId)).toArray();
  const completed = useResults(getCompletedPayments(invoice.remoteId)).toArray();
  const isPaid = isInvoiceHasBeenPaid(invoice);
  if (isPaid && upcoming.length === 0) return null;

  const document = invoiceToUniversalInvoice(invoice);
  const canAskDeposit = !isPaid && completed.length === 0 && !upcoming.some(isDeposit);
  return (
    <Section testID="upcoming-payment-section">
      <Row
        strong
        left={<StrongRowText>{intl.formatMessage(invoiceMessages.upcomingPayments)}</StrongRowText>}
      />
      {canAskDeposit ? (
        <AddRow
          label={invoiceMessages.requestADeposit}
          testID="request-deposit"
          onPress={() => navigate('ManagePaymentScreen', { invoice, isDeposit: true })}
        />
      ) : null}
      {upcoming.map(payment => (
        <Row
          key={payment.objectId}
          clickable
          separator="top"
          onPress={() =>
            navigate('ManagePaymentScreen', { invoice, isDeposit: isDeposit(payment), payment })
          }
          left={
            <>
              <Text>{payment.label}</Text>
              {payment.dueDate ? (
                <OneLine>{dateText(intl, invoiceMessages.due, payment.dueDate)}</OneLine>
              ) : null}
            </>
          }
          right={<Text>{formatCurrency(amountOfPlan(document, payment))}</Text>}
        />
      ))}
      {isPaid ? null : (
        <AddRow
          label={invoiceMessages.addUpcomingPayment}
          testID="add-upcoming-payment"
          onPress={() => navigate('ManagePaymentScreen', { invoice })}
        />
      )}
    </Section>
  );
});

/** What came in so far. */
export const PaymentHistorySection = observer(({ invoice }: SectionProps) => {
  const intl = useIntl();
  const completed = useResults(getCompletedPayments(invoice.remoteId)).toArray();
  return (
    <Section testID="payment-history-section">
      <Row
        strong
        left={<StrongRowText>{intl.formatMessage(invoiceMessages.paymentHistory)}</StrongRowText>}
      />
      {completed.map(payment => (
        <Row
          key={payment.objectId}
          clickable
          separator="top"
          onPress={() => navigate('ManageHistoricalPaymentScreen', { invoice, payment })}
          left={
            <>
              <Text testID="payment-method">
                {intl.formatMessage(recordedMethodLabel(payment.method))}
              </Text>
              {payment.date ? (
                <OneLine>{dateText(intl, invoiceMessages.paid, payment.date)}</OneLine>
              ) : null}
            </>
          }
          right={<Text>{formatCurrency(payment.amount ?? 0)}</Text>}
        />
      ))}
      <AddRow
        label={invoiceMessages.recordPayment}
        testID="record-payment"
        onPress={() => navigate('ManageHistoricalPaymentScreen', { invoice })}
      />
    </Section>
  );
});
