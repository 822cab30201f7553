/*
 * Holds the PayPal parts that several tiles build on: the box with its logo, the line on ways to
 * pay, the account details and the bank transfer offer. The texts follow feature flags and the
 * observable PayPal store, so the components that read them are observers and redraw when either
 * changes the answer. A press on the offer is reported first and then handed to the payments store
 * as a prompt trigger.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { HorizontalSeparator } from '../../../components/containers';
import { useFlags } from '../../../diagnostics/flags';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { getACHFees, useIsACHUpgradeOffered } from '../../../payments/kit/achUpgrade';
import { PayPalLogo } from '../../../payments/kit/brands';
import { useIsPaypalVStripeVariantFlagEnabled } from '../../../payments/kit/flags';
import { PaymentsOnboardText } from '../../../payments/kit/texts';
import { type AccountDetails, GreyWarningMessage, SettingsAccountDetailsSection } from './pieces';
import { type BaseBoxProps, TileFrame } from './TileFrame';
import { useTileEvents } from './useTileEvents';

export const PaypalBaseBox = (props: BaseBoxProps) => (
  <TileFrame {...props} logo={<PayPalLogo />} />
);

/**
 * Must be called while an observer renders, as DescriptionText does, or changes in the store would
 * not redraw the text. Both flag hooks run before the first return, which keeps the order of hooks
 * the same on each render.
 */
function useWaysToPay() {
  const hasStripe = useIsPaypalVStripeVariantFlagEnabled();
  const flags = useFlags(['paypal_unbranded_ach', 'paypal_mobile_wallets']);
  // This flag outranks the rest: bank transfers and wallets go unmentioned even when the account
  // takes them.
  if (hasStripe) return paymentsMessage.paypalAndVenmo;
  // Being eligible for the upgrade is enough to be named here. With the bank transfer flag on, an
  // eligible account and the wallets flag off, the result is creditDebitPaypalVenmoAndACH.
  const hasACH =
    flags.paypal_unbranded_ach.enabled &&
    (paypalStore.isACHUpgradeEligible || paypalStore.isACHUpgradeAccepting);
  const hasWallets = flags.paypal_mobile_wallets.enabled && paypalStore.isPaypalWalletsAccepting;
  if (hasACH) {
    return hasWallets
      ? paymentsMessage.creditDebitPaypalVenmoACHAndWallets
      : paymentsMessage.creditDebitPaypalVenmoAndACH;
  }
  return hasWallets
    ? paymentsMessage.creditDebitPaypalAndWallets
    : paymentsMessage.creditDebitAndPaypal;
}

/** What clients can pay with. */
export const DescriptionText = observer(function DescriptionText() {
  const { formatMessage } = useIntl();
  return <PaymentsOnboardText>{formatMessage(useWaysToPay())}</PaymentsOnboardText>;
});

export const PaypalAcceptingDescription = (account: AccountDetails) => (
  <>
    <DescriptionText />
    <SettingsAccountDetailsSection {...account} />
  </>
);

/**
 * A component of its own, so that its event hook runs only while the offer is mounted.
 */
const ACHUpgradeOffer = observer(function ACHUpgradeOffer() {
  const { formatMessage } = useIntl();
  const tell = useTileEvents(PaymentProvider.paypal, PaymentEventComponent.tilePaypalACHUpgrade);
  return (
    <>
      <GreyWarningMessage
        message={formatMessage(paymentsMessage.paypalACHUpgradeMessage, getACHFees())}
        actionText={formatMessage(paymentsMessage.paypalACHUpgradeNow)}
        action={() => {
          tell();
          void paymentsStore.handlePromptTriggerAction(TriggerAction.PAYPAL_ONBOARD_BOX_CLICK);
        }}
      />
      <HorizontalSeparator />
    </>
  );
});

/** Offers to take bank transfers too, while the account can. */
export const PaypalUpgradeACHFooter = observer(function PaypalUpgradeACHFooter() {
  return useIsACHUpgradeOffered() ? <ACHUpgradeOffer /> : null;
});
