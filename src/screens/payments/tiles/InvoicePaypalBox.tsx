/*
 * Shows PayPal in a document and lets the user switch it for that document. PaypalTile receives
 * the accepting box as the content for an account that can take payments; that box then picks one
 * of three views from the shared PayPal store. The document's own choice comes in as a property
 * and goes back through a callback, so nothing here holds it in state.
 */
import { observer } from 'mobx-react-lite';
import type { Maybe } from '../../../domain/universalInvoice';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { DescriptionText, PaypalBaseBox, PaypalUpgradeACHFooter } from './paypalPieces';
import { PaypalCurrencyMismatchBox, PaypalTile } from './paypalTiles';
import { AcceptingIcon, AttentionIcon, TileSwitch } from './TileFrame';
import { useTileEvents } from './useTileEvents';

const provider = PaymentProvider.paypal;

/** Switches PayPal on or off; true is on. */
type Switch = (enabled: boolean) => void;

interface InvoicePaypalProps {
  /** The document doesn't take payments through PayPal. */
  paymentSuppressed?: Maybe<boolean>;
  /**
   * Takes the opposite sense of paymentSuppressed, despite its name: true lets the document take
   * PayPal, false suppresses it.
   */
  onUpdatePaymentSuppressed: Switch;
  navigateBackToInvoice: () => void;
}

/** PayPal is off for all documents: it is switched on for them first, then for this one. */
export const PaypalGlobalPaymentToggleBox = observer(function PaypalGlobalPaymentToggleBox({
  onUpdatePaymentSuppressed,
}: Pick<InvoicePaypalProps, 'onUpdatePaymentSuppressed'>) {
  const tell = useTileEvents(provider, PaymentEventComponent.tileGlobalDisabled);
  const askToEnable = () => {
    // Registered before the prompt starts, so that it is in place when PayPal gets enabled. The
    // document is switched on from this callback, not by the press itself.
    paypalStore.setEnablingModalCallback(() => onUpdatePaymentSuppressed(true));
    void paymentsStore.handlePromptTriggerAction(TriggerAction.PAYPAL_TOGGLE_ON);
    tell(PaymentEventComponent.tileGlobalEnabled);
  };
  return (
    <PaypalBaseBox
      icon={<AttentionIcon />}
      actionElement={
        <TileSwitch provider={provider} isOn={paypalStore.isPaypalEnabled} onPress={askToEnable} />
      }
      onPress={askToEnable}
      description={<DescriptionText />}
    />
  );
});

export const PaypalInvoicePaymentToggleBox = observer(function PaypalInvoicePaymentToggleBox({
  isPaymentsSuppressed,
  updatePaymentSuppressed,
}: {
  isPaymentsSuppressed?: Maybe<boolean>;
  updatePaymentSuppressed: Switch;
}) {
  const componentOf = (isOn: boolean) =>
    isOn
      ? PaymentEventComponent.tileEnabledInvoiceAccepting
      : PaymentEventComponent.tileDisabledInvoiceAccepting;
  // Null and undefined count as not suppressed, so a document without a stored choice shows PayPal
  // as on.
  const isOn = !isPaymentsSuppressed;
  const tell = useTileEvents(provider, componentOf(isOn));
  const toggle = () => {
    // Reports the state the press leads to: from on, it sends the disabled component and then
    // passes false to the callback.
    tell(componentOf(!isOn));
    updatePaymentSuppressed(!isOn);
  };
  return (
    <>
      <PaypalBaseBox
        icon={<AcceptingIcon />}
        actionElement={<TileSwitch provider={provider} isOn={isOn} onPress={toggle} />}
        onPress={toggle}
        description={<DescriptionText />}
        separator
      />
      <PaypalUpgradeACHFooter />
    </>
  );
});

export const PaypalInvoiceAcceptingBox = observer(function PaypalInvoiceAcceptingBox({
  paymentSuppressed,
  onUpdatePaymentSuppressed,
  navigateBackToInvoice,
}: InvoicePaypalProps) {
  // Comes before the currency check: with PayPal off for all documents, the user is offered to
  // enable it even if the currencies differ.
  if (!paypalStore.isPaypalEnabled) {
    return <PaypalGlobalPaymentToggleBox onUpdatePaymentSuppressed={onUpdatePaymentSuppressed} />;
  }
  // A mismatch takes the place of the switch, so the document's choice can't be changed from this
  // box meanwhile.
  if (paypalStore.hasPaypalCurrencyMismatch) {
    return <PaypalCurrencyMismatchBox navigateBackToInvoice={navigateBackToInvoice} />;
  }
  return (
    <PaypalInvoicePaymentToggleBox
      isPaymentsSuppressed={paymentSuppressed}
      updatePaymentSuppressed={onUpdatePaymentSuppressed}
    />
  );
});

/** PayPal in a document. */
export const InvoicePaypalBox = (props: InvoicePaypalProps) => (
  <PaypalTile accepting={<PaypalInvoiceAcceptingBox {...props} />} />
);
