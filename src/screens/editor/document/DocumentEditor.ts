import {
  actionBound,
  computed,
  makeObservable,
  observable,
  observableRef,
  runInAction,
} from 'mobx';
import type { IntlShape } from 'react-intl';
import { createInvoiceFromParseInvoice } from '../../../backend/records/documents';
import { getInvoiceByRemoteIdFromParse } from '../../../backend/session';
import type { DocTypes } from '../../../domain/docTypes';
import { staticIntl } from '../../../i18n/staticIntl';
import { RInvoice, realm } from '../../../models/database';
import { convertDocument } from '../../../models/documents/convert';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { getInvoicePaidStatus, type PaidStatus } from '../../../models/documents/paidStatus';
import { isPartialPaymentsMobile } from '../../../models/documents/payments';
import {
  deleteInvoice,
  getInvoiceByRemoteId,
  saveInvoice,
  saveNewInvoice,
} from '../../../models/documents/record';
import { updateTotals } from '../../../models/documents/totals';
import { onlinePayments, withArrivals } from './arrivals';
import { saysTheSame, stableText } from './stableText';

interface Opened {
  docType: DocTypes;
  /** Absent, or empty, for a new document. */
  id?: string;
  /** Told after every save under which key the document is stored. */
  onSaved?: (remoteId: string) => void;
}

const depositOf = (setting: RInvoice['setting']) => ({
  depositAmount: setting?.depositAmount ?? null,
  depositRate: setting?.depositRate ?? null,
  depositType: setting?.depositType ?? null,
});

/** When it was changed is no change by itself. */
const contentOf = (invoice: RInvoice) => stableText({ ...invoice, updated: null });

/**
 * The document that is open in the editor: its working copy, and the rule by which that is stored.
 * `invoice` is replaced with every change, so whoever changes it must read it when they do.
 */
export class DocumentEditor {
  readonly docType: DocTypes;
  invoice: RInvoice;
  /** Never stored so far. */
  isNew: boolean;
  /** A conversion is running. */
  isLoading = false;
  /** Deleted or converted: nothing may bring the old copy back. */
  isClosed = false;

  private snapshot: string;
  private readonly seenPayments: Set<string>;
  /** The account's records that the document belongs to. */
  private readonly generation = realm().generation;
  private lastSave: Promise<unknown> = Promise.resolve();
  private readonly onSaved: (remoteId: string) => void;

  constructor({ docType, id, onSaved = () => undefined }: Opened) {
    this.docType = docType;
    this.onSaved = onSaved;
    this.invoice = getInvoiceByRemoteId(id) ?? defaultInvoice(docType, staticIntl);
    this.isNew = !id;
    this.snapshot = contentOf(this.invoice);
    this.seenPayments = new Set(onlinePayments(this.invoice));
    makeObservable(this, {
      invoice: observableRef,
      isNew: observable,
      isLoading: observable,
      invoicePaidStatus: computed,
      update: actionBound,
      handleCalculateTotals: actionBound,
    });
  }

  get invoicePaidStatus(): PaidStatus {
    return getInvoicePaidStatus(this.invoice);
  }

  update(fields: Partial<RInvoice>): void {
    this.invoice = { ...this.invoice, ...fields };
  }

  /** Does nothing for a document without settings. Gives whether it had any. */
  updateSetting(fields: Partial<NonNullable<RInvoice['setting']>>): boolean {
    const { setting } = this.invoice;
    if (!setting) return false;
    this.update({ setting: { ...setting, ...fields } });
    return true;
  }

  /** Brings the stored figures up to date, and drops a deposit that is no longer below the total. */
  handleCalculateTotals(): void {
    const updated = updateTotals(this.invoice);
    const { setting, total } = updated;
    const isTooHigh = setting?.depositAmount && total && setting.depositAmount >= total;
    this.invoice = isTooHigh
      ? updateTotals({ ...updated, setting: { ...setting, depositAmount: null } })
      : updated;
  }

