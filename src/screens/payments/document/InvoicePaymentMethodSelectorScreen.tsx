import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import type { RouteParams, ScreenProps } from '../../../navigation/routes';
import { useLeaving } from '../../../navigation/useLeaving';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import {
  generateComponentsByProviderFromPaymentMethods,
  type PaymentMethodRecord,
} from '../../../payments/accounts/paymentMethods';
import { PaymentProvider, trackPaymentsCtaEvent } from '../../../payments/accounts/paymentsEvents';
import { fmPaymentsStore, paymentsStore } from '../../../payments/accounts/paymentsStore';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';
import {
  changeDocumentPaymentMethods,
  filterOutDisabledOrSuppressedProviderMethods,
  getChangedPaymentMethods,
  getDocumentBackendId,
  getProviderStoreMap,
  withStatusesOf,
} from '../../../payments/kit/documentMethods';
import { useInvoicePaymentMethodSelector } from '../../../payments/kit/useDocumentMethods';
import { networkingStore } from '../../../stores/networkingStore';
import { PaymentMethodsScreen } from '../methods/PaymentMethodsScreen';
import { errorPaymentMethodSelectorInvoiceAlert } from '../methods/updateFailedAlerts';

type Meta = Record<string, unknown>;
type Params = RouteParams['InvoicePaymentMethodSelectorScreen'];

const getMeta = (): Meta => ({
  eligiblePaymentProviders: getEligibleProviders({
    isPaypalEligible: paymentsStore.paypalStore.isPaypalEligible,
    isStripeEligible: paymentsStore.stripeStore.isStripeEligible,
  }),
  source: OnboardOrigin.mobileInvoiceEditor,
});

async function bringToBackend({ documentId, invoiceRemoteId, saveInvoice }: Params): Promise<void> {
  if (documentId) return;
  await saveInvoice?.();
  const found = await getDocumentBackendId(invoiceRemoteId ?? '');
  if (!found) throw new Error('Remote invoice not found');
}

function trackSaved(saved: readonly PaymentMethodRecord[], meta: Meta): void {
  const components = generateComponentsByProviderFromPaymentMethods(saved);
  const track = (component: string, activePaymentProvider: PaymentProvider) =>
    trackPaymentsCtaEvent({ ...meta, component, activePaymentProvider });
  if (paymentsStore.isStripeSubsetOfAcceptingAndEnabled && components.stripe) {
    track(components.stripe, PaymentProvider.stripe);
  }
  if (paymentsStore.isPaypalAcceptingAndEnabled && components.paypal) {
    track(components.paypal, PaymentProvider.paypal);
  }
}

/** Stores what the document's client may pay with. There may be nothing to store. */
async function save(params: Params, edited: readonly PaymentMethodRecord[], meta: Meta) {
  const providers = getProviderStoreMap(params.suppressedProviders);
  const offered = (methods: readonly PaymentMethodRecord[]) =>
    filterOutDisabledOrSuppressedProviderMethods(methods, providers);
  const changed = getChangedPaymentMethods(edited, offered(params.documentPaymentMethods ?? []));
  if (changed.length === 0) return trackPaymentsCtaEvent(meta);
  if (!params.invoiceRemoteId) throw new Error('Invoice remote id is not provided');
  if (paymentsStore.accountLevelPaymentMethods.length === 0) {
    await fmPaymentsStore.loadAccountPaymentMethods();
    if (paymentsStore.accountLevelPaymentMethods.length === 0) return trackPaymentsCtaEvent(meta);
  }
  await bringToBackend(params);
  const saved = await changeDocumentPaymentMethods(params.invoiceRemoteId, methods =>
    withStatusesOf(changed, methods),
  );
  if (!saved) throw new Error('Remote invoice not found');
  params.onGoBackFromInvoicePaymentMethodSelector?.(offered(saved));
  return trackSaved(saved, meta);
}

const mostRetries = 3;

/** How the client may pay this one document. Leaving the screen saves. */
export function InvoicePaymentMethodSelectorScreen({
  navigation,
  route,
}: ScreenProps<'InvoicePaymentMethodSelectorScreen'>) {
  const intl = useIntl();
  const [meta] = useState(getMeta);
  const { documentPaymentMethods, updatePaymentMethods } = useInvoicePaymentMethodSelector();
  const latest = useRef({ intl, params: route.params, methods: documentPaymentMethods });
  latest.current = { intl, params: route.params, methods: documentPaymentMethods };

  const [leave] = useState(() => {
    let failures = 0;
    let isLeaving = false;
    const saveAndGoBack = async (): Promise<void> => {
      const { params, methods } = latest.current;
      try {
        await networkingStore.blockWhile(() => save(params, methods, meta));
        navigation.goBack();
      } catch {
        failures += 1;
        errorPaymentMethodSelectorInvoiceAlert(latest.current.intl, {
          navigateBack() {
            trackPaymentsCtaEvent(meta);
            navigation.goBack();
          },
          retry: failures <= mostRetries ? () => void saveAndGoBack() : undefined,
        });
      }
    };
    // A second press must neither save again nor close the document below.
    return () => {
      if (isLeaving) return;
      isLeaving = true;
      void saveAndGoBack();
    };
  });
  useLeaving(leave);

  return (
    <PaymentMethodsScreen
      headerText={intl.formatMessage(paymentsMessage.setDefaultDocumentPaymentMethods)}
      paymentMethodsList={documentPaymentMethods}
      paymentSelectorEventMeta={meta}
      updatePaymentMethodStatus={updatePaymentMethods}
    />
  );
}
