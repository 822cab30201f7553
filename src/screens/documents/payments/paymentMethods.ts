import type { IntlShape } from 'react-intl';
import { Keyboard } from 'react-native';
import { showActionSheet } from '../../../components/actionSheet';
import { appMessages, invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import { PaymentMethod } from '../../../models/documents/record';

const offered: readonly (readonly [PaymentMethod, MessageDefinition])[] = [
  [PaymentMethod.BANK, invoiceMessages.paymentMethodBank],
  [PaymentMethod.CARD, invoiceMessages.paymentMethodCard],
  [PaymentMethod.CASH, invoiceMessages.paymentMethodCash],
  [PaymentMethod.CHECK, invoiceMessages.paymentMethodCheque],
  [PaymentMethod.CREDIT_CARD, invoiceMessages.paymentMethodCreditCard],
  [PaymentMethod.DEBIT, invoiceMessages.paymentMethodDebit],
  [PaymentMethod.MOBILE_PAYMENT_APP, invoiceMessages.mobilePaymentApp],
  [PaymentMethod.OTHER, invoiceMessages.paymentMethodOther],
];

/** The methods that a payment can be recorded with, in the order in which they are offered. */
export const paymentMethodValues: readonly PaymentMethod[] = offered.map(([method]) => method);

/** The choices of a method sheet: the methods' labels, then Cancel. */
export const paymentMethodStrings = (intl: IntlShape): string[] =>
  [...offered.map(([, label]) => label), appMessages.cancel].map(label =>
    intl.formatMessage(label),
  );

export const paymentMethodsListCancelButtonIndex = offered.length;

/** Asks with which method something was paid; nothing when the user thinks better of it. */
export async function choosePaymentMethod(intl: IntlShape): Promise<PaymentMethod | undefined> {
  Keyboard.dismiss();
  const index = await showActionSheet({
    title: intl.formatMessage(invoiceMessages.selectMethodTitle),
    options: paymentMethodStrings(intl),
    cancelButtonIndex: paymentMethodsListCancelButtonIndex,
  });
  return index === undefined ? undefined : paymentMethodValues[index];
}

/** What a recorded payment says of its method. Payments made online carry methods that nobody can choose. */
export const RecordedPaymentMethodMap: Readonly<Record<string, MessageDefinition>> = {
  card: invoiceMessages.paymentMethodCard,
  cash: invoiceMessages.paymentMethodCash,
  check: invoiceMessages.paymentMethodCheque,
  bank: invoiceMessages.paymentMethodBank,
  creditCard: invoiceMessages.creditCard,
  paypal: invoiceMessages.paymentMethodPaypal,
  stripe: invoiceMessages.paymentMethodStripe,
  cheque: invoiceMessages.paymentMethodCheque,
  mobilePaymentApp: invoiceMessages.mobilePaymentApp,
  peerToPeer: invoiceMessages.paymentMethodPeerToPeer,
  pointOfSale: invoiceMessages.paymentMethodPOS,
  debit: invoiceMessages.paymentMethodDebit,
  other: invoiceMessages.paymentMethodOther,
};

export const recordedMethodLabel = (method: string | null | undefined): MessageDefinition =>
  (method && Object.hasOwn(RecordedPaymentMethodMap, method)
    ? RecordedPaymentMethodMap[method]
    : undefined) ?? invoiceMessages.paymentMethodOther;

/** A chosen method under the name by which the sheet offers it; others as recorded payments name them. */
export const pickerLabel = (method: string): MessageDefinition =>
  offered.find(([value]) => value === method)?.[1] ?? recordedMethodLabel(method);
