/*
 * Draws the PayPal tile for each stage of the account, from not set up to closed, plus the one for
 * a currency mismatch. PaypalTile reads the stage from the observable store and picks the box; the
 * set-up boxes differ in icon, control and event name but share one press handler from
 * useOnboarding. That handler raises the onboarding trigger in the payments store and reports the
 * press. The accepting state is left to the caller, who passes in what to draw for it.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { offerCurrencyFix } from './fixCurrency';
import { DescriptionText, PaypalBaseBox } from './paypalPieces';
import { GreyWarningMessage } from './pieces';
import { AttentionIcon, TileLink, TileSwitch } from './TileFrame';
import { useTileEvents } from './useTileEvents';

// The tiles that the settings and the editor share.

const provider = PaymentProvider.paypal;

/** Leads into the set-up of PayPal, or on in it. */
function useOnboarding(component: PaymentEventComponent) {
  const tell = useTileEvents(provider, component);
  return () => {
    // The action is started but not awaited, so the press is reported at once, whatever becomes of
    // the prompt.
    void paymentsStore.handlePromptTriggerAction(TriggerAction.PAYPAL_ONBOARD_BOX_CLICK);
    tell();
  };
}

export const PaypalInitialBox = observer(function PaypalInitialBox() {
  const onPress = useOnboarding(PaymentEventComponent.tileInitial);
  // The switch gets no isOn and so stays off; pressing it starts the set-up instead of turning
  // anything on.
  return (
    <PaypalBaseBox
      actionElement={<TileSwitch provider={provider} onPress={onPress} />}
      onPress={onPress}
      description={<DescriptionText />}
    />
  );
});

/**
 * Pending is tested first, so the confirmed email matters only for an account that is past that
 * stage.
 */
function onboardingComponent(): PaymentEventComponent {
  if (paypalStore.isPaypalPending) return PaymentEventComponent.tilePending;
  return paypalStore.isPrimaryEmailConfirmed
    ? PaymentEventComponent.tileOnboardedEmailVerified
    : PaymentEventComponent.tileOnboarded;
}

export const PaypalPendingOnboardedBox = observer(function PaypalPendingOnboardedBox() {
  const { formatMessage } = useIntl();
  const onPress = useOnboarding(onboardingComponent());
  return (
    <PaypalBaseBox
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

export const PaypalClosedBox = observer(function PaypalClosedBox() {
  const { formatMessage } = useIntl();
  const onPress = useOnboarding(PaymentEventComponent.tileClosed);
  return (
    <PaypalBaseBox
      icon={<AttentionIcon />}
      actionElement={
        <TileLink
          provider={provider}
          text={formatMessage(paymentsMessage.closed)}
          onPress={onPress}
        />
      }
      onPress={onPress}
      description={<DescriptionText />}
    />
  );
});

/** PayPal is on, but takes another currency than the app's documents are in. */
export const PaypalCurrencyMismatchBox = observer(function PaypalCurrencyMismatchBox({
  navigateBackToInvoice,
}: {
  navigateBackToInvoice?: () => void;
}) {
  const { formatMessage } = useIntl();
  // The box makes no comparison of currencies itself, and PaypalTile does not pick it. Whoever
  // renders it has to have found the mismatch.
  const tell = useTileEvents(provider, PaymentEventComponent.tileCurrencyMismatchFix);
  const fix = () => {
    tell();
    // The account's currency is read at the press, not at the last render. An account in "eur"
    // reaches the locale store as "EUR", since offerCurrencyFix upper-cases it.
    offerCurrencyFix({
      provider,
      currency: paypalStore.paypalAccountCurrency,
      navigateBackToInvoice,
    });
  };
  return (
    <>
      <PaypalBaseBox
        icon={<AttentionIcon />}
        actionElement={
          <TileLink provider={provider} text={formatMessage(paymentsMessage.fix)} onPress={fix} />
        }
        onPress={fix}
        description={<DescriptionText />}
        separator
      />
      <GreyWarningMessage
        message={formatMessage(paymentsMessage.currencyMismatchBottomWarning, {
          provider: 'Paypal',
        })}
      />
    </>
  );
});

/** The tile of the account's state; `accepting` is drawn once PayPal takes payments. */
export const PaypalTile = observer(function PaypalTile({ accepting }: { accepting: ReactNode }) {
  // The first match wins, so the order counts: an account that is not eligible gets no tile,
  // whatever else the store says about it.
  if (!paypalStore.isPaypalEligible) return null;
  if (paypalStore.isPaypalInitial) return <PaypalInitialBox />;
  // Two keys, since the second state is news of its own.
  if (paypalStore.isPaypalPending) return <PaypalPendingOnboardedBox key="pending" />;
  if (paypalStore.isPaypalOnboarded) return <PaypalPendingOnboardedBox key="onboarded" />;
  if (paypalStore.isPaypalClosed) return <PaypalClosedBox />;
  // A state that matches none of the tests draws nothing. The accepting element is mounted only
  // when it is returned here, so its hooks do not run in the other states.
  return paypalStore.isPaypalAccepting ? accepting : null;
});
