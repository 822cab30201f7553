/*
 * Shows Stripe in a document, with the view chosen by the account's status in the shared Stripe
 * store. Statuses that can't take payments get a fixed box and ignore the document's properties.
 * The two that can, ACCEPTING and RESTRICTED_SOON, meet in TakingBox, which looks at the account's
 * switch first, then at the currency, and last at the document's own choice. That choice belongs
 * to the caller: it comes in as a property, and a press sends the wanted value back through a
 * callback.
 */
import { observer } from 'mobx-react-lite';
import { StripeStatusCode } from '../../../domain/payability/stripe';
import type { Maybe } from '../../../domain/universalInvoice';
import { PaymentEventComponent, PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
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

/** Both take payments; "soon" may lose that. */
type TakingStatus = StripeStatusCode.ACCEPTING | StripeStatusCode.RESTRICTED_SOON;

/** Switches Stripe on or off; true is on. */
type Switch = (enabled: boolean) => void;

interface InvoiceStripeProps {
  /** The document doesn't take payments through Stripe. */
  stripePaymentSuppressed?: Maybe<boolean>;
  /**
   * Gets true to let the document take Stripe and false to suppress it, the reverse of
   * stripePaymentSuppressed.
   */
  onUpdateStripePaymentSuppressed: Switch;
  navigateBackToInvoice: () => void;
}

type GlobalToggleProps = Pick<InvoiceStripeProps, 'onUpdateStripePaymentSuppressed'>;

/** Stripe is off for all documents: it is switched on for them first, then for this one. */
const StripeGlobalPaymentToggleBox = observer(function StripeGlobalPaymentToggleBox({
  status,
  onUpdateStripePaymentSuppressed,
}: GlobalToggleProps & { status: TakingStatus }) {
  const tell = useTileEvents(provider, PaymentEventComponent.tileGlobalDisabled, {
    stripeStatus: status,
  });
  const askToEnable = () => {
    // Set before the prompt is triggered, so that it is ready when Stripe is enabled. Until it
    // runs, the document keeps its earlier choice.
    stripeStore.setEnablingModalCallback(() => onUpdateStripePaymentSuppressed(true));
    void paymentsStore.handlePromptTriggerAction(TriggerAction.STRIPE_TOGGLE_ON);
    tell(PaymentEventComponent.tileGlobalEnabled);
  };
  return (
    <>
      <StripeBaseBox
        icon={<AttentionIcon />}
        actionElement={
          <TileSwitch
            provider={provider}
            isOn={stripeStore.isStripeEnabled}
            onPress={askToEnable}
          />
        }
        onPress={askToEnable}
        description={<DescriptionText />}
      />
      {status === StripeStatusCode.RESTRICTED_SOON ? (
        <StripeWarning status={status} tell={tell} />
      ) : null}
    </>
  );
});

/**
 * The same pair as in InvoiceStripeProps under shorter names; here too the flag means off when
 * true, and the callback means on when true.
 */
interface DocumentToggleProps {
  isPaymentsSuppressed?: Maybe<boolean>;
  updatePaymentSuppressed: Switch;
}

/**
 * Maps the document's switch to its event component. It serves the state now drawn as well as the
 * one a press leads to.
 */
const componentOf = (isOn: boolean) =>
  isOn
    ? PaymentEventComponent.tileEnabledInvoiceAccepting
    : PaymentEventComponent.tileDisabledInvoiceAccepting;

const StripeInvoicePaymentToggleBox = observer(function StripeInvoicePaymentToggleBox({
  status,
  isPaymentsSuppressed,
  updatePaymentSuppressed,
}: DocumentToggleProps & { status: TakingStatus }) {
  // A missing choice, null or undefined, counts as on; only a true value suppresses Stripe.
  const isOn = !isPaymentsSuppressed;
  // The document can still take payments in this state, so the switch keeps working; the icon
  // changes and a warning is added below.
  const isThreatened = status === StripeStatusCode.RESTRICTED_SOON;
  const tell = useTileEvents(provider, componentOf(isOn), { stripeStatus: status });
  const toggle = () => {
    // isOn still holds the value of this render, so both lines negate it: a press while on reports
    // the disabled component and passes false.
    tell(componentOf(!isOn));
    updatePaymentSuppressed(!isOn);
  };
  return (
    <>
      <StripeBaseBox
        icon={isThreatened ? <AttentionIcon /> : <AcceptingIcon />}
        actionElement={<TileSwitch provider={provider} isOn={isOn} onPress={toggle} />}
        onPress={toggle}
        description={<DescriptionText />}
      />
      {isThreatened ? <StripeWarning status={status} tell={tell} /> : null}
    </>
  );
});

/**
 * Picks the view for an account that can take payments. The status is passed on to both toggle
 * boxes, because each adds the warning for RESTRICTED_SOON itself.
 */
const TakingBox = observer(function TakingBox({
  status,
  stripePaymentSuppressed,
  onUpdateStripePaymentSuppressed,
  navigateBackToInvoice,
}: InvoiceStripeProps & { status: TakingStatus }) {
  // Asked before the mismatch, so an account that is switched off gets the offer to enable it,
  // whatever its currency.
  if (!stripeStore.isStripeEnabled) {
    return (
      <StripeGlobalPaymentToggleBox
        status={status}
        onUpdateStripePaymentSuppressed={onUpdateStripePaymentSuppressed}
      />
    );
  }
  // Replaces the switch while the currencies differ; the way back to the document goes along, so
  // the user can return to it from there.
  if (stripeStore.hasStripeCurrencyMismatch) {
    return <StripeCurrencyMismatchBox navigateBackToInvoice={navigateBackToInvoice} />;
  }
  return (
    <StripeInvoicePaymentToggleBox
      status={status}
      isPaymentsSuppressed={stripePaymentSuppressed}
      updatePaymentSuppressed={onUpdateStripePaymentSuppressed}
    />
  );
});

/**
 * This wrapper and the next fix the status, so TakingBox doesn't read it from the store again and
 * its type admits no other.
 */
export const StripeInvoiceAcceptingBox = (props: InvoiceStripeProps) => (
  <TakingBox {...props} status={StripeStatusCode.ACCEPTING} />
);
export const StripeInvoiceRestrictedSoonBox = (props: InvoiceStripeProps) => (
  <TakingBox {...props} status={StripeStatusCode.RESTRICTED_SOON} />
);
export const StripeInvoiceRejectedBox = () => (
  <StripeBlockedBox status={StripeStatusCode.REJECTED} />
);
export const StripeInvoiceRestrictedBox = () => (
  <StripeBlockedBox status={StripeStatusCode.RESTRICTED} />
);

/** Stripe in a document. */
export const InvoiceStripeBox = observer(function InvoiceStripeBox(props: InvoiceStripeProps) {
  // Read inside an observer, so a new status in the store swaps the box without any action by the
  // document.
  switch (stripeStore.stripeStatus.stripe.stripeStatus) {
    case StripeStatusCode.INITIAL:
      return <StripeInitialBox />;
    case StripeStatusCode.PENDING:
      return <StripePendingBox />;
    case StripeStatusCode.PENDING_VERIFICATION:
      return <StripePendingVerificationBox />;
    case StripeStatusCode.REJECTED:
      return <StripeInvoiceRejectedBox />;
    case StripeStatusCode.RESTRICTED:
      return <StripeInvoiceRestrictedBox />;
    case StripeStatusCode.RESTRICTED_SOON:
      return <StripeInvoiceRestrictedSoonBox {...props} />;
    case StripeStatusCode.ACCEPTING:
      return <StripeInvoiceAcceptingBox {...props} />;
    // A status without a case of its own shows nothing at all.
    default:
      return null;
  }
});
