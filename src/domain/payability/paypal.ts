import type { Maybe, UniversalInvoice } from '../universalInvoice';
import { isOpenInvoice } from './isPayable';

export enum PaypalStatus {
  PENDING = 0,
  ONBOARDED = 1,
  ACCEPTING = 2,
  CLOSED = 3,
}

export enum Reason {
  InvalidCountryCode = 'ineligible-country-code',
}

export enum PaypalProductName {
  PPCP_CUSTOM = 'PPCP_CUSTOM',
  PPCP_STANDARD = 'PPCP_STANDARD',
  EXPRESS_CHECKOUT = 'EXPRESS_CHECKOUT',
  MOBILE_PAYMENT_ACCEPTANCE = 'MOBILE_PAYMENT_ACCEPTANCE',
  PAYMENT_METHODS = 'PAYMENT_METHODS',
}

export enum PaypalProductStatus {
  ACTIVE = 'ACTIVE',
  INACTIVE = 'INACTIVE',
}

export enum PaypalProductVettingStatus {
  SUBSCRIBED = 'SUBSCRIBED',
}

export enum CardProcessingCapabilityStatus {
  ACTIVE = 'ACTIVE',
}

export enum PaypalUserProductNames {
  UNBRANDED = 'UNBRANDED',
  BRANDED = 'BRANDED',
}

export enum PaypalProductCapabilities {
  ACH = 'ACH',
  APPLE_PAY = 'APPLE_PAY',
  GOOGLE_PAY = 'GOOGLE_PAY',
}

export interface PaypalProduct {
  name?: string;
  vetting_status?: string;
  capabilities?: readonly string[];
  customCardProcessingCapability?: { status?: string; limits?: unknown };
}

export interface PaypalStatusRecord {
  paypal?: {
    /** Null before onboarding */
    paypalStatus?: number | null;
    userEnabled?: boolean | null;
    /** End of a pause */
    disableExpiresAfter?: Maybe<string | number | Date>;
    paypalProducts?: Maybe<readonly PaypalProduct[]>;
  };
}

type Test = (status: PaypalStatusRecord) => boolean;

export const isPaypalEligible: Test = ({ paypal }) => Boolean(paypal);
export const isPaypalPending: Test = ({ paypal }) => paypal?.paypalStatus === PaypalStatus.PENDING;
export const isPaypalOnboarded: Test = ({ paypal }) =>
  paypal?.paypalStatus === PaypalStatus.ONBOARDED;
export const isPaypalAccepting: Test = ({ paypal }) =>
  paypal?.paypalStatus === PaypalStatus.ACCEPTING;
export const isPaypalClosed: Test = ({ paypal }) => paypal?.paypalStatus === PaypalStatus.CLOSED;
export const isPaypalEnabled: Test = ({ paypal }) =>
  Boolean(paypal) && paypal?.userEnabled !== false;
export const isPaypalInitial: Test = ({ paypal }) =>
  paypal?.userEnabled === null && paypal.paypalStatus === null;
export const isPaypalAcceptingAndEnabled: Test = status =>
  isPaypalAccepting(status) && isPaypalEnabled(status);
export const isPaypalOnboardingAvailable: Test = status =>
  isPaypalEnabled(status) && !isPaypalAccepting(status) && !isPaypalClosed(status);
export const isPaypalOnboardingCompleted: Test = status =>
  isPaypalOnboarded(status) || isPaypalAccepting(status);
export const isPaypalPaused: Test = status =>
  !isPaypalEnabled(status) && Boolean(status.paypal?.disableExpiresAfter);

/** The first product of the name, when the account accepts payments and is subscribed to it. */
function subscribedProduct(
  status: PaypalStatusRecord,
  name: PaypalProductName,
): PaypalProduct | undefined {
  if (!isPaypalAccepting(status)) return undefined;
  const product = status.paypal?.paypalProducts?.find(candidate => candidate.name === name);
  return product?.vetting_status === PaypalProductVettingStatus.SUBSCRIBED ? product : undefined;
}

export const isUnbrandedAccepting: Test = status => {
  const cards = subscribedProduct(
    status,
    PaypalProductName.PPCP_CUSTOM,
  )?.customCardProcessingCapability;
  return cards?.status === CardProcessingCapabilityStatus.ACTIVE && !('limits' in cards);
};
export const isBrandedAccepting: Test = status =>
  isPaypalAccepting(status) && !isUnbrandedAccepting(status);

const accepts =
  (name: PaypalProductName, capability: PaypalProductCapabilities): Test =>
  status =>
    subscribedProduct(status, name)?.capabilities?.includes(capability) ?? false;

export const isACHAccepting = accepts(
  PaypalProductName.PAYMENT_METHODS,
  PaypalProductCapabilities.ACH,
);
export const isApplePayAccepting = accepts(
  PaypalProductName.PPCP_CUSTOM,
  PaypalProductCapabilities.APPLE_PAY,
);
export const isGooglePayAccepting = accepts(
  PaypalProductName.PPCP_CUSTOM,
  PaypalProductCapabilities.GOOGLE_PAY,
);

export function extractAcceptingProducts(status: PaypalStatusRecord): PaypalUserProductNames[] {
  if (!isPaypalAccepting(status)) return [];
  return isUnbrandedAccepting(status)
    ? [PaypalUserProductNames.UNBRANDED, PaypalUserProductNames.BRANDED]
    : [PaypalUserProductNames.BRANDED];
}

export const isInvoicePayable = (document: UniversalInvoice): boolean =>
  !document.setting.paymentSuppressed && isOpenInvoice(document);
