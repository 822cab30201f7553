/*
 * Holds two cards about a currency that doesn't fit the user's payment accounts: one warns about a
 * picked currency, the other offers to switch to one that fits. Both take the currency from
 * localeStore.tempCurrency, which must be filled before they show, as nothing here sets it. Their
 * buttons lead through the same hook: an alert asks first, and only its press sets the currency,
 * closes the prompt and navigates on. Dismissing a card closes the prompt without setting the
 * currency.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { alertMessage } from '../../components/alerts';
import { BaseModal, BaseModalCTAs } from '../../components/modals';
import { localeStore } from '../../i18n/localeStore';
import { appMessages } from '../../i18n/messages/appMessages';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import { getActiveRouteName, navigateToLocale, navigateToSettings } from '../../seams/navigation';
import { PaymentEventComponent, trackPaymentsOnboardingEvent } from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { ModalBodyText } from '../kit/texts';
import { PromptContent, StartTitle } from './PromptCard';
import { useTrackPaymentsViewedEvent } from './viewedEvents';

/**
 * Keeps close and the hook to these two prompts; another prompt's name doesn't type-check.
 */
type MismatchPrompt =
  typeof PromptName.CURRENCY_MISMATCH_PROMPT | typeof PromptName.CURRENCY_MISMATCH_FIX_PROMPT;

/**
 * Both ways out of a card, dismissing it and switching, end here.
 */
function close(name: MismatchPrompt): void {
  paymentsStore.closePrompt(name);
  // The locale form lets go of a currency that was picked there and not taken on.
  localeStore.updateIsUpdated();
}

/** Takes on the proposed currency once the user has read what that means, and goes on from there. */
function useCurrencySwitch(name: MismatchPrompt): () => void {
  const intl = useIntl();
  // Set at once and not with the next render, so a quick second tap doesn't put a second alert
  // over the first.
  const isAsking = useRef(false);
  return () => {
    if (isAsking.current) return;
    isAsking.current = true;
    // Held from the moment of the tap, so the currency taken on is the one that stood when the
    // question was asked, even if the store changes while the alert is up.
    const currency = localeStore.tempCurrency;
    const switchCurrency = () => {
      // Closing forgets the way back, and what is set may change the screen.
      const route = getActiveRouteName();
      // The way back counts only for the fix prompt over the 'Edit' route. The warning prompt over
      // the same route gets null here and ends in the settings.
      const goBackToInvoice =
        name === PromptName.CURRENCY_MISMATCH_FIX_PROMPT && route === 'Edit'
          ? paymentsStore.navigateBackToInvoice
          : null;
      // Must come before close(), which lets go of a picked currency that wasn't taken on yet.
      localeStore.setCurrency(currency);
      close(name);
      // The locale screen is opened again if the user was there. Otherwise the invoice is next if
      // there is a way back, and the settings are the fallback, also when the store held no way
      // back.
      if (route === 'LocaleScreen') navigateToLocale();
      else if (goBackToInvoice) goBackToInvoice();
      else navigateToSettings();
    };
    // Nothing has changed up to this point: the switch runs only from the alert's onPress.
    alertMessage({
      message: intl.formatMessage(settingsMessages.localeChangeRestartMessage),
      intl,
      onPress: switchCurrency,
    });
  };
}

/** Warns that no provider's account takes the currency that was picked. */
export const PaymentsCurrencyMismatchModal = observer(function PaymentsCurrencyMismatchModal() {
  return paymentsStore.promptState[PromptName.CURRENCY_MISMATCH_PROMPT] ? (
    <MismatchWarning />
  ) : null;
});

const MismatchWarning = observer(function MismatchWarning() {
  const { formatMessage } = useIntl();
  const switchCurrency = useCurrencySwitch(PromptName.CURRENCY_MISMATCH_PROMPT);
  // Unlike the fix card's leave, this one sends no event.
  const leave = () => close(PromptName.CURRENCY_MISMATCH_PROMPT);
  return (
    <BaseModal
      modalType="PaymentsCurrencyMismatch"
      shouldShowCloseIcon
      onDismiss={leave}
      onDismissOutside={leave}
    >
      <StartTitle title={formatMessage(paymentsMessage.headsUpCurrencyChange)} />
      <PromptContent>
        <ModalBodyText>
          {formatMessage(paymentsMessage.headpsUpCurrencyChangeDescription, {
            currency: localeStore.tempCurrency,
          })}
        </ModalBodyText>
        <ModalBodyText>
          {formatMessage(paymentsMessage.headsUpCurrencyChangeDescriptionAction)}
        </ModalBodyText>
      </PromptContent>
      <BaseModalCTAs
        buttons={[
          {
            type: 'submit',
            title: formatMessage(appMessages.continue),
            onPress: switchCurrency,
          },
        ]}
      />
    </BaseModal>
  );
});

/** Offers the currency of a provider's account, so that it can take payments again. */
export const PaymentsCurrencyMismatchFixModal = observer(
  function PaymentsCurrencyMismatchFixModal() {
    return paymentsStore.promptState[PromptName.CURRENCY_MISMATCH_FIX_PROMPT] ? (
      <PaymentsCurrencyMismatchFixModalBase />
    ) : null;
  },
);

/**
 * Kept apart from the gate above so that the hooks, the view event among them, run only while the
 * prompt is up.
 */
export const PaymentsCurrencyMismatchFixModalBase = observer(
  function PaymentsCurrencyMismatchFixModalBase() {
    const { formatMessage } = useIntl();
    const switchCurrency = useCurrencySwitch(PromptName.CURRENCY_MISMATCH_FIX_PROMPT);
    const { triggerProvider, onboardingEventSource } = paymentsStore;
    // Uses the provider and source read during render, so the view, the tap and the dismissal are
    // reported with the same pair as long as the store doesn't change.
    const metaOf = (component: PaymentEventComponent) => ({
      activePaymentProvider: triggerProvider,
      component,
      source: onboardingEventSource,
    });
    const meta = metaOf(PaymentEventComponent.modalCurrencyMismatchFix);
    useTrackPaymentsViewedEvent(onboardingEventSource, meta);
    const leave = () => {
      trackPaymentsOnboardingEvent(metaOf(PaymentEventComponent.modalCurrencyMismatchFixClose));
      close(PromptName.CURRENCY_MISMATCH_FIX_PROMPT);
    };
    // The event is sent before the alert appears. It counts the tap on the button, not a completed
    // switch.
    const agree = () => {
      trackPaymentsOnboardingEvent(meta);
      switchCurrency();
    };
    return (
      <BaseModal
        modalType="PaymentsCurrencyMismatchFix"
        shouldShowCloseIcon
        onDismiss={leave}
        onDismissOutside={leave}
      >
        <StartTitle title={formatMessage(paymentsMessage.unlockOnlinePayments)} />
        <PromptContent>
          <ModalBodyText>
            {formatMessage(paymentsMessage.unlockOnlinePaymentsDescription)}
          </ModalBodyText>
        </PromptContent>
        <BaseModalCTAs
          buttons={[
            {
              type: 'submit',
              title: formatMessage(paymentsMessage.switchCurrency),
              onPress: agree,
            },
          ]}
        />
      </BaseModal>
    );
  },
);
