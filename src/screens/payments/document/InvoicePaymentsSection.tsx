import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { NavigationIcon } from '../../../components/icons';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { useFlags } from '../../../diagnostics/flags';
import type { Maybe } from '../../../domain/universalInvoice';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { navigateToSettings } from '../../../navigation/navigationService';
import type { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import { PaymentsPlace, usePaymentsPlace } from '../../../payments/accounts/onboardOriginClaims';
import type { PaymentMethodRecord } from '../../../payments/accounts/paymentMethods';
import {
  PaymentEventComponent,
  trackPaymentsCtaEvent,
} from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';
import { ManagePaymentSettingsText } from '../../../payments/kit/texts';
import { ManagePaymentSettingsContainer } from '../../../payments/kit/views';
import { useTrackPaymentsViewedEvent } from '../../../payments/prompts';
import { PaymentMethodsEligibility } from '../PaymentMethodsEligibility';
import { FennimarPaymentsHeader, InvoicePaypalBox, InvoiceStripeBox } from '../tiles';
import { InvoicePaymentMethodSelector } from './InvoicePaymentMethodSelector';

type ProviderName = PaymentMethodRecord['provider'];

export interface ProviderSwitch {
  /** The document doesn't take payments through this provider. */
  isSuppressed: Maybe<boolean>;
  updateSuppressedState: (enabled: boolean) => void;
  updateSuppressedStateAndPaymentMethods: (enabled: boolean) => void;
}

interface InvoicePaymentsSectionProps {
  onboardOrigin: OnboardOrigin;
  invoiceRemoteId: string;
  providerMap: Record<ProviderName, ProviderSwitch>;
  navigateBackToInvoice: () => void;
  /** Stores a document that was never saved. */
  saveInvoice: () => Promise<void>;
}

/** How a document can be paid online. */
export function InvoicePaymentsSection({
  onboardOrigin,
  invoiceRemoteId,
  providerMap: { stripe, paypal },
  navigateBackToInvoice,
  saveInvoice,
}: InvoicePaymentsSectionProps) {
  const { hide_payment_invoice_ab_test: hiding, paypal_v_stripe_variant: withStripe } = useFlags([
    'hide_payment_invoice_ab_test',
    'paypal_v_stripe_variant',
  ]);
  if (hiding.enabled && !withStripe.enabled) return null;

  const suppress = (providers: readonly ProviderName[]) => {
    for (const name of providers) {
      const provider = name === 'stripe' ? stripe : paypal;
      if (!provider.isSuppressed) provider.updateSuppressedState(false);
    }
  };
  return (
    <PaymentsPlace value={onboardOrigin}>
      <Section>
        <FennimarPaymentsHeader />
        <HorizontalSeparator />
        {withStripe.enabled ? (
          <>
            <InvoiceStripeBox
              stripePaymentSuppressed={stripe.isSuppressed}
              onUpdateStripePaymentSuppressed={stripe.updateSuppressedStateAndPaymentMethods}
              navigateBackToInvoice={navigateBackToInvoice}
            />
            <HorizontalSeparator />
          </>
        ) : null}
        <InvoicePaypalBox
          paymentSuppressed={paypal.isSuppressed}
          onUpdatePaymentSuppressed={paypal.updateSuppressedStateAndPaymentMethods}
          navigateBackToInvoice={navigateBackToInvoice}
        />
        <HorizontalSeparator />
        <PaymentMethodsEligibility>
          <InvoicePaymentMethodSelector
            invoiceRemoteId={invoiceRemoteId}
            suppressedProviders={{
              paypal: paypal.isSuppressed ?? false,
              stripe: stripe.isSuppressed ?? false,
            }}
            onUpdatePaymentSuppressed={suppress}
            saveInvoice={saveInvoice}
          />
        </PaymentMethodsEligibility>
        <ManagePaymentSettings />
      </Section>
    </PaymentsPlace>
  );
}

const ManagePaymentSettings = observer(function ManagePaymentSettings() {
  const { formatMessage } = useIntl();
  const source = usePaymentsPlace();
  const { paypalStore, stripeStore } = paymentsStore;
  const meta = {
    eligiblePaymentProviders: getEligibleProviders({
      isPaypalEligible: paypalStore.isPaypalEligible,
      isStripeEligible: stripeStore.isStripeEligible,
    }),
    component: PaymentEventComponent.managePaymentSettings,
    source,
  };
  useTrackPaymentsViewedEvent(source, meta);
  return (
    <ManagePaymentSettingsContainer
      role="button"
      onPress={() => {
        navigateToSettings();
        trackPaymentsCtaEvent(meta);
      }}
    >
      <ManagePaymentSettingsText>
        {formatMessage(paymentsMessage.managePaymentSettings)}
      </ManagePaymentSettingsText>
      <NavigationIcon name="right-arrow" />
    </ManagePaymentSettingsContainer>
  );
});
