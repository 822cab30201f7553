import { isEqual } from 'date-fns/isEqual';
import { startOfDay } from 'date-fns/startOfDay';
import type { IntlShape } from 'react-intl';
import { numberError, requiredError } from '../../../components/validators';
import { dateToString } from '../../../domain/dateTexts';
import { bigAmount } from '../../../domain/decimal';
import { PaymentModes, PaymentRates } from '../../../domain/docTypes';
import type { CalculationDocument, PaymentRecord } from '../../../domain/universalInvoice';
import { getUpcomingPaymentAmount } from '../../../domain/calculation';
import { formatCurrency, formatNumber, parseNumber } from '../../../i18n/formatting';
import { readTypedNumber } from '../../../i18n/numberInput';
import { invoiceMessages, validationMessages } from '../../../i18n/messages';
import type { PlainPayment } from '../../../models/documents/payments';

/** How much a payment is: a share of the document's total, or an amount as it was typed. */
export interface PlanValues {
  paymentMode: PaymentModes;
  paymentRate: number;
  paymentFlat: string;
}

/** Half of one plan and half of another would ask for an amount that nobody typed. */
export const planFields = ['paymentMode', 'paymentRate', 'paymentFlat'] as const;

export const rates = Object.values(PaymentRates);

export function planValuesOf(intl: IntlShape, payment: Partial<PlainPayment> = {}): PlanValues {
  const mode = (payment.paymentMode ?? PaymentModes.NONE) as PaymentModes;
  const value = payment.paymentValue;
  const isFlat = mode === PaymentModes.FLAT;
  return {
    paymentMode: mode,
    paymentRate: isFlat ? PaymentRates.PAYMENT_NONE : (value ?? PaymentRates.PAYMENT_NONE),
    paymentFlat: isFlat && value ? formatNumber(intl, value, 2) : '',
  };
}

function flatError(intl: IntlShape, typed: string, total: number | null): string | undefined {
  const field = intl.formatMessage(invoiceMessages.paymentAmount);
  if (!typed.trim()) return requiredError(intl, field);
  const amount = readTypedNumber(typed);
  if (!amount) return intl.formatMessage(validationMessages.invalidNumber);
  if (total !== null && bigAmount(amount).gt(bigAmount(total))) {
    return intl.formatMessage(invoiceMessages.amountExceeded, { total: formatCurrency(total) });
  }
  return bigAmount(amount).gt(0) ? undefined : numberError(intl, field);
}

/** What is wrong with the amount. `total` is the most that it may be, if there is such a limit. */
export function planErrors(
  intl: IntlShape,
  { paymentMode, paymentRate, paymentFlat }: PlanValues,
  total: number | null,
): Partial<Record<keyof PlanValues, string>> {
  switch (paymentMode) {
    case PaymentModes.FLAT:
      return { paymentFlat: flatError(intl, paymentFlat, total) };
    case PaymentModes.PERCENT: {
      const isOffered = paymentRate > 0 && rates.some(rate => rate === paymentRate);
      const field = intl.formatMessage(invoiceMessages.paymentAmount);
      return { paymentRate: isOffered ? undefined : requiredError(intl, field) };
    }
    default:
      return {
        paymentMode: requiredError(intl, intl.formatMessage(invoiceMessages.paymentTypeTitle)),
      };
  }
}

export const planOf = ({ paymentMode, paymentRate, paymentFlat }: PlanValues) => ({
  paymentMode,
  paymentValue: paymentMode === PaymentModes.FLAT ? parseNumber(paymentFlat) : paymentRate,
});

/** A picked day is reported as that day: as a time it would read as the day before, east of Greenwich. */
export const dayOrTime = (date: Date | null | undefined): string | undefined =>
  date && isEqual(date, startOfDay(date)) ? dateToString(date) : date?.toISOString();

/** The money that the payment stands for on this document, to the cent. */
export const amountOfPlan = (document: CalculationDocument, payment: Partial<PaymentRecord>) =>
  bigAmount(getUpcomingPaymentAmount(document, payment as PaymentRecord)).toNumber();
