import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { showAlert } from '../../../components/alerts';
import { BorderButton } from '../../../components/buttons';
import { Section } from '../../../components/rows';
import { OutlineButtonText } from '../../../components/text';
import { DocTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import type { RInvoice } from '../../../models/database';
import { PaymentsCtaName, trackPaymentsCtaEvent } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore, paypalStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import type { PaypalStore } from '../../../payments/accounts/PaypalStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { getPaymentsEligibility } from '../../../payments/accounts/providerAccounts';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';
import type { StripeStore } from '../../../payments/accounts/StripeStore';
import {
  useIsPaymentsEnabled,
  useIsPaypalVStripeVariantFlagEnabled,
} from '../../../payments/kit/flags';
import { InvoiceEventOrigin } from '../../../payments/prompts';
import {
  openUrlWithBrowser,
  releaseBrowserWindow,
  reserveBrowserWindow,
} from '../../../platform/openUrl';
import { authStore } from '../../../stores/authStore';
import { syncCovered } from '../../documents/syncCovered';

interface Eligibility {
  paypalStore: PaypalStore;
  stripeStore: StripeStore;
  invoice: RInvoice;
}

const isPaypalSetUp = ({ isPaypalAccepting, isPaypalClosed }: PaypalStore) =>
  isPaypalAccepting || isPaypalClosed;
const isStripeSetUp = (stripe: StripeStore) =>
  stripe.isStripeSubsetOfAccepting || stripe.isStripeRejected || stripe.isStripeRestricted;

const useIsInvoiceWithPayments = ({ docType }: RInvoice): boolean =>
  useIsPaymentsEnabled() && docType === DocTypes.DOCTYPE_INVOICE;

/** Some provider was set up, so the invoice may have a page to be paid on. */
export function useIsOnlinePaymentLinkButtonEligible({
  paypalStore: paypal,
  stripeStore: stripe,
  invoice,
}: Eligibility): boolean {
  const withStripe = useIsPaypalVStripeVariantFlagEnabled();
  const isPossible = useIsInvoiceWithPayments(invoice);
  return isPossible && (isPaypalSetUp(paypal) || (withStripe && isStripeSetUp(stripe)));
}

/** Providers are on offer and none was set up yet. */
export function useIsOnlinePaymentPreviewButtonEligible({
  paypalStore: paypal,
  stripeStore: stripe,
  invoice,
}: Eligibility): boolean {
  const withStripe = useIsPaypalVStripeVariantFlagEnabled();
  const isPossible = useIsInvoiceWithPayments(invoice);
  const areSetUp = [
    ...(paypal.isPaypalEligible ? [isPaypalSetUp(paypal)] : []),
    ...(withStripe && stripe.isStripeEligible ? [isStripeSetUp(stripe)] : []),
  ];
  return isPossible && areSetUp.length > 0 && !areSetUp.includes(true);
}

const trackPress = (component: PaymentsCtaName) =>
  trackPaymentsCtaEvent({
    source: InvoiceEventOrigin.INVOICE_PREVIEW,
    component,
    eligiblePaymentProviders: getEligibleProviders({
      isPaypalEligible: paypalStore.isPaypalEligible,
      isStripeEligible: stripeStore.isStripeEligible,
    }),
  });

/** Opens the page as its owner, whose visit isn't the client's. */
export function asOwner(address: string): string {
  const [page = '', fragment] = address.split(/#(.*)/s);
  const joint = !page.includes('?') ? '?' : /[?&]$/.test(page) ? '' : '&';
  return `${page}${joint}is_owner=true${fragment === undefined ? '' : `#${fragment}`}`;
}

export function useOnlinePaymentLinkClickHandler(accountId: string, invoiceRemoteId: string) {
  const { formatMessage } = useIntl();
  const [isLoading, setLoading] = useState(false);

  const tellUnavailable = () =>
    showAlert({
      title: formatMessage(invoiceMessages.invoiceOnlinePaymentLinkModalTitle),
      message: formatMessage(invoiceMessages.invoiceOnlinePaymentLinkModalText),
      buttons: [{ text: formatMessage(invoiceMessages.invoiceOnlinePaymentLinkCancelCta) }],
    });

  const handle = async () => {
    trackPress(PaymentsCtaName.ONLINE_PAYMENT_LINK);
    setLoading(true);
    reserveBrowserWindow();
    try {
      // The page has to ask for what the editor says.
      await syncCovered(invoiceRemoteId);
      const { isEligible, checkoutUrl } = await getPaymentsEligibility(accountId, invoiceRemoteId);
      if (isEligible && checkoutUrl) await openUrlWithBrowser(asOwner(checkoutUrl));
      else tellUnavailable();
    } catch (error) {
      console.error(error);
      tellUnavailable();
    } finally {
      releaseBrowserWindow();
      setLoading(false);
    }
  };
  return { isLoading, handle };
}

function InvoiceOnlinePaymentLinkButton({ invoice }: { invoice: RInvoice }) {
  const { formatMessage } = useIntl();
  const { isLoading, handle } = useOnlinePaymentLinkClickHandler(
    authStore.accountId ?? '',
    invoice.remoteId,
  );
  return (
    <Section>
      <BorderButton
        accessibilityLabel="Go to invoice online payment link"
        disabled={isLoading}
        onPress={() => void handle()}
      >
        <OutlineButtonText>
          {formatMessage(invoiceMessages.invoiceOnlinePaymentLinkButtonTitle)}
        </OutlineButtonText>
      </BorderButton>
    </Section>
  );
}

function InvoiceOnlinePaymentPreviewButton() {
  const { formatMessage } = useIntl();
  const show = () => {
    void paymentsStore.handlePromptTriggerAction(TriggerAction.ONLINE_PAYMENT_PREVIEW);
    trackPress(PaymentsCtaName.ONLINE_PAYMENT_PREVIEW);
  };
  return (
    <Section>
      <BorderButton accessibilityLabel="Go to invoice online payment preview" onPress={show}>
        <OutlineButtonText>
          {formatMessage(invoiceMessages.invoiceOnlinePaymentPreviewTitle)}
        </OutlineButtonText>
      </BorderButton>
    </Section>
  );
}

/** Below an invoice's page: the page on which its client pays, or what that would be like. */
export const InvoiceOnlinePaymentButton = observer(function InvoiceOnlinePaymentButton({
  invoice,
}: {
  invoice: RInvoice;
}) {
  const state = { paypalStore, stripeStore, invoice };
  const hasLink = useIsOnlinePaymentLinkButtonEligible(state);
  const hasPreview = useIsOnlinePaymentPreviewButtonEligible(state);
  if (hasLink) return <InvoiceOnlinePaymentLinkButton invoice={invoice} />;
  return hasPreview ? <InvoiceOnlinePaymentPreviewButton /> : null;
});
