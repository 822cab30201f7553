/*
 * Draws the Stripe tile for each stage before the account takes payments, for a blocked account
 * and for a currency mismatch. Choosing between them is up to the caller; no box here checks the
 * account's status. The set-up boxes take their press handler from useOnboarding, which raises the
 * onboarding trigger and reports the press, while a blocked account is led to Stripe's own page
 * and a mismatch to the currency prompt.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StripeStatusCode } from '../../../domain/payability/stripe';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { offerCurrencyFix } from './fixCurrency';
import { GreyWarningMessage } from './pieces';
import { DescriptionText, StripeBaseBox, StripeWarning } from './stripePieces';
import { AttentionIcon, TileLink, TileSwitch, WaitingIcon } from './TileFrame';
import { useTileEvents } from './useTileEvents';

// The tiles that the settings and the editor share.

const provider = PaymentProvider.stripe;

/** Leads into the set-up of Stripe, or on in it. */
function useOnboarding(component: PaymentEventComponent, stripeStatus: StripeStatusCode) {
  // The status goes along with the events as extra data. Each box passes a fixed one that has to
  // agree with its component name, since neither is read from the store.
  const tell = useTileEvents(provider, component, { stripeStatus });
  return () => {
    // Started without waiting for it, so the report of the press does not depend on how the prompt
    // ends.
    void paymentsStore.handlePromptTriggerAction(TriggerAction.STRIPE_ONBOARD_BOX_CLICK);
    tell();
  };
}

export const StripeInitialBox = observer(function StripeInitialBox() {
  const onPress = useOnboarding(PaymentEventComponent.tileInitial, StripeStatusCode.INITIAL);
  return (
    <StripeBaseBox
      actionElement={<TileSwitch provider={provider} onPress={onPress} />}
      onPress={onPress}
      description={<DescriptionText />}
    />
  );
});

export const StripePendingBox = observer(function StripePendingBox() {
  const { formatMessage } = useIntl();
  const onPress = useOnboarding(PaymentEventComponent.tilePending, StripeStatusCode.PENDING);
  return (
    <StripeBaseBox
      icon={<AttentionIcon />}
      actionElement={
        <TileLink
          provider={provider}
          text={formatMessage(paymentsMessage.finishSetup)}
          onPress={onPress}
        />
      }
      onPress={onPress}
      description={<DescriptionText />}
    />
  );
});

export const StripePendingVerificationBox = observer(function StripePendingVerificationBox() {
  const onPress = useOnboarding(
    PaymentEventComponent.tilePendingVerification,
    StripeStatusCode.PENDING_VERIFICATION,
  );
  // The set-up is finished but not yet checked, so the switch stays off under a waiting icon; a
  // press still raises the same onboarding trigger as in the earlier stages.
  return (
    <StripeBaseBox
      icon={<WaitingIcon />}
      actionElement={<TileSwitch provider={provider} onPress={onPress} />}
      onPress={onPress}
      description={<DescriptionText />}
      separator
    />
  );
});

/**
 * Takes no onPress, so a caller cannot make the box pressable by passing one through.
 */
interface BlockedProps {
  status: StripeStatusCode.REJECTED | StripeStatusCode.RESTRICTED;
  bottomContent?: ReactNode;
  separator?: boolean;
}

/** Only Stripe can unblock the account, so only the way there reacts. */
export const StripeBlockedBox = observer(function StripeBlockedBox({
  status,
  ...box
}: BlockedProps) {
  // Two statuses are possible here, so one test settles it. A third one added to BlockedProps
  // would be reported as restricted unless it gets a case of its own.
  const component =
    status === StripeStatusCode.REJECTED
      ? PaymentEventComponent.tileRejected
      : PaymentEventComponent.tileRestricted;
  const tell = useTileEvents(provider, component, { stripeStatus: status });
  // With no handler the box and its switch are both disabled, which leaves the warning strip as
  // the one thing to press. The strip reports through the same tell, naming the component from its
  // own table.
  return (
    <>
      <StripeBaseBox
        {...box}
        icon={<AttentionIcon />}
        actionElement={<TileSwitch provider={provider} />}
        description={<DescriptionText />}
      />
      <StripeWarning status={status} tell={tell} />
    </>
  );
});

/** Stripe is on, but takes another currency than the app's documents are in. */
export const StripeCurrencyMismatchBox = observer(function StripeCurrencyMismatchBox({
  navigateBackToInvoice,
}: {
  navigateBackToInvoice?: () => void;
}) {
  const { formatMessage } = useIntl();
  const tell = useTileEvents(provider, PaymentEventComponent.tileCurrencyMismatchFix);
  const fix = () => {
    tell();
    // Reads the currency at the moment of the press. The callback back to the document is absent
    // in the settings, and offerCurrencyFix then leaves the one in the payments store as it was.
    offerCurrencyFix({
      provider,
      currency: stripeStore.stripePrimaryCurrency,
      navigateBackToInvoice,
    });
  };
  return (
    <>
      <StripeBaseBox
        icon={<AttentionIcon />}
        actionElement={
          <TileLink provider={provider} text={formatMessage(paymentsMessage.fix)} onPress={fix} />
        }
        onPress={fix}
        description={<DescriptionText />}
        separator
      />
      <GreyWarningMessage
        message={formatMessage(paymentsMessage.currencyMismatchBottomWarning, { provider })}
      />
    </>
  );
});
