/*
 * Lists payment methods, each as a row with logos, description, fees and a switch. It holds no
 * choice of its own: both the row and its switch report the wanted status through
 * updatePaymentMethodStatus, and the new look comes back with paymentMethodsList. The fee line is
 * put together from the record's percentage and its optional fixed and highest amounts.
 */
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { ThemedSwitch } from '../../../components/form';
import { HorizontalSeparator, Row } from '../../../components/rows';
import { appMessages } from '../../../i18n/messages/appMessages';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import {
  type PaymentMethodRecord,
  PaymentMethodStatus,
} from '../../../payments/accounts/paymentMethods';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { usePaymentsFormatCurrency } from '../../../payments/kit/fees';
import {
  PaymentMethodDescriptionText,
  PaymentMethodDetails,
  PaymentMethodDetailsText,
  PaymentMethodHeaderText,
} from '../../../payments/kit/views';
import { useTrackPaymentMethodsViewedEvent } from '../../../payments/prompts';
import { LogoListComponent } from './LogoList';
import type { PaymentSelectorEventMeta } from './selectorEvents';

interface PaymentMethodsScreenProps {
  headerText: string;
  paymentMethodsList: readonly PaymentMethodRecord[];
  /**
   * Gets the status wanted, not a request to flip, so the same call made twice ends in the same
   * state.
   */
  updatePaymentMethodStatus: (id: string, isAllowed: boolean) => void;
  paymentSelectorEventMeta: PaymentSelectorEventMeta;
}

/** What a method costs: "2.90% + $0.30 per payment" or "1.00% per payment ($15 max)". */
function useFeeLine() {
  const intl = useIntl();
  const format = usePaymentsFormatCurrency();
  // A plain function, not a hook, so it may be called inside the loop over the methods; the hooks
  // it needs have run once above.
  return ({ provider, fees }: PaymentMethodRecord): string => {
    // The provider goes along with each amount, so the format can differ between methods in one
    // list.
    const money = (amount?: number | null) => format({ paymentsStore, provider, amount });
    // An amount that is absent has to come back as an empty string: the template below would print
    // undefined as a word.
    const fixed = money(fees.fixedAmount);
    const most = money(fees.maxAmount);
    const max = intl.formatMessage(appMessages.max).toLowerCase();
    // A percentage of 2.9 with "$0.30" gives "2.90% + $0.30", and then "per payment". With 1, no
    // fixed amount and "$15" at most, the parts are "1.00%", "per payment" and "($15 max)".
    // Without a maximum its part is left out of the list, so join adds no trailing space.
    return [
      `${fees.percentage.toFixed(2)}%${fixed && ` + ${fixed}`}`,
      intl.formatMessage(paymentsMessage.perPayment),
      ...(most ? [`(${most} ${max})`] : []),
    ].join(' ');
  };
}

// In the browser a click on the switch would go on to the row and flip it back.
const keepFromRow = {
  // Sits on the View around the switch, so the switch handles the click first and only its way up
  // to the row is cut.
  onClick: (event: { stopPropagation(): void }) => event.stopPropagation(),
} as object;

/** Lets the user choose how clients may pay; who shows it keeps the choice. */
export function PaymentMethodsScreen({
  headerText,
  paymentMethodsList,
  updatePaymentMethodStatus,
  paymentSelectorEventMeta,
}: PaymentMethodsScreenProps) {
  const feeLine = useFeeLine();
  // An empty list is not tracked as viewed.
  useTrackPaymentMethodsViewedEvent({
    isEligibleForTracking: paymentMethodsList.length > 0,
    paymentMethodsList,
    meta: paymentSelectorEventMeta,
  });
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <PaymentMethodDetails>
          <Row
            accessibilityLabel="Set Payment Methods that will be applied to all invoices"
            left={<PaymentMethodHeaderText>{headerText}</PaymentMethodHeaderText>}
          />
          {paymentMethodsList.length > 0 ? <HorizontalSeparator /> : null}
          {paymentMethodsList.map(method => {
            // The id is the row's key and what goes back to the parent, so it has to be unique in
            // the list.
            const { id, description, logo, status } = method;
            // Any status other than ALLOWED shows as switched off, and a press on such a row asks
            // for true.
            const isAllowed = status === PaymentMethodStatus.ALLOWED;
            return (
              <Row
                key={id}
                testID={`paymentMethod-${id}`}
                clickable
                // The switch itself is what the keyboard and screen readers reach.
                tabIndex={-1}
                onPress={() => updatePaymentMethodStatus(id, !isAllowed)}
                centerRight
                left={
                  <View style={{ gap: 4 }}>
                    <LogoListComponent logos={logo} size={{ width: 29, height: 19 }} />
                    <PaymentMethodDescriptionText>{description}</PaymentMethodDescriptionText>
                    <PaymentMethodDetailsText testID="PaymentMethodDetailsText">
                      {feeLine(method)}
                    </PaymentMethodDetailsText>
                  </View>
                }
                right={
                  <View {...keepFromRow}>
                    <ThemedSwitch
                      testID={`paymentMethod-${id}-switch`}
                      accessibilityLabel={`Switch ${description} payment method status`}
                      value={isAllowed}
                      onValueChange={next => updatePaymentMethodStatus(id, next)}
                    />
                  </View>
                }
              />
            );
          })}
        </PaymentMethodDetails>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
