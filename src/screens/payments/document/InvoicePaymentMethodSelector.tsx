import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { RightChevronIcon } from '../../../components/icons';
import { Row } from '../../../components/rows';
import { Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  type PaymentMethodRecord,
  PaymentMethodStatus,
} from '../../../payments/accounts/paymentMethods';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsCtaEvent,
} from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';
import {
  getPaymentMethodLogos,
  type SuppressedProviders,
} from '../../../payments/kit/documentMethods';
import { useLoadInvoicePaymentMethodSelector } from '../../../payments/kit/useDocumentMethods';
import { useTrackPaymentMethodsViewedEvent } from '../../../payments/prompts';
import { LogoListComponent } from '../methods/LogoList';

type ProviderName = PaymentMethodRecord['provider'];

interface InvoicePaymentMethodSelectorProps {
  invoiceRemoteId: string;
  suppressedProviders: SuppressedProviders;
  /** These providers have no method left that the document's client may use. */
  onUpdatePaymentSuppressed: (providers: ProviderName[]) => void;
  saveInvoice: () => Promise<void>;
}

/** In the order in which they first occur. */
const providersOf = (methods: readonly PaymentMethodRecord[]): ProviderName[] => [
  ...new Set(methods.map(({ provider }) => provider)),
];

export const providersWithoutMethods = (
  methods: readonly PaymentMethodRecord[],
): ProviderName[] => {
  const usable = providersOf(
    methods.filter(({ status }) => status === PaymentMethodStatus.ALLOWED),
  );
  return providersOf(methods).filter(provider => !usable.includes(provider));
};

/** What the document's client may pay with; leads to the choice. */
export const InvoicePaymentMethodSelector = observer(function InvoicePaymentMethodSelector({
  invoiceRemoteId,
  suppressedProviders,
  onUpdatePaymentSuppressed,
  saveInvoice,
}: InvoicePaymentMethodSelectorProps) {
  const { formatMessage } = useIntl();
  const theme = useTheme();
  const navigation = useNavigation();
  const { documentPaymentMethods, documentId } = useLoadInvoicePaymentMethodSelector(
    invoiceRemoteId,
    suppressedProviders,
  );
  const hasMethods = !suppressedProviders.stripe && documentPaymentMethods.length > 0;
  const meta = {
    eligiblePaymentProviders: getEligibleProviders({
      isPaypalEligible: paymentsStore.paypalStore.isPaypalEligible,
      isStripeEligible: paymentsStore.stripeStore.isStripeEligible,
    }),
    component: PaymentEventComponent.tilePaymentMethodSelector,
    source: OnboardOrigin.mobileInvoiceEditor,
  };
  useTrackPaymentMethodsViewedEvent({
    isEligibleForTracking: hasMethods,
    paymentMethodsList: documentPaymentMethods,
    meta,
  });

  const logos = hasMethods ? getPaymentMethodLogos(documentPaymentMethods) : [];
  if (logos.length === 0) return null;

  const choose = () => {
    const track = (activePaymentProvider: PaymentProvider) =>
      trackPaymentsCtaEvent({ ...meta, activePaymentProvider });
    if (paymentsStore.isStripeSubsetOfAcceptingAndEnabled) track(PaymentProvider.stripe);
    if (paymentsStore.isPaypalAcceptingAndEnabled) track(PaymentProvider.paypal);
    navigation.navigate('InvoicePaymentMethodSelectorScreen', {
      invoiceRemoteId,
      documentId,
      suppressedProviders,
      documentPaymentMethods,
      saveInvoice,
      onGoBackFromInvoicePaymentMethodSelector(methods) {
        navigation.setParams({ documentPaymentMethods: methods } as never);
        onUpdatePaymentSuppressed(providersWithoutMethods(methods));
      },
    });
  };
  return (
    <Row
      testID="invoice-payment-methods"
      clickable
      separator
      centerRight
      onPress={choose}
      left={
        <View style={{ gap: 8 }}>
          <Text>{formatMessage(paymentsMessage.configurePaymentMethods)}</Text>
          <LogoListComponent logos={logos} size={{ width: 25, height: 16 }} />
        </View>
      }
      right={<RightChevronIcon color={theme.text.secondary} />}
    />
  );
});
