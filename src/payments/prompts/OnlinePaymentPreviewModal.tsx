/*
 * Shows a prompt with an animated preview of an online payment and offers to set payments up. It
 * is open as long as the payments store's flag for it is set, and both ways out clear that flag
 * through the store. Each way out first reports which button was used, together with the providers
 * the user is eligible for. The handlers need nothing from the component, so they live at module
 * level and read the store when they run.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Image, View } from 'react-native';
import previewVideo from '../../assets/payments/online-payment-preview-video.gif';
import { BaseModal, BaseModalCTAs, ModalEnum } from '../../components/modals';
import { invoiceMessages } from '../../i18n/messages/invoiceMessages';
import { getEligibleProviders, openLandingPage } from '../accounts/providerPages';
import { PaymentsCtaName, trackPaymentsCtaEvent } from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { PromptScroll, PromptTitle } from './PromptCard';

/** Where events about a document's preview come from. */
export const InvoiceEventOrigin = { INVOICE_PREVIEW: 'mobile-invoice-preview' } as const;

/**
 * The observer follows the flag and mounts the prompt only while it is set. PreviewPrompt itself
 * reads nothing from the store, so it needs no observer.
 */
export const OnlinePaymentPreviewModal = observer(function OnlinePaymentPreviewModal() {
  return paymentsStore.promptState[PromptName.ONLINE_PAYMENT_PREVIEW_PROMPT] ? (
    <PreviewPrompt />
  ) : null;
});

/**
 * Eligibility is read at the moment of the press and not when the prompt was drawn. If Stripe
 * became eligible while the prompt was open, the event already counts it.
 */
function tellOf(component: PaymentsCtaName): void {
  const { paypalStore, stripeStore } = paymentsStore;
  trackPaymentsCtaEvent({
    source: InvoiceEventOrigin.INVOICE_PREVIEW,
    component,
    eligiblePaymentProviders: getEligibleProviders({
      isPaypalEligible: paypalStore.isPaypalEligible,
      isStripeEligible: stripeStore.isStripeEligible,
    }),
  });
}

const close = () => paymentsStore.closePrompt(PromptName.ONLINE_PAYMENT_PREVIEW_PROMPT);

/**
 * Used for the close icon, a press outside and the cancel button, so the event doesn't tell these
 * apart.
 */
function dismiss(): void {
  tellOf(PaymentsCtaName.ONLINE_PAYMENT_PREVIEW_MODAL_CLOSE);
  close();
}

/**
 * Reports the press before anything else happens, then starts opening the landing page and closes
 * the prompt without waiting for it.
 */
function setUp(): void {
  tellOf(PaymentsCtaName.ONLINE_PAYMENT_PREVIEW_MODAL_CTA);
  void openLandingPage();
  close();
}

/** Shows what clients see who pay an invoice online. */
function PreviewPrompt() {
  const { formatMessage } = useIntl();
  const title = formatMessage(invoiceMessages.invoiceOnlinePaymentPreviewTitle);
  return (
    <BaseModal
      modalType={ModalEnum.OnlinePaymentPreview}
      shouldShowCloseIcon
      onDismiss={dismiss}
      onDismissOutside={dismiss}
    >
      <PromptTitle title={title} />
      <PromptScroll>
        <View style={{ aspectRatio: 1 }}>
          <Image
            source={previewVideo}
            accessibilityLabel={title}
            resizeMode="cover"
            style={{ width: '100%', height: '100%' }}
          />
        </View>
      </PromptScroll>
      <BaseModalCTAs
        buttons={[
          {
            type: 'cancel',
            title: formatMessage(invoiceMessages.invoiceOnlinePaymentPreviewCancelCta),
            onPress: dismiss,
          },
          {
            type: 'submit',
            title: formatMessage(invoiceMessages.invoiceOnlinePaymentPreviewSubmitCta),
            onPress: setUp,
          },
        ]}
      />
    </BaseModal>
  );
}
