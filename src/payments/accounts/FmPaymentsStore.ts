import { makeAutoObservable, observableRef } from 'mobx';
import type { PaymentMethodList, PaymentMethodRecord } from './paymentMethods';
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
  /** Ahead of the service while a change is on its way there. */
  blockedAccountPaymentMethodIds: readonly string[] = [];
  /** By address */
  paymentMethodsCachedLogos: Record<string, CachedLogo> = {};

  constructor() {
    makeAutoObservable(
      this,
      { accountLevelPaymentMethods: observableRef, blockedAccountPaymentMethodIds: observableRef },
      { autoBind: true },
    );
  }

  async loadAccountPaymentMethods(): Promise<void> {
    this.setAccountPaymentMethods(await forThisAccount(service.getAccountPaymentMethods));
  }

  /** Sends the blocked ids as they stand. */
  async updateBlockedAccountPaymentMethods(): Promise<void> {
    const blocked = this.blockedAccountPaymentMethodIds;
    this.setAccountPaymentMethods(
      await forThisAccount(() => service.updateAccountPaymentMethods(blocked)),
    );
  }

  setAccountPaymentMethods({ paymentMethods }: PaymentMethodList): void {
    this.accountLevelPaymentMethods = paymentMethods;
    this.setBlockedAccountPaymentMethodIds(
      paymentMethods.filter(({ status }) => status === 'blocked').map(({ id }) => id),
    );
  }

  setBlockedAccountPaymentMethodIds(ids: readonly string[]): void {
    this.blockedAccountPaymentMethodIds = [...new Set(ids)];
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
    this.blockedAccountPaymentMethodIds = [];
  }
}
