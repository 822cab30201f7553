import { makeAutoObservable, observableRef, runInAction } from 'mobx';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { logError } from '../../diagnostics/logError';
import { Braze, BrazeCustomAttributes } from '../../diagnostics/messaging';
import * as status from '../../domain/payability/paypal';
import type { FeeSchedule } from '../../domain/universalInvoice';
import { localeStore } from '../../i18n/localeStore';
import { dialogsStore } from '../../stores/dialogsStore';
import { accountQueue } from './ChangeQueue';
import { getPaypalAccountStatus, paypalDisable, paypalEnable } from './providerAccounts';
import { forThisAccount, storeForThisAccount } from './thisAccount';

/** A payment that a client made before the account was set up. */
export interface PaypalPendingOrder {
  orderId: string;
  /** Of the document that was paid */
  invoiceRemoteId: string;
  amountCents: number;
}

export interface PaypalAccount extends NonNullable<status.PaypalStatusRecord['paypal']> {
  paypalPrimaryEmail?: string | null;
  isPrimaryEmailConfirmed?: boolean;
  paypalMerchantId?: string | null;
  paypalPrimaryCurrency?: string | null;
  paypalFees?: FeeSchedule | null;
  isPPCPUpgradeEligible?: boolean;
  isACHUpgradeEligible?: boolean;
  startedOnboardingAt?: string | number | null;
  progressiveOnboardingPendingOrders?: PaypalPendingOrder[] | null;
  /** With which the user must connect or register an account to claim them. */
  progressiveOnboardingEmail?: string | null;
}

/** As the service gives it. Without `paypal`, PayPal isn't offered to this user. */
export interface PaypalAccountStatus extends status.PaypalStatusRecord {
  paypal?: PaypalAccount;
  extra?: { showCSATSurvey?: unknown };
}

/** What the app knows of the user's PayPal account; it keeps that for the time without network. */
export class PaypalStore {
  /** Empty while nothing is known. */
  paypalStatus: PaypalAccountStatus = {};
  /** The service has told, now or in an earlier use of the app, how the account stands. */
  isPaypalKnown = false;
  /** Runs once after PayPal has been switched on from a prompt. */
  enablingModalCallback: (() => void) | null = null;
  private questions = 0;

  constructor() {
    makeAutoObservable(
      this,
      { paypalStatus: observableRef, enablingModalCallback: observableRef },
      { autoBind: true },
    );
  }

  async loadPaypalStatus(): Promise<void> {
    let stored: PaypalAccountStatus = {};
    let isStored = false;
    try {
      const text = await keyValueStore.getItem(AsyncStorageKeys.PAYPAL_STATUS);
      stored = Object(JSON.parse(text || '{}'));
      isStored = Boolean(text);
    } catch (error) {
      // The service will tell anew; the app must start without it.
      void logError(error, 'payments');
    }
    runInAction(() => {
      this.paypalStatus = stored;
      this.isPaypalKnown = isStored;
    });
  }

  async setPaypalStatus(record: PaypalAccountStatus): Promise<void> {
    await storeForThisAccount(AsyncStorageKeys.PAYPAL_STATUS, JSON.stringify(record));
    const code = record.paypal?.paypalStatus;
    const name = typeof code === 'number' ? status.PaypalStatus[code] : undefined;
    if (name) Braze.setCustomUserAttribute(BrazeCustomAttributes.PAYMENT_STATUS, name);
    runInAction(() => {
      this.paypalStatus = record;
      this.isPaypalKnown = true;
    });
  }

  updatePaypalStatus(): Promise<void> {
    return this.take(() => accountQueue.read(getPaypalAccountStatus));
  }

  /** Part of a change of the account's queue. */
  updatePaypalEnabled(enabled: boolean): Promise<void> {
    return this.changePaypalAccount(enabled ? paypalEnable : paypalDisable);
  }

  /**
   * Part of a change of the account's queue. A call may do its work although its answer gets lost, so after a failure
   * the service is asked how things stand.
   */
  async changePaypalAccount(call: () => Promise<PaypalAccountStatus>): Promise<void> {
    try {
      await this.take(call);
    } catch (error) {
      void this.updatePaypalStatus().catch(() => undefined);
      throw error;
    }
  }