  /**
   * Stores the working copy if it is new or was changed. Saves run one after another, and each
   * stores what it finds when its turn comes, so that a quick series of edits is kept whole.
   */
  handleSave = (): Promise<void> => this.inTurn(() => this.save());

  /** Resolves when nothing that was asked for so far is still being stored. */
  settled = (): Promise<unknown> => this.lastSave;

  /** Marks the stored document deleted. Gives false when there was none. */
  delete = (): Promise<boolean> =>
    this.inTurn(async () => {
      const stored = getInvoiceByRemoteId(this.invoice.remoteId);
      if (!stored || this.isOver) return false;
      await deleteInvoice(stored);
      this.isClosed = true;
      return true;
    });

  /**
   * Turns the document, as it was typed so far, into one of the other kind and closes it. If anything fails, it
   * stays as it was. Gives the new one, or nothing while another conversion runs.
   */
  async convert(intl: IntlShape): Promise<RInvoice | undefined> {
    if (this.isLoading || this.isClosed) return undefined;
    this.setLoading(true);
    try {
      return await this.inTurn(async () => {
        await this.save();
        const stored = getInvoiceByRemoteId(this.invoice.remoteId);
        if (!stored || this.isOver) return undefined;
        const created = await convertDocument(stored, intl);
        this.isClosed = true;
        return created;
      });
    } finally {
      this.setLoading(false);
    }
  }

  private setLoading(isLoading: boolean): void {
    runInAction(() => {
      this.isLoading = isLoading;
    });
  }

  /** The stored document, with what a sync may have written to it since. */
  getInvoiceWithFreshUpdatedAt(): RInvoice {
    return getInvoiceByRemoteId(this.invoice.remoteId) ?? this.invoice;
  }

  private inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const turn = this.lastSave.then(work);
    this.lastSave = turn.catch(() => undefined);
    return turn;
  }

  /** Nothing may bring a deleted document back, or carry one over to the account that signed in next. */
  private get isOver(): boolean {
    return this.isClosed || realm().generation !== this.generation;
  }

  private async save(): Promise<void> {
    if (this.isOver) return;
    if (this.isPartialPaymentsFFenabled()) {
      await this.updatePaymentsAndDeposit().catch((error: unknown) =>
        console.log('Error updating payments and deposit', error),
      );
      if (this.isOver) return;
    }
    if (this.isNew || contentOf(this.invoice) !== this.snapshot) await this.store();
    this.onSaved(this.invoice.remoteId);
  }

  private async store(): Promise<void> {
    const stored = realm().get(RInvoice, this.invoice.remoteId);
    if (stored) {
      this.update(withArrivals(this.invoice, stored, this.seenPayments));
      for (const payment of onlinePayments(this.invoice)) this.seenPayments.add(payment);
    }
    // What is edited while this is being written belongs to the next save.
    const { invoice } = this;
    const content = contentOf(invoice);
    await (stored ? saveInvoice : saveNewInvoice)({ ...invoice, updated: new Date() });
    this.snapshot = content;
    runInAction(() => {
      this.isNew = false;
    });
  }

  isPartialPaymentsFFenabled = isPartialPaymentsMobile;

  /** Takes over the payments, which the backend keeps. */
  async updatePaymentsAndDeposit(): Promise<void> {
    const found = await getInvoiceByRemoteIdFromParse(this.invoice.remoteId);
    if (!found) return;
    const before = this.invoice;
    const { payments, setting } = createInvoiceFromParseInvoice(found, before);
    if (found.get('payments') && !saysTheSame(payments, before.payments)) this.update({ payments });
    const deposit = depositOf(setting);
    if (setting && !saysTheSame(deposit, depositOf(before.setting))) this.updateSetting(deposit);
    if (this.invoice !== before) this.handleCalculateTotals();
  }
}
