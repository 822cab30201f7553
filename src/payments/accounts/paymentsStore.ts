import { makeAutoObservable, observableRef, runInAction } from 'mobx';
import { getAccountConsent } from '../../backend/endpoints';
import { increaseActionCount, keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import {
  isPaypalUnbrandedACHFlagEnabled,
  isPaypalVStripeVariantFlagEnabled,
} from '../../diagnostics/flags';
import { logWarning } from '../../diagnostics/logError';
import { getInvoiceSurcharge } from '../../domain/calculation';
import { ConsentStatus, ConsentType } from '../../domain/consent';
import type { PassingFeesType } from '../../domain/docTypes';
import type { CalculationDocument, PaymentRecord } from '../../domain/universalInvoice';
import { accountQueue } from './ChangeQueue';
import { FmPaymentsStore } from './FmPaymentsStore';
import { OnboardOrigin } from './onboardOrigin';
import { canPayThroughPaypal, canPayThroughStripe, type PayableDocument } from './payableThrough';
import {
  idPrefixOf,
  type PaymentMethodRecord,
  PaymentMethodStatus,
  PaymentsProviderNames,
  PaypalPaymentMethodEnum,
} from './paymentMethods';
import { PaypalStore } from './PaypalStore';
import { promptHandlers } from './promptHandlers';
import { noPrompts, type PromptName, type PromptState, TriggerAction } from './promptTriggers';
import { StripeStore } from './StripeStore';
import { forThisAccount, storeForThisAccount } from './thisAccount';

const { PAYPAL, STRIPE } = PaymentsProviderNames;

/** Whose methods are to be listed. */
export type ProvidersMap = Partial<Record<PaymentsProviderNames, { shouldBeShown: boolean }>>;

type SetInvoiceFeesType = (feesType: PassingFeesType, fromPrompt: boolean) => unknown;

/** Online payments as a whole: what all providers together allow, and which prompt shows. */
export class PaymentsStore {
  /** What the last finished round of prompts was about. */
  previousTriggerAction: TriggerAction | undefined = undefined;
  promptState: PromptState = noPrompts();
  /** The open editor's way to change who pays the fees. */
  setInvoiceFeesType: SetInvoiceFeesType | null = null;
  /** Leads back to the document from which the user went to change the currency. */
  navigateBackToInvoice: (() => void) | null = null;
  /** "PayPal" or "Stripe", by the tile that raised the prompt. */
  promptTriggerProvider: string | undefined = undefined;
  onboardOrigin: OnboardOrigin = OnboardOrigin.notDefined;

  readonly paypalStore = new PaypalStore();
  readonly stripeStore = new StripeStore();
  readonly fmPaymentsStore = new FmPaymentsStore();

  constructor() {
    makeAutoObservable(
      this,
      {
        paypalStore: false,
        stripeStore: false,
        fmPaymentsStore: false,
        handlePromptTriggerAction: false,
        setInvoiceFeesType: observableRef,
        navigateBackToInvoice: observableRef,
      },
      { autoBind: true },
    );
  }

  setNavigateBackToInvoice(callback: (() => void) | null): void {
    this.navigateBackToInvoice = callback;
  }
  setOnboardOrigin(origin: OnboardOrigin): void {
    this.onboardOrigin = origin;
  }
  setPromptTriggerProvider(provider?: string): void {
    this.promptTriggerProvider = provider;
  }
  updateSetInvoiceFeesType(callback: SetInvoiceFeesType | null): void {
    this.setInvoiceFeesType = callback;
  }

  setPromptState(name: PromptName, isShown: boolean): boolean {
    this.promptState[name] = isShown;
    return isShown;
  }
  getSetPromptState(name: PromptName): (isShown: boolean) => boolean {
    return isShown => this.setPromptState(name, isShown);
  }
  closePrompt(name: PromptName): void {
    this.cleanUpOnClosingPrompt();
    this.setPromptState(name, false);
  }
  cleanUpOnClosingPrompt(): void {
    this.paypalStore.cleanUpOnClosingPrompt();
    this.stripeStore.cleanUpOnClosingPrompt();
    this.setNavigateBackToInvoice(null);
    this.setPromptTriggerProvider();
  }

  /** Shows at most one prompt: the first that has something to say to what the user did. */
  handlePromptTriggerAction = async (action: TriggerAction): Promise<void> => {
    await this.updateActionCount(action);
    for (const handler of promptHandlers(this)) {
      if (await handler.shouldShowPrompt(action)) {
        handler.setShouldShowPrompt(true);
        break;
      }
    }
    runInAction(() => {
      this.previousTriggerAction = action;
    });
  };

  async updateActionCount(action: TriggerAction): Promise<void> {
    if (action === TriggerAction.INVOICE_PRINTED) await increaseActionCount(action);
  }

  get defaultProvidersMap(): ProvidersMap {
    return {
      [PAYPAL]: { shouldBeShown: this.isPaypalAcceptingAndEnabled },
      [STRIPE]: {
        shouldBeShown:
          this.isStripeSubsetOfAcceptingAndEnabled && isPaypalVStripeVariantFlagEnabled(),
      },
    };
  }

  /** Of the providers that take payments now. */
  get accountLevelPaymentMethods(): PaymentMethodRecord[] {
    return this.getMethodsSortedByProviderStatus(
      this.fmPaymentsStore.accountLevelPaymentMethods,
      this.defaultProvidersMap,
    );
  }

  /** Also of the providers that the user could still set up. */
  getUserEligiblePaymentMethods(): PaymentMethodRecord[] {
    return this.getMethodsSortedByProviderStatus(this.fmPaymentsStore.accountLevelPaymentMethods, {
      [PAYPAL]: { shouldBeShown: this.paypalStore.isPaypalEligible },
      [STRIPE]: {
        shouldBeShown: this.stripeStore.isStripeEligible && isPaypalVStripeVariantFlagEnabled(),
      },
    });
  }

  /** Leaves out what isn't to be offered; the order stays. */
  getMethodsSortedByProviderStatus(
    methods: readonly PaymentMethodRecord[],
    providers: ProvidersMap,
  ): PaymentMethodRecord[] {
    if (Object.keys(providers).length === 0) return [];
    const isPaypalShown = providers[PAYPAL]?.shouldBeShown ?? false;
    const areBothShown = isPaypalShown && (providers[STRIPE]?.shouldBeShown ?? false);
    const isAchShown =
      this.paypalStore.isACHUpgradeEligible &&
      isPaypalUnbrandedACHFlagEnabled() &&
      !isPaypalVStripeVariantFlagEnabled();
    return methods.filter(({ provider, name }) => {
      if (providers[provider]?.shouldBeShown === false) return false;
      if (isPaypalShown && !isAchShown && name === PaypalPaymentMethodEnum.PAYPAL_ACH) return false;
      // Cards go through Stripe then.
      return !(
        areBothShown &&
        provider === PAYPAL &&
        name === PaypalPaymentMethodEnum.PAYPAL_CREDIT_OR_DEBIT
      );
    });
  }

  async getDocumentPaymentMethods(documentId: string): Promise<PaymentMethodRecord[]> {
    const { paymentMethods } = await this.fmPaymentsStore.loadDocumentPaymentMethods(documentId);
    return this.getMethodsSortedByProviderStatus(paymentMethods, this.defaultProvidersMap);
  }

  async updateDocumentPaymentMethods(
    documentId: string,
    blocked: readonly string[],
  ): Promise<PaymentMethodRecord[]> {
    const { paymentMethods } = await this.fmPaymentsStore.updateDocumentPaymentMethods(
      documentId,
      blocked,
    );
    return this.getMethodsSortedByProviderStatus(paymentMethods, this.defaultProvidersMap);
  }

  /** Switches a provider for the whole account; its methods follow. Rejects when that failed. */
  async updatePaymentProviderEnabledWithPaymentMethods(
    enabled: boolean,
    provider: string,
  ): Promise<void> {
    if (provider !== PAYPAL && provider !== STRIPE) return;
    const { fmPaymentsStore } = this;
    await accountQueue.change(async () => {
      await fmPaymentsStore.refreshInChange();
      const blocked = fmPaymentsStore.blockedAccountPaymentMethodIds;
      if (enabled) {
        // The methods first: nobody could pay through a provider that is on without any.
        await fmPaymentsStore.updateBlockedAccountPaymentMethods(
          blocked.filter(id => !id.startsWith(idPrefixOf(provider))),
        );
        await this.switchProvider(provider, true);
        return;
      }
      const shown = this.accountLevelPaymentMethods.filter(method => method.provider === provider);
      await this.switchProvider(provider, false);
      // A provider that is off offers none of its methods, and all come back with it.
      await fmPaymentsStore
        .updateBlockedAccountPaymentMethods([...blocked, ...shown.map(({ id }) => id)])
        .catch(error => logWarning(error, 'payments'));
    });
  }

  private async switchProvider(provider: PaymentsProviderNames, enabled: boolean): Promise<void> {
    if (provider === PAYPAL) return this.paypalStore.updatePaypalEnabled(enabled);
    const failure = await this.stripeStore.updateStripeEnabled(enabled);
    if (failure) throw failure;
  }

  /** Switches off the providers whose every method is blocked, of those that the user is shown. */
  updateAccountLevelPaymentMethods(): Promise<void> {
    return accountQueue.change(async () => {
      // As long as both are on: without Stripe, PayPal's own way to pay by card would show.
      const shown = this.accountLevelPaymentMethods;
      const isAllBlocked = (provider: PaymentsProviderNames) => {
        const methods = shown.filter(method => method.provider === provider);
        return (
          methods.length > 0 &&
          methods.every(({ status }) => status === PaymentMethodStatus.BLOCKED)
        );
      };
      if (this.isStripeSubsetOfAcceptingAndEnabled && isAllBlocked(STRIPE)) {
        await this.stripeStore.updateStripeEnabled(false);
      }
      if (this.isPaypalAcceptingAndEnabled && isAllBlocked(PAYPAL)) {
        await this.paypalStore.updatePaypalEnabled(false).catch(() => undefined);
      }
    });
  }

  /** Both services have told how the accounts stand, and neither is being asked again. */
  get areAccountsKnown(): boolean {
    const { paypalStore, stripeStore } = this;
    return (
      paypalStore.isPaypalKnown &&
      stripeStore.isStripeKnown &&
      !paypalStore.isLoadingPaypalStatus &&
      !stripeStore.isLoadingStripeStatus
    );
  }
  get areAllProvidersInitial(): boolean {
    const { isPaypalInitial, isPaypalEligible } = this.paypalStore;
    const { isStripeInitial, isStripeEligible } = this.stripeStore;
    return (
      (isPaypalInitial && isStripeInitial) ||
      (isStripeInitial && !isPaypalEligible) ||
      (isPaypalInitial && !isStripeEligible)
    );
  }
  get triggerProvider(): string | undefined {
    return this.promptTriggerProvider;
  }
  get onboardingEventSource(): OnboardOrigin {
    return this.onboardOrigin;
  }
  get isStripeSubsetOfAcceptingAndEnabled(): boolean {
    return this.stripeStore.isStripeSubsetOfAcceptingAndEnabled;
  }
  get isPaypalAcceptingAndEnabled(): boolean {
    return this.paypalStore.isPaypalAcceptingAndEnabled;
  }
  get isAnyPaymentsProviderEligible(): boolean {
    return this.paypalStore.isPaypalEligible || this.stripeStore.isStripeEligible;
  }
  get isAnyPaymentsProviderAccepting(): boolean {
    return this.paypalStore.isPaypalAccepting || this.stripeStore.isStripeSubsetOfAccepting;
  }
  get isAnyPaymentsProviderAcceptingAndEnabled(): boolean {
    return this.isPaypalAcceptingAndEnabled || this.isStripeSubsetOfAcceptingAndEnabled;
  }
  /** As the providers write them: the case varies. */
  get paymentProvidersCurrencies(): string[] {
    return [
      this.isPaypalAcceptingAndEnabled && this.paypalStore.paypalAccountCurrency,
      this.isStripeSubsetOfAcceptingAndEnabled && this.stripeStore.stripePrimaryCurrency,
    ].filter(currency => typeof currency === 'string' && currency !== '') as string[];
  }
  get qRCodeSectionEligible(): boolean {
    return (
      (this.isPaypalAcceptingAndEnabled && !this.paypalStore.hasPaypalCurrencyMismatch) ||
      (this.isStripeSubsetOfAcceptingAndEnabled && !this.stripeStore.hasStripeCurrencyMismatch)
    );
  }
  get passingFeesEligible(): boolean {
    return (
      (this.paypalStore.isPaypalEligible && this.paypalStore.paypalFees !== null) ||
      (this.stripeStore.isStripeEligible && this.stripeStore.stripeFees !== null)
    );
  }

  /** What a client who pays online would pay on top: by the dearer of the providers that the document takes. */
  surchargeAmount(
    document: CalculationDocument & PayableDocument,
    records?: readonly PaymentRecord[],
  ): number {
    const { paypalStore, stripeStore } = this;
    const fees = [
      canPayThroughPaypal({ paypalStore, invoice: document }) ? paypalStore.paypalFees : null,
      canPayThroughStripe({ stripeStore, invoice: document }) ? stripeStore.stripeFees : null,
    ];
    return Math.max(...fees.map(fee => Number(getInvoiceSurcharge(document, fee, records))));
  }

  /** Whether the user agreed to charge clients the fees; the backend is asked once per sign-in. */
  async getSurchargeConsent(): Promise<boolean> {
    const stored = await keyValueStore.getItem(AsyncStorageKeys.SURCHARGE_CONSENT);
    if (stored) return stored === 'true';
    const consent = await forThisAccount(() =>
      getAccountConsent(ConsentType.PASSING_FEES_SURCHARGE, 'v0'),
    );
    const isGiven =
      consent === ConsentStatus.CONSENT_IMPLICIT || consent === ConsentStatus.CONSENT_GIVEN;
    await this.setSurchargeConsent(isGiven);
    return isGiven;
  }

  async setSurchargeConsent(isGiven: boolean): Promise<void> {
    await storeForThisAccount(AsyncStorageKeys.SURCHARGE_CONSENT, String(isGiven));
  }

  /** Nothing of one account may be seen, or sent, by the next on this device. */
  forgetAccount(): void {
    this.paypalStore.forgetAccount();
    this.stripeStore.forgetAccount();
    this.fmPaymentsStore.forgetAccount();
    this.previousTriggerAction = undefined;
    this.promptState = noPrompts();
    this.setInvoiceFeesType = null;
    this.onboardOrigin = OnboardOrigin.notDefined;
    this.setNavigateBackToInvoice(null);
    this.setPromptTriggerProvider();
  }
}

export const paymentsStore = new PaymentsStore();
export const { paypalStore, stripeStore, fmPaymentsStore } = paymentsStore;
