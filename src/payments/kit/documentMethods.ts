import { getInvoiceByRemoteIdFromParse } from '../../backend/session';
import { COVERED_CALL, withTimeout } from '../../backend/withTimeout';
import { getInvoiceBalance } from '../../domain/calculation';
import { ZERO } from '../../domain/decimal';
import type { Maybe } from '../../domain/universalInvoice';
import type { RInvoice } from '../../models/database/records';
import { getInvoiceByRemoteId } from '../../models/documents/record';
import {
  getCompletedPayments,
  getPaymentsByInvoiceRemoteId,
  parseRealmPayments,
} from '../../models/documents/payments';
import { getUniversalInvoice } from '../../models/documents/universalInvoice';
import { ensureInvoiceInSync } from '../../seams/sync';
import { accountQueue, documentQueue } from '../accounts/ChangeQueue';
import {
  type PaymentMethodRecord,
  PaymentMethodStatus,
  PaymentsProviderNames,
} from '../accounts/paymentMethods';
import {
  fmPaymentsStore,
  paymentsStore,
  paypalStore,
  stripeStore,
} from '../accounts/paymentsStore';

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

/** The methods with what the user chose, wherever that says something of them. */
export function withStatusesOf(
  chosen: readonly PaymentMethodRecord[],
  methods: readonly PaymentMethodRecord[],
): PaymentMethodRecord[] {
  const statuses = new Map(chosen.map(({ id, status }) => [id, status]));
  return methods.map(method => ({ ...method, status: statuses.get(method.id) ?? method.status }));
}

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

const findOnBackend = async (remoteId: string): Promise<string | undefined> =>
  (await withTimeout(getInvoiceByRemoteIdFromParse(remoteId), COVERED_CALL))?.id;

/** What the document offers; one that the backend doesn't know yet offers what the account does. */
export const loadDocumentPaymentMethods = (remoteId: string): Promise<DocumentPaymentMethods> =>
  documentQueue(remoteId).read(async () => {
    if (!paymentsStore.isAnyPaymentsProviderAcceptingAndEnabled) {
      return { documentPaymentMethods: [] };
    }
    const documentId = await findOnBackend(remoteId);
    if (!documentId) {
      await paymentsStore.fmPaymentsStore.loadAccountPaymentMethods();
      return { documentPaymentMethods: paymentsStore.accountLevelPaymentMethods };
    }
    return {
      documentId,
      documentPaymentMethods: await paymentsStore.getDocumentPaymentMethods(documentId),
    };
  });

/**
 * A provider that is off for the account has all its methods blocked there, and documents without a list of their own
 * show that. They must not keep it: the provider may come back.
 */
function withoutBlocksOfAccount(
  remoteId: string,
  methods: readonly PaymentMethodRecord[],
): PaymentMethodRecord[] {
  const setting = getInvoiceByRemoteId(remoteId)?.setting;
  const providers = getProviderStoreMap({
    stripe: setting?.stripePaymentSuppressed,
    paypal: setting?.paymentSuppressed,
  });
  const isOffered = ({ provider, status }: PaymentMethodRecord) =>
    status === PaymentMethodStatus.ALLOWED ||
    providers[provider].isAcceptingAndEnabled ||
    providers[provider].isSuppressed;
  const kept = new Set(methods.filter(isOffered).map(({ provider }) => provider));
  return methods.map(method =>
    kept.has(method.provider) ? method : { ...method, status: PaymentMethodStatus.ALLOWED },
  );
}

/**
 * Lets the document offer `choose` of its methods, as the payments service has them by then. Nothing happens, and
 * nothing is answered, while the backend doesn't know the document: it offers what the account does.
 */
export const changeDocumentPaymentMethods = (
  remoteId: string,
  choose: (methods: readonly PaymentMethodRecord[]) => readonly PaymentMethodRecord[],
): Promise<PaymentMethodRecord[] | undefined> =>
  documentQueue(remoteId).change(async () => {
    const documentId = await findOnBackend(remoteId);
    if (!documentId) return undefined;
    // While a provider is being switched for the account, nothing tells whose blocks these are.
    const methods = await accountQueue.read(async () => {
      const { paymentMethods } = await fmPaymentsStore.loadDocumentPaymentMethods(documentId);
      return withoutBlocksOfAccount(remoteId, paymentMethods);
    });
    const blocked = choose(methods);
    return paymentsStore.updateDocumentPaymentMethods(
      documentId,
      getBlockedPaymentMethodIds(blocked),
    );
  });

/** Nothing is due any more, and money did come in: a document of 0 isn't paid. */
export function isInvoiceHasBeenPaid(invoice: RInvoice): boolean {
  const records = parseRealmPayments(getPaymentsByInvoiceRemoteId(invoice.remoteId));
  const balance = getInvoiceBalance(getUniversalInvoice({ invoice }), records);
  return balance.lte(ZERO) && getCompletedPayments(invoice.remoteId).length > 0;
}
