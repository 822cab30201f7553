import { type IntlShape, useIntl } from 'react-intl';
import { getIntlCurrency } from '../../domain/money';
import type { Maybe } from '../../domain/universalInvoice';
import { appMessages } from '../../i18n/messages/appMessages';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { type PaymentMethodRecord, PaymentsProviderNames } from '../accounts/paymentMethods';
import { paymentsStore as theStore, type PaymentsStore } from '../accounts/paymentsStore';

interface FeeAmount {
  paymentsStore: Pick<PaymentsStore, 'paypalStore' | 'stripeStore'>;
  /** Whose account's currency the amount is in */
  provider?: string;
  amount: Maybe<number>;
}

function currencyOf({ paymentsStore, provider }: FeeAmount): string {
  const { paypalStore, stripeStore } = paymentsStore;
  const currency =
    provider === PaymentsProviderNames.STRIPE
      ? stripeStore.stripePrimaryCurrency
      : provider === PaymentsProviderNames.PAYPAL
        ? paypalStore.paypalAccountCurrency
        : undefined;
  return (currency || 'usd').toUpperCase();
}

const formatFee =
  ({ locale }: IntlShape) =>
  (fee: FeeAmount): string =>
    fee.amount
      ? getIntlCurrency({
          number: fee.amount,
          currencyCode: currencyOf(fee),
          localeCode: locale,
          leastPrecision: Number.isInteger(fee.amount) ? 0 : 2,
        })
      : '';

/** Writes what providers charge, $15 or $0.30; no amount is no text. */
export const usePaymentsFormatCurrency = () => formatFee(useIntl());

type Method = Pick<PaymentMethodRecord, 'provider' | 'description' | 'fees'>;

function describeFees(intl: IntlShape, methods: readonly Method[]): string {
  const say = intl.formatMessage;
  if (methods.length === 0) return say(paymentsMessage.lowProcessingFees);

  const money = formatFee(intl);
  const feeText = ({ fees: { percentage, fixedAmount, maxAmount }, provider }: Method) => {
    const amount = (amount: Maybe<number>) => money({ paymentsStore: theStore, provider, amount });
    const fixed = fixedAmount ? ` + ${amount(fixedAmount)}` : '';
    const most = maxAmount
      ? ` ${say(paymentsMessage.perPayment)} (${amount(maxAmount)} ${say(appMessages.max).toLowerCase()})`
      : '';
    return `${percentage}%${fixed}${most}`;
  };

  const groups = new Map<string, [Method, ...Method[]]>();
  for (const method of methods) {
    const currency = currencyOf({ paymentsStore: theStore, provider: method.provider, amount: 0 });
    const key = `${currency} ${JSON.stringify(method.fees)}`;
    const group = groups.get(key);
    if (group) group.push(method);
    else groups.set(key, [method]);
  }

  const and = say(appMessages.and);
  const described = Array.from(groups.values(), group => {
    const names = group.map(({ description }) => description);
    const last = names.pop();
    // "Visa and Mastercard" before another name would make two "and"s.
    const others = names.join(', ').replace(' and ', ', ');
    return `${others ? `${others} ${and} ` : ''}${last} ${say(appMessages.at)} ${feeText(group[0])}`;
  });
  const last = described.pop();
  const others = described.length > 0 ? `${described.join(', ')}, ${and} ` : '';
  return `${say(paymentsMessage.noHiddenFees)}. ${others}${last}`;
}

/** Says in a sentence what the payment methods cost; those of one price are named together. */
export function useFormatProviderFees() {
  const intl = useIntl();
  return {
    generateFeeDescription: (methods: readonly Method[]): string => describeFees(intl, methods),
  };
}
