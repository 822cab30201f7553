/*
 * Shows the Stripe onboarding card while its prompt flag is set, with content for an account that
 * is initial, pending or pending verification. The flags come from the shared stripeStore, and the
 * observers swap the content when they change. The first two contents lead to the provider's page,
 * whose callback asks the store for a fresh status; the last only informs. As each content tracks
 * its own view and button, the prompt around them tracks just the dismissals.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import picture from '../../assets/payments/stripe_onboard_modal.png';
import { ConsentType } from '../../domain/consent';
import { StripeStatusCode } from '../../domain/payability/stripe';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { authStore } from '../../stores/authStore';
import { openStripeOnboarding } from '../accounts/providerPages';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { ModalBodyBoldText, ModalBodyText } from '../kit/texts';
import { OnboardingContent, OnboardingStartTexts, saveOnboardingConsent } from './onboardingParts';
import { PaymentModalWrapper, PromptPicture } from './PromptCard';
import { useShowing } from './showing';
import { useTrackPaymentsViewedEvent } from './viewedEvents';

const provider = PaymentProvider.stripe;
/** How long the card stays while the provider's page opens over it. */
const PAGE_OPENING_MS = 1000;

interface ContentProps {
  closeModal: () => void;
}

/**
 * Reads the source from the store at the time of the call. A meta built during render therefore
 * keeps that render's source for a later tap.
 */
const metaOf = (component: PaymentEventComponent) => ({
  activePaymentProvider: provider,
  component,
  source: paymentsStore.onboardingEventSource,
});

/**
 * Nobody waits for the page: the promise is dropped, and the result comes back through the
 * callback. The refreshed status then reaches the cards through the store, not through a return
 * value.
 */
const openOnboarding = () =>
  void openStripeOnboarding({
    callback: () => void paymentsStore.stripeStore.updateStripeStatus(),
  });

export const StripeModal = observer(function StripeModal() {
  return paymentsStore.promptState[PromptName.STRIPE_ONBOARD_PROMPT] ? <StripePrompt /> : null;
});

/**
 * Needs no observer of its own, since it reads the store only when the card is dismissed. The
 * content below observes the status for itself.
 */
function StripePrompt() {
  const { close } = useShowing(PromptName.STRIPE_ONBOARD_PROMPT);
  const leave = () => {
    // Read before close(), so the event tells the state in which the user left the card. Whatever
    // is neither pending nor pending verification counts as initial.
    const { isStripePending, isStripePendingVerification } = paymentsStore.stripeStore;
    close();
    trackPaymentsOnboardingEvent(
      metaOf(
        isStripePending
          ? PaymentEventComponent.modalClosePending
          : isStripePendingVerification
            ? PaymentEventComponent.modalClosePendingVerification
            : PaymentEventComponent.modalCloseInitial,
      ),
    );
  };
  return (
    <PaymentModalWrapper modalType="StripeOnboard" closeModal={leave}>
      <StripeModalBase closeModal={close} />
    </PaymentModalWrapper>
  );
}

export const StripeModalBase = observer(function StripeModalBase({ closeModal }: ContentProps) {
  const { isStripeInitial, isStripePending, isStripePendingVerification } =
    paymentsStore.stripeStore;
  // The first true flag wins, so at most one content is drawn. With none of the three set, the
  // card has no content.
  if (isStripeInitial) return <StripeInitialModal closeModal={closeModal} />;
  if (isStripePending) return <StripePendingModal closeModal={closeModal} />;
  if (isStripePendingVerification)
    return <StripePendingVerificationModal closeModal={closeModal} />;
  return null;
});

export const StripeInitialModal = observer(function StripeInitialModal({
  closeModal,
}: ContentProps) {
  const { formatMessage } = useIntl();
  const meta = {
    ...metaOf(PaymentEventComponent.modalInitial),
    stripeStatus: StripeStatusCode.INITIAL,
  };
  useTrackPaymentsViewedEvent(meta.source, meta);
  // The page is asked for first, and saving the consent isn't awaited, so a slow save can't hold
  // the user back. saveOnboardingConsent catches a failed save itself, which is why its promise
  // can be dropped here.
  const start = () => {
    openOnboarding();
    void saveOnboardingConsent(ConsentType.STRIPE_ONBOARDING, authStore.userId);
    closeModal();
    trackPaymentsOnboardingEvent(meta);
  };
  return (
    <OnboardingContent
      title={formatMessage(paymentsMessage.setUpStripe)}
      picture={picture}
      button={formatMessage(paymentsMessage.continueToProvider, { provider })}
      onPress={start}
    >
      <OnboardingStartTexts provider={provider} />
    </OnboardingContent>
  );
});

export const StripePendingModal = observer(function StripePendingModal({
  closeModal,
}: ContentProps) {
  const { formatMessage } = useIntl();
  const meta = metaOf(PaymentEventComponent.modalPending);
  useTrackPaymentsViewedEvent(meta.source, meta);
  // A ref and not state, because it changes at once: a second tap sees it even before the next
  // render.
  const hasStarted = useRef(false);
  // Unlike the initial card, this one stays up for a moment after the tap, so the button can be
  // pressed again. With taps at 0 ms and 400 ms, the first opens the page and tracks, the second
  // returns at the guard, and the card closes at about 1000 ms.
  const resume = () => {
    if (hasStarted.current) return;
    hasStarted.current = true;
    openOnboarding();
    trackPaymentsOnboardingEvent(meta);
    // Closes only the showing that it was started in.
    setTimeout(closeModal, PAGE_OPENING_MS);
  };
  return (
    <OnboardingContent
      title={formatMessage(paymentsMessage.finishSetup)}
      picture={picture}
      button={formatMessage(paymentsMessage.continueToProvider, { provider })}
      onPress={resume}
    >
      <ModalBodyBoldText>{formatMessage(paymentsMessage.youreAlmostReady)}</ModalBodyBoldText>
      <ModalBodyText>
        {formatMessage(paymentsMessage.continueToWhereYouLeftOff, { provider })}
      </ModalBodyText>
    </OnboardingContent>
  );
});

export const StripePendingVerificationModal = observer(function StripePendingVerificationModal({
  closeModal,
}: ContentProps) {
  const { formatMessage } = useIntl();
  const meta = metaOf(PaymentEventComponent.modalPendingVerification);
  useTrackPaymentsViewedEvent(meta.source, meta);
  // There is nothing to open in this state. The button reports modalPendingVerification, while the
  // cross goes through StripePrompt and reports modalClosePendingVerification.
  const leave = () => {
    closeModal();
    trackPaymentsOnboardingEvent(meta);
  };
  // The given pictureView replaces the default picture across the card. The picture prop is still
  // passed because OnboardingContent requires it.
  return (
    <OnboardingContent
      title="Pending Verification"
      picture={picture}
      pictureView={<PromptPicture source={picture} />}
      button={formatMessage(paymentsMessage.gotIt)}
      onPress={leave}
    >
      <ModalBodyBoldText>
        {formatMessage(paymentsMessage.youhaveCompletedYourAccountSetup)}
      </ModalBodyBoldText>
      <ModalBodyText>{formatMessage(paymentsMessage.thisStepTypicallTakes)}</ModalBodyText>
    </OnboardingContent>
  );
});
