/*
 * Shows a prompt that explains online payments, with the fees for the methods open to this user,
 * and offers to set them up. The payments store decides whether it is open, and closing goes back
 * through that store. Opening, dismissing and starting the set-up are each tracked with the same
 * base data, so the events can be compared. The store's values are read while rendering inside
 * observers, which is what makes the prompt follow their changes.
 */
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import picture from '../../assets/payments/learn_more_modal.png';
import { BaseModal, BaseModalCTAs } from '../../components/modals';
import { appMessages } from '../../i18n/messages/appMessages';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { getEligibleProviders, openLandingPage } from '../accounts/providerPages';
import { PaymentEventComponent, trackPaymentsOnboardingEvent } from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { useFormatProviderFees } from '../kit/fees';
import { ModalBodyBoldText } from '../kit/texts';
import { PaymentsModalBulletListView } from '../kit/views';
import { BulletListItem, PromptContent, PromptPicture, PromptTitle } from './PromptCard';
import { useTrackPaymentsViewedEvent } from './viewedEvents';

/**
 * Only checks the store's flag, so the inner prompt is mounted just while it is open. Its hooks,
 * the viewed event among them, therefore don't run for a closed prompt.
 */
export const LearnMoreModal = observer(function LearnMoreModal() {
  return paymentsStore.promptState[PromptName.LEARN_MORE_PROMPT] ? <LearnMorePrompt /> : null;
});

const LearnMorePrompt = observer(function LearnMorePrompt() {
  const { formatMessage } = useIntl();
  const { generateFeeDescription } = useFormatProviderFees();
  const { onboardingEventSource, fmPaymentsStore, paypalStore, stripeStore } = paymentsStore;
  const { accountLevelPaymentMethods } = fmPaymentsStore;
  const { isPaypalEligible } = paypalStore;
  const { isStripeEligible } = stripeStore;
  // The calculation reads the stores itself, which React can't see, so the three values that stand
  // for its input are listed by hand. If getUserEligiblePaymentMethods comes to depend on
  // something else, that has to be added here, or the fee text stays old.
  const fees = useMemo(
    () => generateFeeDescription(paymentsStore.getUserEligiblePaymentMethods()),
    // oxlint-disable-next-line react-hooks/exhaustive-deps
    [accountLevelPaymentMethods, isPaypalEligible, isStripeEligible],
  );

  // Shared by the three events. The later ones spread it and then name their own component; that
  // key has to come after the spread, or the viewed event's component would win.
  const meta = {
    eligiblePaymentProviders: getEligibleProviders({ isPaypalEligible, isStripeEligible }),
    component: PaymentEventComponent.modalLearnMore,
    source: onboardingEventSource,
  };
  useTrackPaymentsViewedEvent(onboardingEventSource, meta);
  const close = () => paymentsStore.closePrompt(PromptName.LEARN_MORE_PROMPT);
  // Serves the close icon, a press outside and the cancel button alike, so each way out sends the
  // same close event.
  const dismiss = () => {
    trackPaymentsOnboardingEvent({ ...meta, component: PaymentEventComponent.modalLearnMoreClose });
    close();
  };
  const setUp = () => {
    trackPaymentsOnboardingEvent({
      ...meta,
      component: PaymentEventComponent.modalLearnMoreOnboardStart,
    });
    // Not awaited: the prompt closes at once instead of staying up until the landing page has
    // opened.
    void openLandingPage();
    close();
  };

  return (
    <BaseModal
      modalType="LearnMore"
      shouldShowCloseIcon
      onDismiss={dismiss}
      onDismissOutside={dismiss}
    >
      <PromptTitle title={formatMessage(paymentsMessage.fastNFlexiblePayments)} />
      <PromptPicture source={picture} />
      <PromptContent>
        <ModalBodyBoldText>
          {formatMessage(paymentsMessage.getPaidFasterWithFennimarPayments)}
        </ModalBodyBoldText>
        <PaymentsModalBulletListView>
          <BulletListItem title={formatMessage(paymentsMessage.builtInSecurity)} />
          <BulletListItem title={fees} />
          <BulletListItem title={formatMessage(paymentsMessage.enableSurchargeToKeep)} />
        </PaymentsModalBulletListView>
      </PromptContent>
      <BaseModalCTAs
        buttons={[
          { type: 'cancel', title: formatMessage(appMessages.dismiss), onPress: dismiss },
          { type: 'submit', title: formatMessage(paymentsMessage.setup), onPress: setUp },
        ]}
      />
    </BaseModal>
  );
});
