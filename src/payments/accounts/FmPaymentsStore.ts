import { makeAutoObservable, observableRef } from 'mobx';
import { accountQueue } from './ChangeQueue';
import {
  type PaymentMethodList,
  type PaymentMethodRecord,
  PaymentMethodStatus,
} from './paymentMethods';
import * as service from './providerAccounts';
import { forThisAccount } from './thisAccount';

export interface CachedLogo {
  /** The picture's SVG text */
  xml: string;
  /** Milliseconds */
  updatedAt: number;
}

/** The ways to pay that the account's providers bring along, and which of them the user blocks. */
export class FmPaymentsStore {
  /** As the service lists them, blocked ones included. */
  accountLevelPaymentMethods: readonly PaymentMethodRecord[] = [];
  /** By address */
  paymentMethodsCachedLogos: Record<string, CachedLogo> = {};

  constructor() {
    makeAutoObservable(this, { accountLevelPaymentMethods: observableRef }, { autoBind: true });
  }

  get blockedAccountPaymentMethodIds(): string[] {
    return this.accountLevelPaymentMethods
      .filter(({ status }) => status === PaymentMethodStatus.BLOCKED)
      .map(({ id }) => id);
  }

  async loadAccountPaymentMethods(): Promise<void> {
    await this.take(() => accountQueue.read(service.getAccountPaymentMethods));
  }

  /** Blocks what `choose` gives of the methods, as the service has them by then; all others become allowed. */
  changeBlockedMethods(
    choose: (methods: readonly PaymentMethodRecord[]) => readonly string[],
  ): Promise<void> {
    return accountQueue.change(async () => {
      await this.refreshInChange();
      await this.updateBlockedAccountPaymentMethods(choose(this.accountLevelPaymentMethods));
    });
  }

  /** Part of a change of the account's queue. Nothing may be blocked or allowed without it. */
  refreshInChange(): Promise<void> {
    return this.take(service.getAccountPaymentMethods);
  }

  /** Part of a change of the account's queue. */
  updateBlockedAccountPaymentMethods(blocked: readonly string[]): Promise<void> {
    return this.take(() => service.updateAccountPaymentMethods([...new Set(blocked)]));
  }

  private async take(ask: () => Promise<PaymentMethodList>): Promise<void> {
    this.setAccountPaymentMethods(await forThisAccount(ask));
  }

  setAccountPaymentMethods({ paymentMethods }: PaymentMethodList): void {
    this.accountLevelPaymentMethods = paymentMethods;
  }

  loadDocumentPaymentMethods(documentId: string): Promise<PaymentMethodList> {
    return service.getDocumentPaymentMethods(documentId);
  }

  updateDocumentPaymentMethods(
    documentId: string,
    blocked: readonly string[],
  ): Promise<PaymentMethodList> {
    return service.updateDocumentPaymentMethods(documentId, blocked);
  }

  setCachedLogo(url: string, xml: string): void {
    this.paymentMethodsCachedLogos[url] = { xml, updatedAt: Date.now() };
  }

  /** The pictures may stay: they are the same for everybody. */
  forgetAccount(): void {
    this.accountLevelPaymentMethods = [];
  }
}
