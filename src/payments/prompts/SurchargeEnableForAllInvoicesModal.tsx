/*
 * Offers to add the surcharge to all invoices, and records the user's implicit consent as soon as
 * the card is mounted. Consent and setting are separate steps: the first is saved by showing the
 * notice, the second only by pressing the button. Both the notice on the card and the saved
 * consent message come from one formatted string. The button saves the setting, passes the fee
 * type to the store and hides the card, in that order.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import surchargePromo from '../../assets/payments/surcharge_promo.png';
import { saveAccountConsent } from '../../backend/endpoints';
import { BaseModal, BaseModalCTAs, BaseModalSpacer } from '../../components/modals';
import { trackButtonTap } from '../../diagnostics/trackEvent';
import { ConsentStatus, ConsentType } from '../../domain/consent';
import { PassingFeesType } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { paymentsModalMessages } from '../../i18n/messages/paymentsModalMessages';
import { setSetting, SettingType } from '../../models/settings';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { ModalBody2Text, ModalBodyText } from '../kit/texts';
import {
  BaseModalScrollViewInnerContainer,
  PromptScroll,
  PromptTitle,
  WidePicture,
} from './PromptCard';
import { useShowing } from './showing';
import { useTrackPromptView } from './viewedEvents';

/**
 * Ties together the view, the tap on the cross and the tap on the button, which all report under
 * this feature.
 */
export const consentModalFeature = 'payments-surcharge-consent-modal-prompt';
export const promptName = PromptName.SURCHARGE_FOR_ALL_INVOICES;

export const SurchargeEnableForAllInvoicesModal = observer(
  function SurchargeEnableForAllInvoicesModal() {
    return paymentsStore.promptState[promptName] ? <SurchargePrompt /> : null;
  },
);

/** To have seen the notice is to have consented to it. */
async function saveConsent(consentMessage: string): Promise<void> {
  // The backend comes first. If it rejects, the store's flag below is never set, so the app
  // doesn't count a consent that wasn't saved.
  await saveAccountConsent([
    {
      consentType: ConsentType.PASSING_FEES_SURCHARGE,
      consentValue: 'v0',
      consentStatus: ConsentStatus.CONSENT_IMPLICIT,
      consentMessage,
    },
  ]);
  await paymentsStore.setSurchargeConsent(true);
}

function SurchargePrompt() {
  const { formatMessage } = useIntl();
  const { hide, oneAtATime } = useShowing(promptName);
  // Formatted once for both uses, so the record holds the very words the user saw, in the language
  // they were shown in.
  const notice = formatMessage(paymentsModalMessages.surchargeEnableForAllInvoicesConsentMessage);
  // With the empty list a re-render doesn't save again, even if the notice has changed with the
  // language. A new showing mounts the prompt anew and does save.
  useEffect(() => {
    void saveConsent(notice);
    // Once per showing.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  useTrackPromptView(consentModalFeature);

  const close = () => {
    void trackButtonTap({ text: 'X', feature: consentModalFeature });
    hide();
  };
  const turnOn = () =>
    void oneAtATime(async () => {
      // Sends the default message and not the translated title, so the event's text is the same in
      // every language.
      void trackButtonTap({
        text: paymentsModalMessages.surchargeEnableForAllInvoicesCTA.defaultMessage,
        feature: consentModalFeature,
      });
      // Awaited before the rest: if it rejects, the invoice's fee type stays as it was and the
      // card isn't hidden.
      await setSetting(SettingKeys.PaymentAlwaysAddSurcharge, true, SettingType.Bool);
      // The store may hold no such function at this moment. The optional call then does nothing,
      // and the saved setting still stands.
      paymentsStore.setInvoiceFeesType?.(PassingFeesType.SURCHARGE, true);
      hide();
    });

  return (
    <BaseModal modalType="SurchargeEnableForAllInvoices" shouldShowCloseIcon onDismiss={close}>
      <PromptTitle
        title={formatMessage(paymentsModalMessages.surchargeEnableForAllInvoicesTitle)}
      />
      <WidePicture source={surchargePromo} />
      <PromptScroll>
        <BaseModalScrollViewInnerContainer>
          <ModalBodyText>
            {formatMessage(paymentsModalMessages.surchargeEnableForAllInvoicesBody)}
          </ModalBodyText>
          <BaseModalSpacer height={16} />
          <ModalBody2Text>{notice}</ModalBody2Text>
        </BaseModalScrollViewInnerContainer>
      </PromptScroll>
      <BaseModalCTAs
        buttons={[
          {
            type: 'submit',
            title: formatMessage(paymentsModalMessages.surchargeEnableForAllInvoicesCTA),
            onPress: turnOn,
          },
        ]}
      />
    </BaseModal>
  );
}
