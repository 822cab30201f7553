import { useIntl } from 'react-intl';
import { NavigationRow } from '../../../components/rows';
import { PlaceholderText, Text } from '../../../components/text';
import { withColon } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { PaymentInstructions } from '../../../models/settings';

/** In the order in which they are listed. */
const names = {
  paypalEmail: invoiceMessages.paymentMethodPaypal,
  cheque: invoiceMessages.paymentMethodCheque,
  bank: invoiceMessages.paymentInstructionsLabel,
  other: invoiceMessages.paymentMethodOther,
} as const;

interface PaymentInstructionsProps {
  paymentInstructions: PaymentInstructions;
  onPress: () => void;
}

export function InvoicePaymentInstructions({
  paymentInstructions,
  onPress,
}: PaymentInstructionsProps) {
  const { formatMessage } = useIntl();
  const given = (Object.keys(names) as (keyof typeof names)[])
    .filter(name => paymentInstructions[name])
    .map(name => formatMessage(names[name]));
  return (
    <NavigationRow
      separator
      accessibilityLabel="Invoice change payment instructions"
      onPress={onPress}
      left={
        given.length > 0 ? (
          <Text>{`${withColon(formatMessage(invoiceMessages.payment))} ${given.join(', ')}`}</Text>
        ) : (
          <PlaceholderText>
            {formatMessage(invoiceMessages.paymentInstructionsTitle)}
          </PlaceholderText>
        )
      }
    />
  );
}
