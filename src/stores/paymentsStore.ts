import { makeAutoObservable } from 'mobx';
import type { PassingFeesType } from '../domain/docTypes';

export type PaymentMethodRecord = {
  id: string;
  provider: 'paypal' | 'stripe';
  name: string;
  status: 'allowed' | 'blocked';
  logo?: unknown[];
};

/** What the user did that a payments prompt may answer to. */
export const TriggerAction = {
  EMAIL_SENT: 'email-sent',
  INVOICE_PRINTED: 'invoice-printed',
  FIX_CURRENCY_MISMATCH: 'fix-currency-mismatch',
  CHANGE_TO_UNSUPPORTED_CURRENCY: 'change-to-unsupported-currency',
} as const;

/** What the app knows of the user's PayPal account. Until one can be connected, there is none. */
export class PaypalStore {
  paypalStatus: { paypal?: Record<string, unknown>; extra?: Record<string, unknown> } = {};
  paypalFees: Record<string, unknown> | undefined = undefined;
  isLoadingPaypalStatus = false;
  isPaypalEligible = false;
  isPaypalOnboardingCompleted = false;
  isPaypalInitial = false;
  /** The user could still set it up. */
  isPaypalOnboardingAvailable = false;
  isPaypalAcceptingAndEnabled = false;
  /** The account takes another currency than the documents are in. */
  hasPaypalCurrencyMismatch = false;

  constructor() {
    makeAutoObservable(this);
  }

  loadPaypalStatus = async (): Promise<void> => undefined;
  updatePaypalStatus = async (): Promise<void> => undefined;
}

/** The same for Stripe. */
export class StripeStore {
  stripeStatus: {
    stripe?: Record<string, unknown>;
    version: number;
    extra?: Record<string, unknown>;
  } = { version: 2 };
  isLoadingStripeStatus = false;
  isStripeEligible = false;
  isStripeSubsetOfAcceptingAndEnabled = false;
  hasStripeCurrencyMismatch = false;
  isStripeOnboardingAvailable = false;

  constructor() {
    makeAutoObservable(this);
  }

  loadStripeStatus = async (): Promise<void> => undefined;
  updateStripeStatus = async (): Promise<void> => undefined;
}

export class PaymentsStore {
  readonly paypalStore = new PaypalStore();
  readonly stripeStore = new StripeStore();
  accountLevelPaymentMethods: PaymentMethodRecord[] = [];
  /** Prompts that want to be seen, by name. */
  promptState: Record<string, unknown> = {};
  onboardingEventSource = 'not defined';
  /** The open editor's way to change who pays the fees. */
  setInvoiceFeesType: ((feesType: PassingFeesType, fromPrompt: boolean) => unknown) | undefined =
    undefined;

  constructor() {
    makeAutoObservable(this, { paypalStore: false, stripeStore: false });
  }

  /** Of the accounts that accept payments just now, as their providers write them. */
  get paymentProvidersCurrencies(): string[] {
    return [];
  }

  get isAnyPaymentsProviderAcceptingAndEnabled(): boolean {
    return (
      this.paypalStore.isPaypalAcceptingAndEnabled ||
      this.stripeStore.isStripeSubsetOfAcceptingAndEnabled
    );
  }

  get isAnyPaymentsProviderEligible(): boolean {
    return this.paypalStore.isPaypalEligible || this.stripeStore.isStripeEligible;
  }

  loadAccountPaymentMethods = async (): Promise<void> => undefined;
  getDocumentPaymentMethods = async (_documentId: string): Promise<PaymentMethodRecord[]> => [];
  updateDocumentPaymentMethods = async (
    _documentId: string,
    _blockedIds: string[],
  ): Promise<PaymentMethodRecord[]> => [];
  getSurchargeConsent = async (): Promise<boolean> => false;
  handlePromptTriggerAction = async (_trigger: string): Promise<void> => undefined;
}

export const paymentsStore = new PaymentsStore();
export const { paypalStore, stripeStore } = paymentsStore;
