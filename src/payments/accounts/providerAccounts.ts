/*
 * Turns each question or change about the user's payment accounts into one request to the PayPal,
 * Stripe or common payments service. Each function picks the client, verb, path and body, and
 * hands the promise of invoke straight to its caller, so failures are left to the caller too. The
 * type arguments state which reply is expected; nothing here checks it.
 */
import type { PaymentMethodList } from './paymentMethods';
import type { PaypalAccountStatus } from './PaypalStore';
import { fmPaymentsService, paypalService, stripeService } from './serviceClients';
import type { StripeAccountStatus } from './StripeStore';

// The user's accounts as the payment services know them. Nothing is kept here: the stores do that.

export interface PaypalOrder {
  orderId: string;
  amountCents: number;
  currencyCode: string;
  invoiceNo: string;
  clientName: string;
  createdAt?: string;
}

/**
 * The literal type makes 'csat_response' the one action that compiles.
 */
export interface PaypalAccountAction {
  type: 'csat_response';
  /** Milliseconds */
  timestamp: number;
  /** From 1, very dissatisfied, to 5 */
  meta: { rate: number; comment: string };
}

/**
 * The path holds no account id, unlike that of getPaymentsEligibility, which names the account.
 */
const paypalMe = '/api/v1/accounts/me';

export const getPaypalAccountStatus = () =>
  paypalService.invoke<PaypalAccountStatus>('GET', paypalMe);
export const sendPaypalAccountAction = (action: PaypalAccountAction) =>
  paypalService.invoke<unknown>('POST', `${paypalMe}/actions`, action);
/**
 * Typed with the same reply as getPaypalAccountStatus, so a caller can take the new status from it
 * without asking again.
 */
export const paypalEnable = () =>
  paypalService.invoke<PaypalAccountStatus>('PUT', `${paypalMe}/enable`);
export const paypalDisable = () =>
  paypalService.invoke<PaypalAccountStatus>('PUT', `${paypalMe}/disable`);
/**
 * The Date is handed on as it is; putting it into the request's format is left to invoke.
 */
export const paypalPause = (pauseUntil: Date) =>
  paypalService.invoke<PaypalAccountStatus>('PUT', `${paypalMe}/pause`, { pauseUntil });
/**
 * The list comes wrapped in an object, so callers have to unpack orders.
 */
export const getPaypalPaymentsOrders = () =>
  paypalService.invoke<{ orders: PaypalOrder[] }>('GET', `${paypalMe}/orders`);

/**
 * Stripe's paths are under v2 and its switches use PATCH, where PayPal's are under v1 and use PUT;
 * the two can't share a helper as they stand.
 */
const stripeMe = '/api/v2/accounts/me';

export const getStripeAccountStatus = () =>
  stripeService.invoke<StripeAccountStatus>('GET', stripeMe);
export const stripeEnable = () =>
  stripeService.invoke<StripeAccountStatus>('PATCH', `${stripeMe}/enable`);
export const stripeDisable = () =>
  stripeService.invoke<StripeAccountStatus>('PATCH', `${stripeMe}/disable`);

const methodsOfAccount = '/api/v1/accounts/me/payment-methods';
/**
 * Encoding keeps the id a single path segment: "a/b" becomes "a%2Fb" instead of adding a level.
 * Reading and updating share this path.
 */
const methodsOfDocument = (documentId: string) =>
  `/api/v1/accounts/me/documents/${encodeURIComponent(documentId)}/payment-methods`;

export const getAccountPaymentMethods = () =>
  fmPaymentsService.invoke<PaymentMethodList>('GET', methodsOfAccount);
/** `blocked` is the whole list: every method that isn't in it becomes allowed. */
export const updateAccountPaymentMethods = (blocked: readonly string[]) =>
  fmPaymentsService.invoke<PaymentMethodList>('PUT', methodsOfAccount, { blocked });

// These take the backend's id of the document.
export const getDocumentPaymentMethods = (documentId: string) =>
  fmPaymentsService.invoke<PaymentMethodList>('GET', methodsOfDocument(documentId));
/**
 * Sends the same kind of body as the account's update, but to the path of one document.
 */
export const updateDocumentPaymentMethods = (documentId: string, blocked: readonly string[]) =>
  fmPaymentsService.invoke<PaymentMethodList>('PUT', methodsOfDocument(documentId), { blocked });

/** Whether a document's client can pay it online, and on which page. */
export const getPaymentsEligibility = (accountId: string, remoteId: string) =>
  fmPaymentsService.invoke<{ isEligible: boolean; checkoutUrl?: string }>(
    'GET',
    `/api/v1/accounts/${encodeURIComponent(accountId)}/documents/${encodeURIComponent(remoteId)}/eligibility`,
  );
