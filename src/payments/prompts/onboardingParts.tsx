/*
 * Supplies what the providers' onboarding cards have in common: the layout with one button, the
 * texts before the first step, the line with the terms and the saving of the consent. The cards
 * pass in their title, picture and handler, and nothing here closes a prompt. Links in the texts
 * open their target and track the tap, with the source read from paymentsStore. Saving the consent
 * stands apart from the views and is called by a card when the user goes on.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import type { ImageSourcePropType } from 'react-native';
import { BaseModalCTAs } from '../../components/modals';
import { openPaymentTermsOfUse } from '../../components/openPaymentTermsOfUse';
import { logError } from '../../diagnostics/logError';
import { showIntercom } from '../../diagnostics/supportChat';
import { ConsentStatus, type ConsentType } from '../../domain/consent';
import { paymentsMessage } from '../../i18n/messages/paymentsMessage';
import {
  PaymentEventComponent,
  type PaymentProvider,
  trackPaymentsOnboardingEvent,
} from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { saveNonExistedConsent } from '../kit/consents';
import { ModalBodyBoldText, ModalBodyText, promptLinkColor } from '../kit/texts';
import { BulletListItem, OnboardingPicture, PromptContent, PromptTitle } from './PromptCard';

interface OnboardingContentProps {
  title: string;
  picture: ImageSourcePropType;
  /** Instead of the picture across the card. */
  pictureView?: ReactNode;
  button: string;
  onPress: () => void;
  children: ReactNode;
}

/** What an onboarding card shows in each state of the provider's account. */
export const OnboardingContent = ({
  title,
  picture,
  pictureView = <OnboardingPicture source={picture} />,
  button,
  onPress,
  children,
}: OnboardingContentProps) => (
  <>
    <PromptTitle title={title} />
    {pictureView}
    <PromptContent>{children}</PromptContent>
    <BaseModalCTAs buttons={[{ type: 'submit', title: button, onPress }]} />
  </>
);

/**
 * The source is read at the tap and not at render, so the texts that use this need not observe the
 * store.
 */
const tellOfLink = (activePaymentProvider: PaymentProvider, component: PaymentEventComponent) =>
  trackPaymentsOnboardingEvent({
    activePaymentProvider,
    component,
    source: paymentsStore.onboardingEventSource,
  });

/**
 * Given to both the line and the link nested in it, so the link keeps the size of the words around
 * it. The line height is 1.5 times the font size.
 */
const smallPrint = { fontSize: 12, lineHeight: 18 };

/** Who goes on agrees to these terms. */
export function TermsLine({ provider }: { provider: PaymentProvider }) {
  const { formatMessage } = useIntl();
  // Opening the terms isn't awaited, and the card stays up, so the user can come back and go on.
  const openTerms = () => {
    void openPaymentTermsOfUse();
    tellOfLink(provider, PaymentEventComponent.tos);
  };
  // The space before the link is part of the template string, because JSX drops a line break
  // between two elements.
  return (
    <ModalBodyText style={smallPrint}>
      {`${formatMessage(paymentsMessage.byProceedingYouAgreeTo)} `}
      <ModalBodyBoldText color={promptLinkColor} style={smallPrint} onPress={openTerms}>
        {formatMessage(paymentsMessage.paymentsTermsOfUse)}
      </ModalBodyBoldText>
    </ModalBodyText>
  );
}

/** What the user needs before the first step with a provider. */
export function OnboardingStartTexts({ provider }: { provider: PaymentProvider }) {
  const { formatMessage } = useIntl();
  const askSupport = () => {
    void showIntercom();
    tellOfLink(provider, PaymentEventComponent.contactSupport);
  };
  // The terms stand last, after the list and the support link, so they are part of any card that
  // shows these texts.
  return (
    <>
      <ModalBodyBoldText>{formatMessage(paymentsMessage.hereIsWhatYoullNeed)}</ModalBodyBoldText>
      <BulletListItem title={formatMessage(paymentsMessage.yourBusinessDetails)} />
      <BulletListItem title={formatMessage(paymentsMessage.governmentIssuedIdentification)} />
      <BulletListItem title={formatMessage(paymentsMessage.bankAccountInformation)} />
      <ModalBodyText>
        {`${formatMessage(paymentsMessage.haveQuestions)} `}
        <ModalBodyBoldText color={promptLinkColor} onPress={askSupport}>
          {formatMessage(paymentsMessage.contactSupportTeam)}
        </ModalBodyBoldText>
      </ModalBodyText>
      <TermsLine provider={provider} />
    </>
  );
}

/** Records that the user went on under the terms. The road to the provider doesn't wait for it. */
export async function saveOnboardingConsent(consentType: ConsentType, userId: string) {
  // Kept in one language, whichever the app speaks.
  const consentMessage = [
    paymentsMessage.byProceedingYouAgreeTo.defaultMessage,
    paymentsMessage.paymentsTermsOfUse.defaultMessage,
  ].join(' ');
  // A failed save ends in the log and isn't thrown on. Callers can therefore start this without
  // awaiting it and without a catch.
  try {
    await saveNonExistedConsent({
      consentType,
      consentValue: 'v0',
      consentStatus: ConsentStatus.CONSENT_IMPLICIT,
      consentMessage,
    });
  } catch {
    // The user's id is needed only for this message; it isn't among the fields passed with the
    // consent. Together with the text it shows whose record is lacking and what it would have
    // said.
    const message = `Failed to save consent. consentMessage: ${consentMessage}. userId: ${userId}`;
    void logError(new Error(message), 'unhandled-rejection');
  }
}
