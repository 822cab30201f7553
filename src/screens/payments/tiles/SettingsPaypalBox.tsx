/*
 * Shows PayPal in the settings, where the switch holds for all documents. The tile gets the
 * accepting view as its content: the switch or a currency mismatch, followed by the button that
 * manages the account. Grey notices are added when payments are paused or when money waits for an
 * unfinished set-up. All of it reads the shared PayPal store, so a change there redraws the parts
 * that depend on it.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { HorizontalSeparator } from '../../../components/containers';
import { formatISOStringToLocalDate } from '../../../i18n/formatting';
import { settingsMessages } from '../../../i18n/messages/settingsMessages';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentsProviderNames } from '../../../payments/accounts/paymentMethods';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import { openPaypalDashboard } from '../../../payments/accounts/providerPages';
import { navigateTo } from '../../../seams/navigation';
import { DescriptionText, PaypalBaseBox, PaypalUpgradeACHFooter } from './paypalPieces';
import { PaypalCurrencyMismatchBox, PaypalTile } from './paypalTiles';
import {
  getDetailsTextForPOPending,
  getPOEmail,
  getPOPendingOrders,
} from '../../../payments/kit/pendingOrders';
import { succeedsOnline } from '../../../payments/kit/serviceFailures';
import { GreyWarningMessage, ManageAccountButton, SettingsAccountDetailsSection } from './pieces';
import { AcceptingIcon, TileSwitch } from './TileFrame';
import { useTileEvents } from './useTileEvents';

const provider = PaymentProvider.paypal;

/**
 * Components for the account-wide switch, not for a single document; used for the state drawn and
 * for the one a press asks for.
 */
const componentOf = (isOn: boolean) =>
  isOn ? PaymentEventComponent.tileGlobalEnabled : PaymentEventComponent.tileGlobalDisabled;

const toPaypalSettings = () => navigateTo('PaymentsScreen');

/**
 * Tells until when PayPal is paused and leads to the payments screen; without a pause it takes no
 * room.
 */
const PauseEnd = observer(function PauseEnd() {
  const { formatMessage } = useIntl();
  if (!paypalStore.isPaypalPaused) return null;
  const end = String(paypalStore.paypalStatus.paypal?.disableExpiresAfter);
  return (
    <GreyWarningMessage
      message={formatMessage(settingsMessages.paymentsPausedUntilTitle, {
        date: formatISOStringToLocalDate(end),
      })}
      action={toPaypalSettings}
      actionText={formatMessage(settingsMessages.paymentsSettings)}
    />
  );
});

/** Clients have paid already, and the money waits for the end of the set-up. */
const WaitingMoney = observer(function WaitingMoney() {
  const { formatMessage } = useIntl();
  const { paypal } = paypalStore.paypalStatus;
  const orders = getPOPendingOrders(paypal);
  const email = getPOEmail(paypal);
  // The notice needs both the orders and the address: two pending orders without an email show
  // nothing. Once the account accepts payments, it goes away even if orders are still listed.
  if (paypalStore.isPaypalAccepting || orders.length === 0 || !email) return null;
  return (
    <GreyWarningMessage
      message={getDetailsTextForPOPending({
        progressiveOnboardingPendingOrders: orders,
        progressiveOnboardingEmail: email,
      })}
      action={toPaypalSettings}
      actionText={formatMessage(settingsMessages.paymentsSettings)}
    />
  );
});

/** Switches PayPal for all documents: on at once, off by way of a screen that offers a pause instead. */
export const PaypalAcceptingBox = observer(function PaypalAcceptingBox({
  disabled,
}: {
  disabled?: boolean;
}) {
  const isOn = paypalStore.isPaypalEnabled;
  const tell = useTileEvents(provider, componentOf(isOn));
  const toggle = () => {
    // Switching off changes nothing in the store here; that is left to the confirm screen.
    // Switching on needs no question and starts the update directly.
    if (isOn) navigateTo('PaymentsConfirm');
    else {
      // Passed as a function, so the update starts inside succeedsOnline. The result is dropped,
      // and isOn changes only when the store does.
      void succeedsOnline(() =>
        paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(
          true,
          PaymentsProviderNames.PAYPAL,
        ),
      );
    }
    // Names the state the press asks for and doesn't wait for the update or for an answer on the
    // confirm screen.
    tell(componentOf(!isOn));
  };
  return (
    <>
      <PaypalBaseBox
        icon={<AcceptingIcon />}
        actionElement={
          <TileSwitch provider={provider} isOn={isOn} onPress={disabled ? undefined : toggle} />
        }
        onPress={toggle}
        description={<DescriptionText />}
        separator
        bottomContent={
          <SettingsAccountDetailsSection
            email={paypalStore.paypalAccountEmail}
            merchantId={paypalStore.paypalMerchantId}
            currency={paypalStore.paypalAccountCurrency}
          />
        }
      />
      <PauseEnd />
      <PaypalUpgradeACHFooter />
    </>
  );
});

export const ManagePaypalAccount = observer(function ManagePaypalAccount() {
  const { formatMessage } = useIntl();
  const tell = useTileEvents(provider, PaymentEventComponent.manageAccount);
  return (
    <ManageAccountButton
      manageAccountText={formatMessage(paymentsMessage.managePaypalAccount)}
      handlePress={() => {
        // Told before the dashboard opens, so the event doesn't depend on whether it can be
        // opened.
        tell();
        void openPaypalDashboard();
      }}
    />
  );
});

export const PaypalSettingsAcceptingBox = observer(function PaypalSettingsAcceptingBox() {
  // A mismatch counts only while PayPal is on. When it is off, the ordinary box appears with its
  // switch, so PayPal can be enabled; after that the mismatch box takes over. The button to manage
  // the account stays in both cases.
  const hasMismatch = paypalStore.isPaypalEnabled && paypalStore.hasPaypalCurrencyMismatch;
  return (
    <>
      {hasMismatch ? <PaypalCurrencyMismatchBox /> : <PaypalAcceptingBox />}
      <HorizontalSeparator />
      <ManagePaypalAccount />
    </>
  );
});

/** PayPal in the settings. */
export const SettingsPaypalBox = () => (
  <>
    <PaypalTile accepting={<PaypalSettingsAcceptingBox />} />
    <WaitingMoney />
  </>
);
