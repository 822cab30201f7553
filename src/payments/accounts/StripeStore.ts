import { makeAutoObservable, observableRef, runInAction } from 'mobx';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { logError } from '../../diagnostics/logError';
import * as status from '../../domain/payability/stripe';
import type { FeeSchedule } from '../../domain/universalInvoice';
import { localeStore } from '../../i18n/localeStore';
import { accountQueue } from './ChangeQueue';
import { getStripeAccountStatus, stripeDisable, stripeEnable } from './providerAccounts';
import { forThisAccount, storeForThisAccount } from './thisAccount';

export interface StripeAccount extends NonNullable<status.StripeStatusRecord['stripe']> {
  stripeCountry?: string | null;
  stripeMerchantId?: string | null;
  stripePrimaryCurrency?: string | null;
  stripePrimaryEmail?: string | null;
  stripeFees?: FeeSchedule | null;
}

/** As the service gives it. */
export interface StripeAccountStatus extends status.StripeStatusRecord {
  stripe: StripeAccount;
  extra?: {
    /** What the flag service is to know of the user. */
    featureFlags?: Record<string, unknown>;
  };
}

const nothingKnown = (): StripeAccountStatus => ({
  stripe: {
    stripeStatus: status.StripeStatusCode.NOT_ELIGIBLE,
    stripeCountry: null,
    stripeMerchantId: null,
    stripePrimaryCurrency: null,
    stripePrimaryEmail: null,
    userEnabled: null,
  },
  version: 2,
});

/** What the app knows of the user's Stripe account; it keeps that for the time without network. */
export class StripeStore {
  stripeStatus: StripeAccountStatus = nothingKnown();
  /** The service has told, now or in an earlier use of the app, how the account stands. */
  isStripeKnown = false;
  /** Runs once after Stripe has been switched on from a prompt. */
  enablingModalCallback: (() => void) | null = null;
  private questions = 0;

  constructor() {
    makeAutoObservable(
      this,
      { stripeStatus: observableRef, enablingModalCallback: observableRef },
      { autoBind: true },
    );
  }

  async loadStripeStatus(): Promise<void> {
    let stored: StripeAccountStatus | undefined;
    try {
      const text = await keyValueStore.getItem(AsyncStorageKeys.STRIPE_STATUS);
      stored = JSON.parse(text || 'null');
    } catch (error) {
      // The service will tell anew; the app must start without it.
      void logError(error, 'payments');
    }
    runInAction(() => {
      this.stripeStatus = stored?.stripe ? stored : nothingKnown();
      this.isStripeKnown = Boolean(stored?.stripe);
    });
  }

  async setStripeStatus(record: StripeAccountStatus): Promise<void> {
    await storeForThisAccount(AsyncStorageKeys.STRIPE_STATUS, JSON.stringify(record));
    runInAction(() => {
      this.stripeStatus = record;
      this.isStripeKnown = true;
    });
  }

  async updateStripeStatus(): Promise<void> {
    this.questions += 1;
    try {
      // Who waits for the loading to end goes by the status then.
      await this.setStripeStatus(
        await forThisAccount(() => accountQueue.read(getStripeAccountStatus)),
      );
    } finally {
      runInAction(() => {
        this.questions -= 1;
      });
    }
  }

  /**
   * Part of a change of the account's queue. Never rejects: gives what went wrong, if anything did; the service is
   * then asked how things stand.
   */
  async updateStripeEnabled(enabled: boolean): Promise<unknown> {
    try {
      await this.setStripeStatus(await forThisAccount(enabled ? stripeEnable : stripeDisable));
      return undefined;
    } catch (error) {
      void this.updateStripeStatus().catch(() => undefined);
      return error;
    }
  }

  setEnablingModalCallback(callback: (() => void) | null): void {
    this.enablingModalCallback = callback;
  }

  executeEnablingModalCallback(): void {
    this.enablingModalCallback?.();
    this.enablingModalCallback = null;
  }

  cleanUpOnClosingPrompt(): void {
    this.enablingModalCallback = null;
  }

  forgetAccount(): void {
    this.stripeStatus = nothingKnown();
    this.isStripeKnown = false;
    this.enablingModalCallback = null;
  }

  get isLoadingStripeStatus(): boolean {
    return this.questions > 0;
  }
  get isStripeEligible(): boolean {
    return status.isStripeEligible(this.stripeStatus);
  }
  get isStripeInitial(): boolean {
    return status.isStripeInitial(this.stripeStatus);
  }
  get isStripePending(): boolean {
    return status.isStripePending(this.stripeStatus);
  }
  get isStripePendingVerification(): boolean {
    return status.isStripePendingVerification(this.stripeStatus);
  }
  get isStripeRejected(): boolean {
    return status.isStripeRejected(this.stripeStatus);
  }
  get isStripeRestricted(): boolean {
    return status.isStripeRestricted(this.stripeStatus);
  }
  get isStripeRestrictedSoon(): boolean {
    return status.isStripeRestrictedSoon(this.stripeStatus);
  }
  get isStripeEnabled(): boolean {
    return status.isStripeEnabled(this.stripeStatus);
  }
  get isStripeAccepting(): boolean {
    return status.isStripeAccepting(this.stripeStatus);
  }
  get isStripeAcceptingAndEnabled(): boolean {
    return status.isStripeAcceptingAndEnabled(this.stripeStatus);
  }
  get isStripeRestrictedSoonAndEnabled(): boolean {
    return this.isStripeRestrictedSoon && this.isStripeEnabled;
  }
  /** The account can take payments. */
  get isStripeSubsetOfAccepting(): boolean {
    return status.isStripeSubsetOfAccepting(this.stripeStatus);
  }
  get isStripeSubsetOfAcceptingAndEnabled(): boolean {
    return status.isStripeSubsetOfAcceptingAndEnabled(this.stripeStatus);
  }
  /** The user could still set it up. */
  get isStripeOnboardingAvailable(): boolean {
    return status.isStripeOnboardingAvailable(this.stripeStatus);
  }

  get stripeFees(): FeeSchedule | null {
    return this.isStripeSubsetOfAccepting ? (this.stripeStatus.stripe.stripeFees ?? null) : null;
  }
  get stripeMerchantId(): string | null | undefined {
    return this.stripeStatus.stripe.stripeMerchantId;
  }
  get stripeCountry(): string | null | undefined {
    return this.stripeStatus.stripe.stripeCountry;
  }
  get stripePrimaryCurrency(): string | null {
    return this.stripeStatus.stripe.stripePrimaryCurrency ?? null;
  }
  get stripePrimaryEmail(): string | null | undefined {
    return this.stripeStatus.stripe.stripePrimaryEmail;
  }
  /** The account takes another currency than the documents are in. */
  get hasStripeCurrencyMismatch(): boolean {
    const currency = this.stripePrimaryCurrency;
    return Boolean(currency) && currency?.toLowerCase() !== localeStore.currency.toLowerCase();
  }
  get stripeFeatureFlags(): Record<string, unknown> | undefined {
    return this.stripeStatus.extra?.featureFlags;
  }
}
