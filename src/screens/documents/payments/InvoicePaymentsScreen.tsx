import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { animateNextLayoutChange } from '../../../components/animateNextLayoutChange';
import { ask } from '../../../components/ask';
import { ScreenScrollView } from '../../../components/containers';
import { HorizontalSeparator, Row, Section, StrongRowText } from '../../../components/rows';
import { PlaceholderText, SecondaryText, Text } from '../../../components/text';
import type { DocTypes } from '../../../domain/docTypes';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import { RInvoice, type RInvoicePayment, useRecord } from '../../../models/database';
import { isPaidOnline } from '../../../models/documents/payments';
import { calculate, updateTotals } from '../../../models/documents/totals';
import type { ScreenProps } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { withOrigin } from '../../../navigation/unfinishedForm';
import { type PlacedPayment, withPayment } from './paymentForm';

type Props = ScreenProps<'InvoicePaymentsScreen'>;

export const invoicePaymentsNavigationOptions = ({ route, navigation }: Props) =>
  subScreenHeader({
    title: invoiceMessages.payments,
    backLabel: 'Invoice payments back',
    route: { params: { onBack: () => navigation.goBack(), ...route.params } },
  });

export const InvoicePaymentsScreen = observer(({ navigation, route: { params } }: Props) => {
  const intl = useIntl();
  const text = intl.formatMessage;
  const { invoice, onSubmit } = params;

  // A client may pay, or another device record a payment, while this is open.
  const stored = useRecord(RInvoice, invoice.remoteId);
  useEffect(() => {
    if (stored) navigation.setParams({ invoice: stored });
  }, [stored, navigation]);

  // The form of a payment stays open while the list changes.
  const latest = useRef(invoice.payments);
  latest.current = invoice.payments;

  const change = async (payments: RInvoicePayment[], known: RInvoicePayment[]) =>
    navigation.setParams({ invoice: updateTotals(await onSubmit(payments, known)) });

  const onUpdatePayment = (typed: PlacedPayment) =>
    change(withPayment(latest.current, typed, invoice.payments), latest.current);

  const onDelete = async ({ index, amount }: PlacedPayment, goBack = false) => {
    const isConfirmed = await ask(intl, {
      message: amount
        ? text(invoiceMessages.deletePaymentMessage, { amount: formatCurrency(amount) })
        : text(invoiceMessages.deletePaymentMessageGeneric),
      yes: appMessages.delete,
      isDestructive: true,
    });
    if (!isConfirmed) return;
    if (!goBack) animateNextLayoutChange();
    await change(
      invoice.payments.filter((_, place) => place !== index),
      invoice.payments,
    );
    if (goBack) navigation.goBack();
  };

  const edit = (payment: Partial<PlacedPayment>, typed?: object) =>
    navigation.navigate(
      'InvoicePaymentScreen',
      withOrigin(
        { payment, onBack: () => navigation.goBack(), onSubmit: onUpdatePayment, onDelete },
        {
          documentId: invoice.remoteId,
          docType: invoice.docType as DocTypes,
          screen: 'InvoicePaymentScreen',
          typed,
        },
      ),
    );

  const reopen = useRef(() => {
    if (!params.typed) return;
    const { index } = params.typed as PlacedPayment;
    const known = index === undefined ? undefined : invoice.payments[index];
    edit(known ? { ...known, index } : {}, params.typed);
  });
  useEffect(() => reopen.current(), []);

  const count = invoice.payments.length;
  // The fee that a client paid for paying online is part of both the total and the payments.
  const { totalWithPaidSurcharge, paid, balance } = calculate(invoice);
  return (
    <ScreenScrollView>
      <Section>
        <Row
          strong
          separator
          left={<StrongRowText>{text(invoiceMessages.totalLabel)}</StrongRowText>}
          right={<StrongRowText>{formatCurrency(totalWithPaidSurcharge)}</StrongRowText>}
        />
        {invoice.payments.map((payment, index) => (
          <PaymentRow
            // Only its place tells one payment from another.
            key={`${index} ${count}`}
            payment={payment}
            separator={index < count - 1}
            onPress={() => edit({ ...payment, index })}
            onLongPress={
              isPaidOnline(payment) ? undefined : () => void onDelete({ ...payment, index })
            }
          />
        ))}
        {count > 0 ? <HorizontalSeparator /> : null}
        <Row
          clickable
          accessibilityLabel="New payment"
          onPress={() => edit({})}
          left={<PlaceholderText>{text(invoiceMessages.addPaymentLabel)}</PlaceholderText>}
          right={<PlaceholderText>{formatCurrency(0)}</PlaceholderText>}
        />
        <Row
          strong
          separator
          left={<StrongRowText>{text(invoiceMessages.paid)}</StrongRowText>}
          right={<StrongRowText>{formatCurrency(paid)}</StrongRowText>}
        />
        <Row
          left={<Text>{text(invoiceMessages.balanceDueLabel)}</Text>}
          right={<Text>{formatCurrency(balance)}</Text>}
        />
      </Section>
    </ScreenScrollView>
  );
});

interface PaymentRowProps {
  payment: RInvoicePayment;
  separator: boolean;
  onPress: () => void;
  onLongPress: (() => void) | undefined;
}

const PaymentRow = observer(({ payment: { amount, date, notes }, ...row }: PaymentRowProps) => {
  const intl = useIntl();
  return (
    <Row
      {...row}
      clickable
      accessibilityLabel={formatCurrency(amount)}
      left={
        <>
          <Text>
            {date
              ? formatDate(intl, localeStore.dateFormat, date)
              : intl.formatMessage(invoiceMessages.noDate)}
          </Text>
          {notes ? (
            <SecondaryText numberOfLines={3} ellipsizeMode="tail">
              {notes}
            </SecondaryText>
          ) : null}
        </>
      }
      right={<Text>{formatCurrency(amount)}</Text>}
    />
  );
});