  private async take(ask: () => Promise<PaypalAccountStatus>): Promise<void> {
    this.questions += 1;
    try {
      // Who waits for the loading to end goes by the status then.
      await this.setPaypalStatus(await forThisAccount(ask));
    } finally {
      runInAction(() => {
        this.questions -= 1;
      });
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

  /** Asks for an opinion once, when the service wants one. */
  async maybeShowPaypalPaymentsRating(): Promise<void> {
    if (await keyValueStore.getItem(AsyncStorageKeys.PAYPAL_RATING_SHOWN)) return;
    if (this.paypalStatus.extra?.showCSATSurvey === true) {
      dialogsStore.setShouldShowPaypalPaymentsRating(true);
    }
  }

  forgetAccount(): void {
    this.paypalStatus = {};
    this.isPaypalKnown = false;
    this.enablingModalCallback = null;
  }

  get isLoadingPaypalStatus(): boolean {
    return this.questions > 0;
  }
  get isPaypalEmpty(): boolean {
    return Object.keys(this.paypalStatus).length === 0;
  }
  get isPaypalEligible(): boolean {
    return status.isPaypalEligible(this.paypalStatus);
  }
  get isPaypalInitial(): boolean {
    return status.isPaypalInitial(this.paypalStatus);
  }
  get isPaypalPending(): boolean {
    return status.isPaypalPending(this.paypalStatus);
  }
  get isPaypalOnboarded(): boolean {
    return status.isPaypalOnboarded(this.paypalStatus);
  }
  get isPaypalAccepting(): boolean {
    return status.isPaypalAccepting(this.paypalStatus);
  }
  get isPaypalClosed(): boolean {
    return status.isPaypalClosed(this.paypalStatus);
  }
  get isPaypalEnabled(): boolean {
    return status.isPaypalEnabled(this.paypalStatus);
  }
  get isPaypalPaused(): boolean {
    return status.isPaypalPaused(this.paypalStatus);
  }
  get isPaypalAcceptingAndEnabled(): boolean {
    return status.isPaypalAcceptingAndEnabled(this.paypalStatus);
  }
  /** The user could still set it up. */
  get isPaypalOnboardingAvailable(): boolean {
    return status.isPaypalOnboardingAvailable(this.paypalStatus);
  }
  get isPaypalOnboardingCompleted(): boolean {
    return status.isPaypalOnboardingCompleted(this.paypalStatus);
  }
  get isPaypalWalletsAccepting(): boolean {
    return (
      status.isApplePayAccepting(this.paypalStatus) ||
      status.isGooglePayAccepting(this.paypalStatus)
    );
  }
  get isACHUpgradeAccepting(): boolean {
    return status.isACHAccepting(this.paypalStatus);
  }

  get isPPCPUpgradeEligible(): boolean {
    return this.paypalStatus.paypal?.isPPCPUpgradeEligible ?? false;
  }
  get isACHUpgradeEligible(): boolean {
    return this.paypalStatus.paypal?.isACHUpgradeEligible ?? false;
  }
  get isPrimaryEmailConfirmed(): boolean {
    return this.paypalStatus.paypal?.isPrimaryEmailConfirmed ?? false;
  }
  get paypalFees(): FeeSchedule | null {
    return this.paypalStatus.paypal?.paypalFees ?? null;
  }
  get paypalAccountEmail(): string | null {
    return this.paypalStatus.paypal?.paypalPrimaryEmail || null;
  }
  get paypalMerchantId(): string | null {
    return this.paypalStatus.paypal?.paypalMerchantId || null;
  }
  get paypalAccountCurrency(): string | null {
    return this.paypalStatus.paypal?.paypalPrimaryCurrency ?? null;
  }
  /** The account takes another currency than the documents are in. */
  get hasPaypalCurrencyMismatch(): boolean {
    const currency = this.paypalAccountCurrency;
    return Boolean(currency) && currency?.toLowerCase() !== localeStore.currency.toLowerCase();
  }
  get paypalOnboardStartAt(): Date | null {
    const startedAt = this.paypalStatus.paypal?.startedOnboardingAt;
    return startedAt ? new Date(startedAt) : null;
  }
}
