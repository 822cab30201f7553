/*
 * Shows the four PayPal onboarding contents: starting, resuming, finishing after onboarding, and a
 * disconnected account. They share one pattern: the content reports that it was seen through
 * useContentEvents, and its single button starts something outside the modal, calls closeModal and
 * reports the press. Apart from the confirmed email the account's state is not checked here, so
 * the caller has to render the content that fits. Nothing a button starts is awaited, so the modal
 * closes whether or not it succeeds.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import picture from '../../assets/payments/paypal_onboard_modal.png';
import { showIntercom } from '../../diagnostics/supportChat';
import { ConsentType } from '../../domain/consent';
import { withColon } from '../../i18n/formatting';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { getOnboardingOrigin, OnboardOrigin } from '../accounts/onboardOrigin';
import { openPaypalDashboard, openPaypalOnboarding } from '../accounts/providerPages';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { ModalBodyBoldText, ModalBodyText } from '../kit/texts';
import { OnboardingContent, OnboardingStartTexts, saveOnboardingConsent } from './onboardingParts';
import { useTrackPaymentsViewedEvent } from './viewedEvents';

interface ContentProps {
  closeModal: () => void;
}

const provider = PaymentProvider.paypal;

/** Tells that the content was seen; the answer tells that its button was pressed. */
function useContentEvents(component: PaymentEventComponent) {
  // Read while an observer component renders, so MobX renders again when the source changes. That
  // is how a view held back while the source is undefined gets sent later; in a component that is
  // not an observer it could be missed.
  const source = paymentsStore.onboardingEventSource;
  const meta = { activePaymentProvider: provider, component, source };
  useTrackPaymentsViewedEvent(source, meta);
  // Unlike the view, a press is passed on each time, even while the source is not defined. The
  // meta was built at render, so closing the modal first does not change what is reported.
  return () => trackPaymentsOnboardingEvent(meta);
}

export const PaypalInitialModal = observer(function PaypalInitialModal({
  closeModal,
  userId,
}: ContentProps & { userId: string }) {
  const { formatMessage } = useIntl();
  const tellOfPress = useContentEvents(PaymentEventComponent.modalInitial);
  const start = () => {
    void openPaypalOnboarding({ origin: getOnboardingOrigin() });
    // Consent is saved at this first step only; resuming a pending setup does not save it again.
    void saveOnboardingConsent(ConsentType.PAYPAL_ONBOARDING, userId);
    closeModal();
    tellOfPress();
  };
  return (
    <OnboardingContent
      title={formatMessage(paymentsMessage.setUpPaypal)}
      picture={picture}
      button={formatMessage(paymentsMessage.continueToProvider, { provider })}
      onPress={start}
    >
      <OnboardingStartTexts provider={provider} />
    </OnboardingContent>
  );
});

export const PaypalPendingModal = observer(function PaypalPendingModal({
  closeModal,
}: ContentProps) {
  const { formatMessage } = useIntl();
  const tellOfPress = useContentEvents(PaymentEventComponent.modalPending);
  const resume = () => {
    // From there the provider's page has a link back into the app.
    void openPaypalOnboarding({ origin: OnboardOrigin.mobileSettings });
    closeModal();
    tellOfPress();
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

export const PaypalOnboardedModal = observer(function PaypalOnboardedModal({
  closeModal,
}: ContentProps) {
  const { formatMessage } = useIntl();
  const { isPrimaryEmailConfirmed } = paymentsStore.paypalStore;
  // The view is sent once, under the name that applied when it went out. If the email is confirmed
  // while the modal is open, only the press event gets the verified name.
  const tellOfPress = useContentEvents(
    isPrimaryEmailConfirmed
      ? PaymentEventComponent.modalOnboardedEmailVerified
      : PaymentEventComponent.modalOnboarded,
  );
  const finish = () => {
    void openPaypalDashboard();
    closeModal();
    tellOfPress();
  };
  // Numbers come from the position in this list, so a step left out moves the others up. With an
  // unconfirmed email the bank account is step 2 of 3; once confirmed, it is step 1 of 2.
  const steps = [
    ...(isPrimaryEmailConfirmed ? [] : [paymentsMessage.checkYourInbox]),
    paymentsMessage.connectYourBankAccount,
    paymentsMessage.turnOnAutomaticTransfers,
  ];
  return (
    <OnboardingContent
      title={formatMessage(paymentsMessage.finishSetup)}
      picture={picture}
      button={formatMessage(paymentsMessage.continueToProvider, { provider })}
      onPress={finish}
    >
      <ModalBodyBoldText>{formatMessage(paymentsMessage.youreAlmostReady)}</ModalBodyBoldText>
      <ModalBodyText>
        {withColon(formatMessage(paymentsMessage.continueToProviderToFinishSetup, { provider }))}
      </ModalBodyText>
      {steps.map((step, index) => (
        <ModalBodyText key={step.id}>{`${index + 1}. ${formatMessage(step)}`}</ModalBodyText>
      ))}
    </OnboardingContent>
  );
});

export const PaypalClosedModal = observer(function PaypalClosedModal({ closeModal }: ContentProps) {
  const { formatMessage } = useIntl();
  const tellOfPress = useContentEvents(PaymentEventComponent.modalClosed);
  const askSupport = () => {
    void showIntercom();
    closeModal();
    tellOfPress();
  };
  return (
    <OnboardingContent
      title={formatMessage(paymentsMessage.accountDisconnected)}
      picture={picture}
      button={formatMessage(paymentsMessage.contactSupport)}
      onPress={askSupport}
    >
      <ModalBodyText>{formatMessage(paymentsMessage.accountDisconnectedDescription)}</ModalBodyText>
    </OnboardingContent>
  );
});
