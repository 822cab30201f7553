import type { UniversalInvoice } from '../universalInvoice';
import { isOpenInvoice } from './isPayable';

export enum StripeStatusCode {
  NOT_ELIGIBLE = 'NOT_ELIGIBLE',
  INITIAL = 'INITIAL',
  PENDING = 'PENDING',
  PENDING_VERIFICATION = 'PENDING_VERIFICATION',
  ACCEPTING = 'ACCEPTING',
  RESTRICTED = 'RESTRICTED',
  /** Still takes payments, until Stripe has waited long enough for what is missing. */
  RESTRICTED_SOON = 'RESTRICTED_SOON',
  REJECTED = 'REJECTED',
}

export enum StripeUserProductNames {
  CARD_PAYMENTS = 'card',
  ACH = 'us_bank_account',
}

export interface StripeStatusRecord {
  stripe: {
    /** Codes that aren't listed above count as eligible. */
    stripeStatus?: string;
    userEnabled?: boolean | null;
    capabilities?: { cardPayments?: string; ach?: string };
  };
  version?: number | null;
}

type Test = (status: StripeStatusRecord) => boolean;

const has =
  (code: StripeStatusCode): Test =>
  ({ stripe }) =>
    stripe.stripeStatus === code;

export const isStripeEligible: Test = ({ stripe }) =>
  stripe.stripeStatus !== StripeStatusCode.NOT_ELIGIBLE;
export const isStripeInitial = has(StripeStatusCode.INITIAL);
export const isStripePending = has(StripeStatusCode.PENDING);
export const isStripePendingVerification = has(StripeStatusCode.PENDING_VERIFICATION);
export const isStripeAccepting = has(StripeStatusCode.ACCEPTING);
export const isStripeRestricted = has(StripeStatusCode.RESTRICTED);
export const isStripeRestrictedSoon = has(StripeStatusCode.RESTRICTED_SOON);
export const isStripeRejected = has(StripeStatusCode.REJECTED);
export const isStripeEnabled: Test = ({ stripe }) => stripe.userEnabled !== false;
/** The account can take payments. */
export const isStripeSubsetOfAccepting: Test = status =>
  isStripeAccepting(status) || isStripeRestrictedSoon(status);
export const isStripeAcceptingAndEnabled: Test = status =>
  isStripeAccepting(status) && isStripeEnabled(status);
export const isStripeSubsetOfAcceptingAndEnabled: Test = status =>
  isStripeSubsetOfAccepting(status) && isStripeEnabled(status);
export const isStripeOnboardingAvailable: Test = status =>
  isStripeEligible(status) &&
  isStripeEnabled(status) &&
  !isStripeSubsetOfAccepting(status) &&
  !isStripeRejected(status) &&
  !isStripeRestricted(status);

export const isStripeAccountSettingV1: Test = ({ version }) => !version || version === 1;
export const isStripeAccountSettingV2: Test = ({ version }) => version === 2;

const productsOf = ({ stripe }: StripeStatusRecord): StripeUserProductNames[] => [
  ...(stripe.capabilities?.cardPayments === 'active' ? [StripeUserProductNames.CARD_PAYMENTS] : []),
  ...(stripe.capabilities?.ach === 'active' ? [StripeUserProductNames.ACH] : []),
];

/** By the rule of the first account settings, under which a restricted account lists nothing. */
export const extractAcceptingProductsV1 = (status: StripeStatusRecord) =>
  isStripeAccepting(status) ? productsOf(status) : [];
export const extractAcceptingProductsV2 = (status: StripeStatusRecord) =>
  isStripeSubsetOfAccepting(status) ? productsOf(status) : [];

export const isStripeInvoicePayable = (document: UniversalInvoice): boolean =>
  !document.setting.stripePaymentSuppressed && isOpenInvoice(document);
