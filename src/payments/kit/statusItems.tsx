/*
 * Draws the payments entry of the settings for each state a PayPal account can be shown in. Most
 * items only choose texts, labels and an icon and leave the drawing to PaymentSettingItemLayout;
 * the one that starts the set-up fills Layout itself with a switch. Nothing here picks the state
 * or changes the account: the caller chooses the component and passes in what it needs, such as a
 * date, the account or a press handler.
 */
import { useIntl } from 'react-intl';
import { Row } from '../../components/containers';
import { KeptFromRow, ThemedSwitch } from '../../components/form';
import { BoldText, SecondaryText, Text } from '../../components/text';
import { formatISOStringToLocalDate } from '../../i18n/formatting';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import { staticIntl } from '../../i18n/staticIntl';
import type { PaypalAccount } from '../accounts/PaypalStore';
import { getDetailsTextForPOPending, getPOEmail, getPOPendingOrders } from './pendingOrders';
import {
  IconType,
  Layout,
  PaymentSettingItemLayout,
  usePaymentSettingContext,
} from './settingLayouts';

// Each shows one state of the user's PayPal account.

export function AcceptingSettingItem() {
  const { formatMessage } = useIntl();
  // With stripSetting on, the title is the plain "accept payments" text and the details message is
  // undefined. PaymentDetailsLayout then returns null, and PaymentActionLayout does so for the
  // same flag, which leaves the title row and the icons row. With it off, the entry has a
  // completion title, details and the way to the settings.
  const { stripSetting } = usePaymentSettingContext();
  return (
    <PaymentSettingItemLayout
      titleMessage={formatMessage(
        stripSetting
          ? settingsMessages.paymentsAcceptPayments
          : settingsMessages.paymentsSetupCompleteTitle,
      )}
      detailsMessage={
        stripSetting ? undefined : formatMessage(settingsMessages.paymentsSetupComplete)
      }
      iconType={IconType.SUCCESS}
      titleLabel="Payments accepting title"
      detailsLabel="Payment accepting details"
    />
  );
}

/**
 * Keeps the "accept payments" title, unlike the disabled and paused items with their "off" title;
 * the warning icon and the details tell that the account is closed.
 */
export function ClosedSettingItem() {
  const { formatMessage } = useIntl();
  return (
    <PaymentSettingItemLayout
      titleMessage={formatMessage(settingsMessages.paymentsAcceptPayments)}
      detailsMessage={formatMessage(settingsMessages.paymentsClosed)}
      iconType={IconType.WARNING}
      titleLabel="Payments closed title"
      detailsLabel="Payment closed details"
    />
  );
}

export function DisabledSettingItem() {
  const { formatMessage } = useIntl();
  return (
    <PaymentSettingItemLayout
      titleMessage={formatMessage(settingsMessages.paymentsOffTitle)}
      detailsMessage={formatMessage(settingsMessages.paymentsOff)}
      iconType={IconType.WARNING}
      titleLabel="Payments disabled title"
      detailsLabel="Payment disabled details"
    />
  );
}

/**
 * Shares title and closing text with DisabledSettingItem and adds the end of the pause. The
 * details are a view rather than a message because two texts of different weight are needed. The
 * date has to be an ISO string, as it is formatted to a local date before it enters the sentence.
 */
export function PauseSettingItem({ disableExpiresAfter }: { disableExpiresAfter: string }) {
  const { formatMessage } = useIntl();
  return (
    <PaymentSettingItemLayout
      titleMessage={formatMessage(settingsMessages.paymentsOffTitle)}
      detailsView={
        <>
          <BoldText>
            {formatMessage(settingsMessages.paymentsPausedUntilTitle, {
              date: formatISOStringToLocalDate(disableExpiresAfter),
            })}
          </BoldText>
          <SecondaryText>{formatMessage(settingsMessages.paymentsOff)}</SecondaryText>
        </>
      }
      iconType={IconType.WARNING}
      titleLabel="Payments paused title"
      detailsLabel="Payment paused details"
    />
  );
}

interface PendingProps {
  /**
   * May be missing; it is handed on as it is to getPOPendingOrders and getPOEmail, so both have to
   * accept undefined.
   */
  paypal?: PaypalAccount;
  /** The document on screen */
  currentInvoiceRemoteId?: string;
}

/**
 * Takes its title from staticIntl instead of useIntl, so it calls no hook of its own. The details
 * text is put together from the pending orders, the email and the document on screen.
 */
export const PendingSettingItem = ({ paypal, currentInvoiceRemoteId }: PendingProps) => (
  <PaymentSettingItemLayout
    titleMessage={staticIntl.formatMessage(settingsMessages.paymentsSetupIncompleteTitle)}
    detailsMessage={getDetailsTextForPOPending({
      progressiveOnboardingPendingOrders: getPOPendingOrders(paypal),
      progressiveOnboardingEmail: getPOEmail(paypal),
      currentInvoiceRemoteId,
    })}
    iconType={IconType.WARNING}
    titleLabel="Payments warning title"
    detailsLabel="Payment incomplete details"
  />
);

/** The switch stays off: it only starts the set-up. */
export function InitialSettingItem({ onPress }: { onPress: () => void }) {
  // Layout gets no details and no action here, so the row to the payment settings is missing
  // whatever stripSetting says. The row and the switch share one handler, which ignores the
  // switch's new value: a press can't turn the switch on by itself, because its value is fixed to
  // false.
  const { formatMessage } = useIntl();
  return (
    <Layout
      statusView={
        <Row
          clickable
          accessibilityLabel="Payments toggle container"
          onPress={onPress}
          centerRight
          left={
            <Text accessibilityLabel="Payments toggle title">
              {formatMessage(settingsMessages.paymentsAcceptPayments)}
            </Text>
          }
          right={
            <KeptFromRow>
              <ThemedSwitch
                value={false}
                accessibilityLabel="Payments toggle field"
                onValueChange={onPress}
              />
            </KeptFromRow>
          }
        />
      }
    />
  );
}
