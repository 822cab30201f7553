/*
 * Shows the referral terms while a flag in `dialogsStore` is up, and records the user's answer.
 * Accepting waits for the save, then closes the modal and goes on to the referral screen.
 * Declining closes at once and leaves the save to finish in the background. The terms sentence in
 * the footer is saved with either answer as plain text.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import picture from '../../../assets/growth/advocate_consent_modal.png';
import { alertError } from '../../../components/alerts';
import {
  BaseModal,
  BaseModalBodyText,
  BaseModalContentView,
  BaseModalCTAs,
  BaseModalFooterContainer,
  BaseModalFooterLinkText,
  BaseModalFooterText,
  BaseModalTitle,
} from '../../../components/modals';
import { useOnceAtATime } from '../../../components/onceAtATime';
import { logError } from '../../../diagnostics/logError';
import { ConsentStatus } from '../../../domain/consent';
import { modalMessages } from '../../../i18n/messages';
import { navigate } from '../../../navigation/navigationService';
import { PromptScroll, WidePicture } from '../../../payments/prompts/PromptCard';
import { dialogsStore } from '../../../stores/dialogsStore';
import { trackAdvocateAction } from './advocateEvents';
import { openReferralTermsAndConditions, saveReferralConsent } from './referralProgramme';

/**
 * Lowering the flag is what removes the modal: the component observes it and then renders null.
 */
const close = () => dialogsStore.setShouldShowReferralConsentModal(false);

/** Asks for consent to the referral programme's terms before the first link is made. */
export const AdvocateConsentModal = observer(function AdvocateConsentModal() {
  const intl = useIntl();
  // Formats the footer's message with its link tag reduced to the bare text, because the saved
  // answer needs a string and not React nodes.
  const consentSentence = () =>
    intl
      .formatMessage(modalMessages.referralConsentTerms, { link: (text: unknown) => `${text}` })
      .toString();
  // A hook, so it must stand above the early return: React needs the same hooks in the same order
  // on each render, whether the modal shows or not.
  const accept = useOnceAtATime(async () => {
    try {
      // Awaited before anything closes. If the save fails, the user sees an alert, the modal stays
      // open and no acceptance is tracked.
      await saveReferralConsent(ConsentStatus.CONSENT_GIVEN, consentSentence());
    } catch (error) {
      alertError(error, intl);
      return;
    }
    close();
    void trackAdvocateAction('terms-accept');
    // Goes without a source, so `ReferralScreen` doesn't take this way in for an opening from the
    // settings and posts no 'setting-click'.
    navigate('ReferralScreen');
  });
  if (!dialogsStore.shouldShowReferralConsentModal) return null;

  // Given to the modal for both kinds of dismissal, so leaving it without accepting is saved as a
  // refusal and not just ignored. Being no hook, it may stand below the early return.
  const decline = () => {
    // Nobody is kept here by a bad connection: without an answer on the server the next opening asks again.
    saveReferralConsent(ConsentStatus.CONSENT_NOT_GIVEN, consentSentence()).catch(error =>
      logError(error, 'client'),
    );
    close();
    void trackAdvocateAction('terms-dismiss');
  };

  return (
    <BaseModal
      modalType="AdvocateConsent"
      shouldShowCloseIcon
      onDismiss={decline}
      onDismissOutside={decline}
    >
      <BaseModalTitle
        title={intl.formatMessage(modalMessages.referralConsentTitle)}
        titleStyle={styles.title}
      />
      <WidePicture source={picture} />
      <PromptScroll>
        <BaseModalContentView>
          <BaseModalBodyText>
            {intl.formatMessage(
              { id: 'modal.referralConsentBody' },
              { b: (text: ReactNode) => <BaseModalBodyText bold>{text}</BaseModalBodyText> },
            )}
          </BaseModalBodyText>
        </BaseModalContentView>
      </PromptScroll>
      <BaseModalCTAs
        buttons={[
          {
            type: 'submit',
            title: intl.formatMessage(modalMessages.referralConsentContinueButton),
            // The promise can be dropped here, since `accept` deals with a failed save itself.
            onPress: () => void accept(),
          },
        ]}
      />
      <BaseModalFooterContainer style={{ paddingTop: 0 }}>
        <BaseModalFooterText style={styles.terms}>
          {intl.formatMessage(modalMessages.referralConsentTerms, {
            link: (text: ReactNode) => (
              <BaseModalFooterLinkText
                role="link"
                onPress={openReferralTermsAndConditions}
                style={styles.terms}
              >
                {text}
              </BaseModalFooterLinkText>
            ),
          })}
        </BaseModalFooterText>
      </BaseModalFooterContainer>
    </BaseModal>
  );
});

const styles = StyleSheet.create({
  title: { textAlign: 'center' },
  terms: { lineHeight: 17 },
});
