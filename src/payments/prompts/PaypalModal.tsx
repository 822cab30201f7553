/*
 * Shows the PayPal onboarding card while its flag in paymentsStore.promptState is set, and picks
 * the card's content from the flags of paypalStore. The outer component is only a gate, so the
 * prompt's hooks start with a showing and end with it. Inside, control splits in two: dismissing
 * the card closes it and tracks which state it was left in, while the content gets the bare close
 * for its own buttons. The ACH upgrade card is one such content: its button opens the provider's
 * onboarding, closes the card and tracks the tap itself.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import achUpgradePicture from '../../assets/payments/paypal_ach_upgrade_modal.png';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { authStore } from '../../stores/authStore';
import { getOnboardingOrigin } from '../accounts/onboardOrigin';
import { openPaypalOnboarding } from '../accounts/providerPages';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { getACHFees, useIsACHUpgradeOffered } from '../kit/achUpgrade';
import { ModalBodyText } from '../kit/texts';
import { OnboardingContent, TermsLine } from './onboardingParts';
import {
  PaypalClosedModal,
  PaypalInitialModal,
  PaypalOnboardedModal,
  PaypalPendingModal,
} from './paypalStates';
import { PaymentModalWrapper } from './PromptCard';
import { useShowing } from './showing';
import { useTrackPaymentsViewedEvent } from './viewedEvents';

export const PaypalModal = observer(function PaypalModal() {
  return paymentsStore.promptState[PromptName.PAYPAL_ONBOARD_PROMPT] ? <PaypalPrompt /> : null;
});

/**
 * The first match wins: pending, then onboarded, then closed. The offer counts only when those
 * three flags are false. For example, an onboarded account with a confirmed primary email gives
 * modalCloseOnboardedEmailVerified, whatever isACHUpgradeOffered says.
 */
function closeComponent(isACHUpgradeOffered: boolean): PaymentEventComponent {
  const { isPaypalPending, isPaypalOnboarded, isPaypalClosed, isPrimaryEmailConfirmed } =
    paymentsStore.paypalStore;
  if (isPaypalPending) return PaymentEventComponent.modalClosePending;
  if (isPaypalOnboarded) {
    return isPrimaryEmailConfirmed
      ? PaymentEventComponent.modalCloseOnboardedEmailVerified
      : PaymentEventComponent.modalCloseOnboarded;
  }
  if (isPaypalClosed) return PaymentEventComponent.modalCloseClosed;
  return isACHUpgradeOffered
    ? PaymentEventComponent.modalClosePaypalACHUpgrade
    : PaymentEventComponent.modalCloseInitial;
}

const PaypalPrompt = observer(function PaypalPrompt() {
  const { close } = useShowing(PromptName.PAYPAL_ONBOARD_PROMPT);
  const isACHUpgradeOffered = useIsACHUpgradeOffered();
  // Taken at render, so the closing event names the source the card was shown with, even though it
  // is sent after close().
  const source = paymentsStore.onboardingEventSource;
  const leave = () => {
    close();
    trackPaymentsOnboardingEvent({
      activePaymentProvider: PaymentProvider.paypal,
      component: closeComponent(isACHUpgradeOffered),
      source,
    });
  };
  // The wrapper gets leave and the content gets the bare close, so a press on a button in the card
  // isn't counted as a dismissal.
  return (
    <PaymentModalWrapper modalType="PaypalOnboard" closeModal={leave}>
      <PaypalModalBase closeModal={close} userId={authStore.userId} />
    </PaymentModalWrapper>
  );
});

interface PaypalModalBaseProps {
  closeModal: () => void;
  userId: string;
}

/** Follows the account: another state brings another content, and the card stays. */
export const PaypalModalBase = observer(function PaypalModalBase({
  closeModal,
  userId,
}: PaypalModalBaseProps) {
  const { isPaypalInitial, isPaypalPending, isPaypalOnboarded, isPaypalClosed } =
    paymentsStore.paypalStore;
  // These conditions are independent, not a chain: showing one card at a time rests on the store's
  // flags excluding each other. The hook called in the markup runs on every render, outside any
  // condition, which keeps the order of hooks stable.
  return (
    <>
      {isPaypalInitial ? <PaypalInitialModal closeModal={closeModal} userId={userId} /> : null}
      {isPaypalPending ? <PaypalPendingModal closeModal={closeModal} /> : null}
      {isPaypalOnboarded ? <PaypalOnboardedModal closeModal={closeModal} /> : null}
      {isPaypalClosed ? <PaypalClosedModal closeModal={closeModal} /> : null}
      {useIsACHUpgradeOffered() ? <PaypalACHUpgradeModal closeModal={closeModal} /> : null}
    </>
  );
});

export const PaypalACHUpgradeModal = observer(function PaypalACHUpgradeModal({
  closeModal,
}: {
  closeModal: () => void;
}) {
  const { formatMessage } = useIntl();
  const { onboardingEventSource } = paymentsStore;
  // One object serves both the view and the tap, so the two events agree in provider, component
  // and source.
  const meta = {
    activePaymentProvider: PaymentProvider.paypal,
    component: PaymentEventComponent.modalPaypalACHUpgrade,
    source: onboardingEventSource,
  };
  useTrackPaymentsViewedEvent(onboardingEventSource, meta);
  // The origin is read before the card closes. Opening the provider's page isn't awaited, so the
  // card goes away at once.
  const upgrade = () => {
    void openPaypalOnboarding({ origin: getOnboardingOrigin(), achUpgrade: true });
    closeModal();
    trackPaymentsOnboardingEvent(meta);
  };
  return (
    <OnboardingContent
      title={formatMessage(paymentsMessage.paypalACHUpgradeModalTitle)}
      picture={achUpgradePicture}
      button={formatMessage(paymentsMessage.continueToProvider, {
        provider: PaymentProvider.paypal,
      })}
      onPress={upgrade}
    >
      <ModalBodyText>
        {formatMessage(paymentsMessage.paypalACHUpgradeModalDescription1)}
      </ModalBodyText>
      <ModalBodyText>
        {formatMessage(paymentsMessage.paypalACHUpgradeModalDescription2, getACHFees())}
      </ModalBodyText>
      <ModalBodyText>
        {formatMessage(paymentsMessage.paypalACHUpgradeModalDescription3)}
      </ModalBodyText>
      <TermsLine provider={PaymentProvider.paypal} />
    </OnboardingContent>
  );
});
