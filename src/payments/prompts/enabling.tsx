/*
 * Asks the user to turn on online payments with PayPal or Stripe, using one prompt for both. Two
 * constant records hold what differs, and each gate passes its own record to the shared prompt
 * while that provider's flag is set. Unlocking updates the provider through paymentsStore, and
 * only a success runs the provider's stored callback, closes the card and is tracked. The body is
 * a separate component that gets its handler and event data through props and reads no store.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { BaseModalCTAs } from '../../components/modals';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { PaymentsProviderNames } from '../accounts/paymentMethods';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { succeedsOnline } from '../kit/serviceFailures';
import { ModalBodyText } from '../kit/texts';
import { PaymentsEnablingModalContentView } from '../kit/views';
import { PaymentModalWrapper, PromptScroll, StartTitle } from './PromptCard';
import { useShowing } from './showing';
import { useTrackPaymentsViewedEvent } from './viewedEvents';

/**
 * The provider appears here in two forms: name goes to the update in the store,
 * activePaymentProvider goes to the events.
 */
const paypal = {
  promptName: PromptName.PAYPAL_ENABLING_PROMPT,
  modalType: 'PaypalEnablingModal',
  name: PaymentsProviderNames.PAYPAL,
  activePaymentProvider: PaymentProvider.paypal,
  // Wrapped in a function so that the store is looked up at the time of the call and the method
  // keeps its this.
  runCallback: () => paymentsStore.paypalStore.executeEnablingModalCallback(),
};
const stripe = {
  promptName: PromptName.STRIPE_ENABLING_PROMPT,
  modalType: 'StripeEnablingModal',
  name: PaymentsProviderNames.STRIPE,
  activePaymentProvider: PaymentProvider.stripe,
  runCallback: () => paymentsStore.stripeStore.executeEnablingModalCallback(),
};

export const PaypalEnablingModal = observer(function PaypalEnablingModal() {
  return paymentsStore.promptState[paypal.promptName] ? <EnablingPrompt provider={paypal} /> : null;
});

export const StripeEnablingModal = observer(function StripeEnablingModal() {
  return paymentsStore.promptState[stripe.promptName] ? <EnablingPrompt provider={stripe} /> : null;
});

const EnablingPrompt = observer(function EnablingPrompt({
  provider: { promptName, modalType, name, activePaymentProvider, runCallback },
}: {
  provider: typeof paypal | typeof stripe;
}) {
  const { close, isStillUp, oneAtATime } = useShowing(promptName);
  const source = paymentsStore.onboardingEventSource;
  // Built at render, so the event after a long update still carries the source the card was shown
  // with.
  const meta = { source, component: PaymentEventComponent.modalEnabling, activePaymentProvider };

  const unlock = () =>
    void oneAtATime(async () => {
      // The wait may outlast the card, since the user can dismiss it meanwhile.
      const isEnabled = await succeedsOnline(() =>
        paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(true, name),
      );
      // On failure the card stays up, the callback isn't run and nothing is tracked.
      if (!isEnabled) return;
      // If the card was dismissed during the update, neither the callback nor close() runs, so the
      // user isn't led on from a card already left. The provider was enabled all the same, so the
      // event below is sent in both cases.
      if (isStillUp()) {
        // Closing forgets it.
        runCallback();
        close();
      }
      trackPaymentsOnboardingEvent(meta);
    });
  // Keeps the source and provider of meta and swaps only the component, which sets a dismissal
  // apart from a success.
  const leave = () => {
    close();
    trackPaymentsOnboardingEvent({ ...meta, component: PaymentEventComponent.modalEnablingClose });
  };

  return (
    <PaymentModalWrapper modalType={modalType} closeModal={leave}>
      <PaymentsEnablingModalBase
        onClickHandler={unlock}
        onboardingEventSource={source}
        paymentsCtaViewedEventMeta={meta}
      />
    </PaymentModalWrapper>
  );
});

interface PaymentsEnablingModalBaseProps {
  onClickHandler: () => void;
  onboardingEventSource: string;
  paymentsCtaViewedEventMeta: Record<string, unknown>;
}

export function PaymentsEnablingModalBase({
  onClickHandler,
  onboardingEventSource,
  paymentsCtaViewedEventMeta,
}: PaymentsEnablingModalBaseProps) {
  const { formatMessage } = useIntl();
  useTrackPaymentsViewedEvent(onboardingEventSource, paymentsCtaViewedEventMeta);
  return (
    <>
      <StartTitle title={formatMessage(paymentsMessage.unlockOnlinePayments)} />
      <PromptScroll>
        <PaymentsEnablingModalContentView>
          <ModalBodyText>{formatMessage(paymentsMessage.unlockPayments)}</ModalBodyText>
        </PaymentsEnablingModalContentView>
      </PromptScroll>
      <BaseModalCTAs
        buttons={[
          { type: 'submit', title: formatMessage(paymentsMessage.unlock), onPress: onClickHandler },
        ]}
      />
    </>
  );
}
