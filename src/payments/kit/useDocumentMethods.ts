import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { type PaymentMethodRecord, PaymentMethodStatus } from '../accounts/paymentMethods';
import { paypalStore, stripeStore } from '../accounts/paymentsStore';
import type { StripeStore } from '../accounts/StripeStore';
import {
  type DocumentPaymentMethods,
  filterOutDisabledOrSuppressedProviderMethods,
  getProviderStoreMap,
  loadDocumentPaymentMethods,
  type SuppressedProviders,
} from './documentMethods';
import { useIsPaymentsEnabled } from './flags';
import { logFailedLoad } from './serviceFailures';

type Params = Partial<DocumentPaymentMethods> & { suppressedProviders?: SuppressedProviders };

const useParams = (): Params => (useRoute().params as Params | undefined) ?? {};

const offered = (
  methods: PaymentMethodRecord[] | undefined,
  suppressed: SuppressedProviders | undefined,
): PaymentMethodRecord[] =>
  Array.isArray(methods)
    ? filterOutDisabledOrSuppressedProviderMethods(methods, getProviderStoreMap(suppressed))
    : [];

/** Choosing among payment methods needs a Stripe account that can take the app's currency. */
export function useIsEligibleForPaymentMethodSelector(stripe: StripeStore): boolean {
  const isPaymentsEnabled = useIsPaymentsEnabled();
  return (
    isPaymentsEnabled &&
    stripe.isStripeSubsetOfAcceptingAndEnabled &&
    !stripe.hasStripeCurrencyMismatch
  );
}

/**
 * Keeps the document's payment methods in the parameters of the screen, where the selector leaves its
 * changes too, and gives those that can be offered. The caller has to observe the provider stores.
 */
export function useLoadInvoicePaymentMethodSelector(
  remoteId: string,
  suppressedProviders: SuppressedProviders | undefined,
): DocumentPaymentMethods {
  const navigation = useNavigation();
  const { documentPaymentMethods, documentId } = useParams();
  const { isStripeSubsetOfAcceptingAndEnabled: isStripeOn } = stripeStore;
  const { isPaypalAcceptingAndEnabled: isPaypalOn } = paypalStore;

  useEffect(() => {
    let isCurrent = true;
    loadDocumentPaymentMethods(remoteId).then(
      loaded => {
        if (isCurrent) {
          navigation.setParams({ documentId: undefined, ...loaded } as never);
        }
      },
      // There is no choice to offer then.
      logFailedLoad,
    );
    return () => {
      isCurrent = false;
    };
    // Not for another id: a document gets its own screen.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [isStripeOn, isPaypalOn]);

  const kept = useMemo(
    () => offered(documentPaymentMethods, suppressedProviders),
    // oxlint-disable-next-line react-hooks/exhaustive-deps
    [documentPaymentMethods, suppressedProviders?.stripe, suppressedProviders?.paypal],
  );
  return { documentPaymentMethods: kept, documentId };
}

/** The methods that a selector screen was opened with, to be changed there until it saves them. */
export function useInvoicePaymentMethodSelector() {
  const params = useParams();
  const [documentPaymentMethods, setMethods] = useState(() =>
    offered(params.documentPaymentMethods, params.suppressedProviders),
  );
  const updatePaymentMethods = (id: string, isAllowed: boolean) =>
    setMethods(methods =>
      methods.map(method =>
        method.id === id
          ? {
              ...method,
              status: isAllowed ? PaymentMethodStatus.ALLOWED : PaymentMethodStatus.BLOCKED,
            }
          : method,
      ),
    );
  return { documentPaymentMethods, updatePaymentMethods };
}
