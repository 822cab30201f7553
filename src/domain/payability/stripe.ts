import type { UniversalInvoice } from '../universalInvoice';
import { isOpenInvoice } from './isPayable';

export enum StripeStatusCode {
  NOT_ELIGIBLE = 'NOT_ELIGIBLE',
  INITIAL = 'INITIAL',
  PENDING = 'PENDING',
  PENDING_VERIFICATION = 'PENDING_VERIFICATION',
  ACCEPTING = 'ACCEPTING',
}

export enum StripeUserProductNames {
  ACH = 'us_bank_account',
  CARD_PAYMENTS = 'card',
}

export interface StripeStatusRecord {
  stripe: {
    /** Codes that aren't listed above count as eligible. */
    stripeStatus?: string;
    userEnabled?: boolean | null;
    capabilities?: { cardPayments?: string; ach?: string };
  };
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
export const isStripeEnabled: Test = ({ stripe }) => stripe.userEnabled !== false;
export const isStripeAcceptingAndEnabled: Test = status =>
  isStripeAccepting(status) && isStripeEnabled(status);

export function extractAcceptingProducts(status: StripeStatusRecord): StripeUserProductNames[] {
  if (!isStripeAccepting(status)) return [];
  const { cardPayments, ach } = status.stripe.capabilities ?? {};
  return [
    ...(cardPayments === 'active' ? [StripeUserProductNames.CARD_PAYMENTS] : []),
    ...(ach === 'active' ? [StripeUserProductNames.ACH] : []),
  ];
}

export const isStripeInvoicePayable = (document: UniversalInvoice): boolean =>
  !document.setting.stripePaymentSuppressed && isOpenInvoice(document);
