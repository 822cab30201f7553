import { getInvoiceByRemoteIdFromParse } from '../../backend/session';
import { getInvoiceBalance } from '../../domain/calculation';
import { ZERO } from '../../domain/decimal';
import type { Maybe } from '../../domain/universalInvoice';
import type { RInvoice } from '../../models/database/records';
import {
  getCompletedPayments,
  getPaymentsByInvoiceRemoteId,
  parseRealmPayments,
} from '../../models/documents/payments';
import { getUniversalInvoice } from '../../models/documents/universalInvoice';
import { ensureInvoiceInSync } from '../../seams/sync';
import {
  type PaymentMethodRecord,
  PaymentMethodStatus,
  PaymentsProviderNames,
} from '../accounts/paymentMethods';
import { paymentsStore, paypalStore, stripeStore } from '../accounts/paymentsStore';

type ProviderName = PaymentMethodRecord['provider'];

/** Which providers a document doesn't take; what isn't said counts as taken. */
export type SuppressedProviders = Partial<Record<ProviderName, Maybe<boolean>>>;

export type ProviderStateMap = Partial<
  Record<ProviderName, { isAcceptingAndEnabled: boolean; isSuppressed: boolean }>
>;

export interface DocumentPaymentMethods {
  documentPaymentMethods: PaymentMethodRecord[];
  /** The backend's id of the document, if it is there already. */
  documentId?: string;
}

/** How things stand at the moment; later changes don't show in the answer. */
export const getProviderStoreMap = (
  suppressed?: Maybe<SuppressedProviders>,
): Required<ProviderStateMap> => ({
  [PaymentsProviderNames.STRIPE]: {
    isAcceptingAndEnabled: stripeStore.isStripeSubsetOfAcceptingAndEnabled,
    isSuppressed: suppressed?.stripe ?? false,
  },
  [PaymentsProviderNames.PAYPAL]: {
    isAcceptingAndEnabled: paypalStore.isPaypalAcceptingAndEnabled,
    isSuppressed: suppressed?.paypal ?? false,
  },
});

export const filterOutDisabledOrSuppressedProviderMethods = (
  methods: readonly PaymentMethodRecord[],
  providers: ProviderStateMap | undefined,
): PaymentMethodRecord[] =>
  methods.filter(({ provider }) => {
    const state = providers?.[provider];
    return state?.isAcceptingAndEnabled && !state.isSuppressed;
  });

/** The edited methods whose status isn't the one they had. */
export function getChangedPaymentMethods(
  edited: readonly PaymentMethodRecord[],
  reference: readonly PaymentMethodRecord[],
): PaymentMethodRecord[] {
  const before = new Map(reference.map(({ id, status }) => [id, status]));
  return edited.filter(({ id, status }) => before.has(id) && before.get(id) !== status);
}

export const getBlockedPaymentMethodIds = (methods: readonly PaymentMethodRecord[]): string[] =>
  methods.filter(({ status }) => status === PaymentMethodStatus.BLOCKED).map(({ id }) => id);

export const getPaymentMethodLogos = (methods: readonly PaymentMethodRecord[]): string[] =>
  methods
    .filter(({ status }) => status === PaymentMethodStatus.ALLOWED)
    .flatMap(({ logo }) => (logo ?? []).flat());

/** The backend's id of a stored document, which is sent there first if need be. */
export async function getDocumentBackendId(remoteId: string): Promise<string | undefined> {
  const known = await getInvoiceByRemoteIdFromParse(remoteId);
  if (known) return known.id;
  await ensureInvoiceInSync(remoteId);
  return (await getInvoiceByRemoteIdFromParse(remoteId))?.id;
}

/** What the document offers; one that the backend doesn't know yet offers what the account does. */
export async function loadDocumentPaymentMethods(
  remoteId: string,
): Promise<DocumentPaymentMethods> {
  if (!paymentsStore.isAnyPaymentsProviderAcceptingAndEnabled) {
    return { documentPaymentMethods: [] };
  }
  const documentId = (await getInvoiceByRemoteIdFromParse(remoteId))?.id;
  if (!documentId) {
    await paymentsStore.fmPaymentsStore.loadAccountPaymentMethods();
    return { documentPaymentMethods: paymentsStore.accountLevelPaymentMethods };
  }
  return {
    documentId,
    documentPaymentMethods: await paymentsStore.getDocumentPaymentMethods(documentId),
  };
}

/** Nothing is due any more, and money did come in: a document of 0 isn't paid. */
export function isInvoiceHasBeenPaid(invoice: RInvoice): boolean {
  const records = parseRealmPayments(getPaymentsByInvoiceRemoteId(invoice.remoteId));
  const balance = getInvoiceBalance(getUniversalInvoice({ invoice }), records);
  return balance.lte(ZERO) && getCompletedPayments(invoice.remoteId).length > 0;
}
