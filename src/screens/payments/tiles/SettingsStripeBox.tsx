/*
 * Shows Stripe in the settings, with the view chosen by the account's status in the shared store.
 * An account that can take payments gets a switch for all documents, or a mismatch box in its
 * place, and a button to the Stripe dashboard. Blocked accounts show their details without that
 * switch or button. A press writes through the payments store, and the boxes redraw from what the
 * Stripe store then says.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { HorizontalSeparator } from '../../../components/containers';
import { StripeStatusCode } from '../../../domain/payability/stripe';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentsProviderNames } from '../../../payments/accounts/paymentMethods';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import { openStripeDashboard } from '../../../payments/accounts/providerPages';
import { succeedsOnline } from '../../../payments/kit/serviceFailures';
import { ManageAccountButton, SettingsAccountDetailsSection } from './pieces';
import { DescriptionText, StripeBaseBox, StripeWarning } from './stripePieces';
import {
  StripeBlockedBox,
  StripeCurrencyMismatchBox,
  StripeInitialBox,
  StripePendingBox,
  StripePendingVerificationBox,
} from './stripeTiles';
import { AcceptingIcon, AttentionIcon, TileSwitch } from './TileFrame';
import { useTileEvents } from './useTileEvents';

const provider = PaymentProvider.stripe;

/**
 * An observer of its own, so the boxes can pass it along as bottom content and it still follows
 * changes of the account.
 */
const ConnectedAccount = observer(function ConnectedAccount() {
  return (
    <SettingsAccountDetailsSection
      email={stripeStore.stripePrimaryEmail}
      merchantId={stripeStore.stripeMerchantId}
      currency={stripeStore.stripePrimaryCurrency}
    />
  );
});

const componentOf = (isOn: boolean) =>
  isOn ? PaymentEventComponent.tileGlobalEnabled : PaymentEventComponent.tileGlobalDisabled;

/** Switches Stripe for all documents, at once. */
const AccountToggleBox = observer(function AccountToggleBox({
  status,
}: {
  /**
   * The two statuses in which payments are taken; the second adds a warning and changes the icon,
   * but the switch works the same.
   */
  status: StripeStatusCode.ACCEPTING | StripeStatusCode.RESTRICTED_SOON;
}) {
  const isOn = stripeStore.isStripeEnabled;
  const isThreatened = status === StripeStatusCode.RESTRICTED_SOON;
  const tell = useTileEvents(provider, componentOf(isOn), { stripeStatus: status });
  const toggle = () => {
    // Sent before the update and whatever its outcome: a press while off reports the enabled
    // component.
    tell(componentOf(!isOn));
    // Unlike PayPal, switching off asks nothing first: both directions go through this one call
    // with the opposite of the value drawn.
    void succeedsOnline(() =>
      paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(
        !isOn,
        PaymentsProviderNames.STRIPE,
      ),
    );
  };
  return (
    <>
      <StripeBaseBox
        icon={isThreatened ? <AttentionIcon /> : <AcceptingIcon />}
        actionElement={<TileSwitch provider={provider} isOn={isOn} onPress={toggle} />}
        onPress={toggle}
        description={<DescriptionText />}
        separator
        bottomContent={<ConnectedAccount />}
      />
      {isThreatened ? (
        <>
          <StripeWarning status={status} tell={tell} />
          <HorizontalSeparator />
        </>
      ) : null}
    </>
  );
});

export const StripeAcceptingBox = () => <AccountToggleBox status={StripeStatusCode.ACCEPTING} />;
export const StripeRestrictedSoonBox = () => (
  <AccountToggleBox status={StripeStatusCode.RESTRICTED_SOON} />
);

/**
 * Also shown while verification is pending, and its events then carry a component of their own.
 */
export const ManageStripeAccount = observer(function ManageStripeAccount() {
  const { formatMessage } = useIntl();
  const tell = useTileEvents(
    provider,
    stripeStore.isStripePendingVerification
      ? PaymentEventComponent.manageAccountPendingVerification
      : PaymentEventComponent.manageAccount,
  );
  return (
    <ManageAccountButton
      manageAccountText={formatMessage(paymentsMessage.manageStripeAccount)}
      handlePress={() => {
        tell();
        // The account may have changed in the dashboard, so the callback fetches the status anew;
        // a different status then leads SettingsStripeBox to another view.
        openStripeDashboard({ callback: () => void stripeStore.updateStripeStatus() });
      }}
    />
  );
});

/**
 * A plain function that reads the store when called. Call it while an observer renders, as both
 * boxes below do, or a change won't redraw them. With Stripe off it gives false even if the
 * currencies differ, so the switch stays within reach.
 */
const hasMismatch = () => stripeStore.isStripeEnabled && stripeStore.hasStripeCurrencyMismatch;

export const StripeSettingsAcceptingBox = observer(function StripeSettingsAcceptingBox() {
  return (
    <>
      {hasMismatch() ? <StripeCurrencyMismatchBox /> : <StripeAcceptingBox />}
      <HorizontalSeparator />
      <ManageStripeAccount />
    </>
  );
});

/**
 * The separator sits elsewhere than in the accepting view: the toggle box already ends with one
 * after its warning, so here it follows the button instead.
 */
export const StripeSettingsRestrictedSoonBox = observer(function StripeSettingsRestrictedSoonBox() {
  return hasMismatch() ? (
    <>
      <StripeCurrencyMismatchBox />
      <ManageStripeAccount />
    </>
  ) : (
    <>
      <StripeRestrictedSoonBox />
      <ManageStripeAccount />
      <HorizontalSeparator />
    </>
  );
});

/**
 * The account details stay visible under the blocked notice, so the user can see which account is
 * meant. The restricted box below does the same with its own status.
 */
export const StripeSettingsRejectedBox = () => (
  <StripeBlockedBox
    status={StripeStatusCode.REJECTED}
    bottomContent={<ConnectedAccount />}
    separator
  />
);
export const StripeSettingsRestrictedBox = () => (
  <StripeBlockedBox
    status={StripeStatusCode.RESTRICTED}
    bottomContent={<ConnectedAccount />}
    separator
  />
);

/** Stripe in the settings. */
export const SettingsStripeBox = observer(function SettingsStripeBox() {
  switch (stripeStore.stripeStatus.stripe.stripeStatus) {
    case StripeStatusCode.INITIAL:
      return <StripeInitialBox />;
    case StripeStatusCode.PENDING:
      return <StripePendingBox />;
    // The dashboard button is offered in this state as well, unlike in the initial and pending
    // ones, which stand alone.
    case StripeStatusCode.PENDING_VERIFICATION:
      return (
        <>
          <StripePendingVerificationBox />
          <ManageStripeAccount />
        </>
      );
    case StripeStatusCode.REJECTED:
      return <StripeSettingsRejectedBox />;
    case StripeStatusCode.RESTRICTED:
      return <StripeSettingsRestrictedBox />;
    case StripeStatusCode.RESTRICTED_SOON:
      return <StripeSettingsRestrictedSoonBox />;
    case StripeStatusCode.ACCEPTING:
      return <StripeSettingsAcceptingBox />;
    // Any other status leaves the place of the tile empty.
    default:
      return null;
  }
});
