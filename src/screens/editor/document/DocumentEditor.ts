import {
  actionBound,
  computed,
  makeObservable,
  observable,
  observableRef,
  runInAction,
} from 'mobx';
import type { IntlShape } from 'react-intl';
import { followPayments } from '../../../backend/loadPayments';
import { createInvoiceFromParseInvoice } from '../../../backend/records/documents';
import { getInvoiceByRemoteIdFromParse } from '../../../backend/session';
import { withTimeout } from '../../../backend/withTimeout';
import type { DocTypes } from '../../../domain/docTypes';
import { staticIntl } from '../../../i18n/staticIntl';
import { eq, RInvoice, realm } from '../../../models/database';
import { convertDocument } from '../../../models/documents/convert';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { getInvoicePaidStatus, type PaidStatus } from '../../../models/documents/paidStatus';
import { layDocumentChanges } from '../../../models/documents/layDocumentChanges';
import {
  isLineBeingReplaced,
  isPaidDepositOpenAgain,
  noDeposit,
} from '../../../models/documents/paidDeposit';
import { isPartialPaymentsMobile } from '../../../models/documents/payments';
import {
  deleteInvoice,
  getInvoiceByRemoteId,
  saveInvoice,
  saveNewInvoice,
} from '../../../models/documents/record';
import { updateTotals } from '../../../models/documents/totals';
import { getInvoiceNoSettingForDoctype, getSetting } from '../../../models/settings';
import { isSame } from '../../../models/merging/values';

interface Opened {
  docType: DocTypes;
  /** Absent, or empty, for a new document. */
  id?: string;
  /** Told after every save under which key the document is stored. */
  onSaved?: (remoteId: string) => void;
  /** Asked when the document was deleted elsewhere and then edited here: whether it is to come back. */
  isToComeBack?: () => Promise<boolean>;
}

const depositOf = (setting: RInvoice['setting']) => ({
  depositAmount: setting?.depositAmount ?? null,
  depositRate: setting?.depositRate ?? null,
  depositType: setting?.depositType ?? null,
});

/** When it was changed, or reached the backend, is nothing that a screen shows. */
const looksTheSame = (one: RInvoice, other: RInvoice) =>
  saysTheSame({ ...one, updatedAt: null }, { ...other, updatedAt: null });

/** When it was changed is no change by itself. */
const saysTheSame = (one: RInvoice, other: RInvoice) =>
  isSame({ ...one, updated: null }, { ...other, updated: null });

/** The new state, with the parts that stayed as they were: what is drawn from those needs no new drawing. */
function withKnownParts(next: RInvoice, known: RInvoice): RInvoice {
  const entries = Object.entries(next).map(([name, value]) => {
    const before = known[name as keyof RInvoice];
    return [name, isSame(value, before) ? before : value];
  });
  return Object.fromEntries(entries) as RInvoice;
}

/** Whoever waits for a save waits so long for each answer of the backend. */
const PATIENCE = 5000;

/**
 * The document that is open in the editor: its working copy, and the rule by which that is stored.
 * `invoice` is replaced with every change, so whoever changes it must read it when they do.
 */
export class DocumentEditor {
  readonly docType: DocTypes;
  invoice: RInvoice;
  private lastShown: RInvoice | undefined = undefined;
  /** Never stored so far. */
  isNew: boolean;
  /** A conversion is running. */
  isLoading = false;
  /** Deleted or converted: nothing may bring the old copy back. */
  isClosed = false;

  /** The stored document as it was last seen here. What the working copy says else was changed here. */
  private base: RInvoice;
  /** `base`, or what it was before a line went: a total that dips while a line is replaced pays no deposit. */
  private beforeDip: RInvoice;
  /** The account's records that the document belongs to. */
  private readonly generation = realm().generation;
  private lastSave: Promise<unknown> = Promise.resolve();
  /** At the payments that the backend keeps, one after another: an older answer must not come after a newer one. */
  private lastLook: Promise<unknown> = Promise.resolve();
  private nextLook: Promise<void> | undefined = undefined;
  private readonly onSaved: (remoteId: string) => void;
  private readonly isToComeBack: () => Promise<boolean>;

  constructor({
    docType,
    id,
    onSaved = () => undefined,
    isToComeBack = async () => false,
  }: Opened) {
    this.onSaved = onSaved;
    this.isToComeBack = isToComeBack;
    this.invoice = getInvoiceByRemoteId(id) ?? defaultInvoice(docType, staticIntl);
    // An address, or an old link, may name it as the other kind.
    this.docType = this.invoice.docType as DocTypes;
    this.isNew = !id;
    this.base = this.invoice;
    this.beforeDip = this.invoice;
    makeObservable(this, {
      invoice: observableRef,
      isNew: observable,
      isLoading: observable,
      invoicePaidStatus: computed,
      shown: computed,
      isGone: computed,
      update: actionBound,
      catchUp: actionBound,
      changeSince: actionBound,
      handleCalculateTotals: actionBound,
    });
  }

  get invoicePaidStatus(): PaidStatus {
    return getInvoicePaidStatus(this.invoice);
  }

  /** The document for drawing: another object only when it looks different, so that a save or a sync draws nothing anew. */
  get shown(): RInvoice {
    const { invoice, lastShown } = this;
    if (!lastShown || !looksTheSame(invoice, lastShown)) this.lastShown = invoice;
    return this.lastShown!;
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

  /** Shows what syncs and other browser tabs store, until the answer is called. */
  watch(): () => void {
    this.catchUp();
    const stored = realm().all(RInvoice).filtered(eq('remoteId', this.invoice.remoteId));
    return stored.listen(this.catchUp);
  }

  /** Takes over what is stored by now; only what was changed here stays as it is. */
  catchUp(): void {
    if (this.isOver) return;
    const stored = getInvoiceByRemoteId(this.invoice.remoteId);
    if (!stored) return;
    const next = this.isChanged ? layDocumentChanges(this.base, this.invoice, stored) : stored;
    this.base = stored;
    this.invoice = withKnownParts(next, this.invoice);
  }

  /**
   * A change to the document as it was when a form opened. What else has changed since is no matter of the form's
   * and stays.
   */
  changeSince<Result>(opened: RInvoice, change: () => Result): Result {
    const current = this.invoice;
    this.invoice = opened;
    try {
      return change();
    } finally {
      this.invoice = layDocumentChanges(opened, this.invoice, current);
    }
  }

  /** Brings the stored figures up to date, and drops a deposit that was paid or is no longer below the total. */
  handleCalculateTotals(): void {
    const updated = updateTotals(this.invoice);
    const { setting, total } = updated;
    const isTooHigh = setting?.depositAmount && total && setting.depositAmount >= total;
    if (!isLineBeingReplaced(this.beforeDip, this.base)) this.beforeDip = this.base;
    const dropped = isPaidDepositOpenAgain(this.beforeDip, updated)
      ? noDeposit
      : isTooHigh
        ? { depositAmount: null }
        : undefined;
    this.invoice =
      setting && dropped
        ? updateTotals({ ...updated, setting: { ...setting, ...dropped } })
        : updated;
  }

  /**
   * Stores the working copy if it is new or was changed. Saves run one after another, and each
   * stores what it finds when its turn comes, so that a quick series of edits is kept whole.
   */
  handleSave = async (): Promise<void> => {
    const stored = this.inTurn(() => this.storeChanges());
    await Promise.all([stored, this.isPartialPaymentsFFenabled() && this.followBackend()]);
  };

  /**
   * Takes over what the backend has of the payments. No edit waits for that: on a slow line the answers take seconds, and
   * the app may be closed meanwhile. A look that has yet to begin serves later saves too.
   */
  private followBackend(): Promise<void> {
    this.nextLook ??= this.lastLook.then(async () => {
      this.nextLook = undefined;
      if (this.isOver) return;
      await this.updatePaymentsAndDeposit().catch((error: unknown) =>
        console.log('Error updating payments and deposit', error),
      );
      await this.inTurn(() => this.storeChanges());
    });
    this.lastLook = this.nextLook.catch(() => undefined);
    return this.nextLook;
  }

  /** Resolves when nothing that was typed so far is still being stored. */
  settled = (): Promise<unknown> => this.lastSave;

  /** Marks the stored document deleted. Gives false when there was none. */
  delete = (): Promise<boolean> =>
    this.inTurn(async () => {
      const stored = getInvoiceByRemoteId(this.invoice.remoteId);
      if (!stored || this.isOver) return false;
      await this.closeWith(() => deleteInvoice(stored));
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
        await this.storeChanges();
        const stored = getInvoiceByRemoteId(this.invoice.remoteId);
        if (!stored || stored.deleted || this.isOver) return undefined;
        return this.closeWith(() => convertDocument(stored, intl));
      });
    } finally {
      this.setLoading(false);
    }
  }

  /** Open again if it fails. */
  private async closeWith<Result>(work: () => Promise<Result>): Promise<Result> {
    this.isClosed = true;
    try {
      return await work();
    } catch (error) {
      this.isClosed = false;
      throw error;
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

  private get isChanged(): boolean {
    return !saysTheSame(this.invoice, this.base);
  }

  /** Deleted on another device or in another tab, and nobody wants it back. */
  get isGone(): boolean {
    return this.invoice.deleted && !this.isClosed && !this.isChanged;
  }

  private async storeChanges(): Promise<void> {
    if (this.isOver) return;
    this.catchUp();
    if (this.invoice.deleted && this.isChanged) {
      const isBack = await this.isToComeBack();
      if (this.isOver) return;
      this.update(isBack ? { deleted: false } : this.base);
      this.catchUp();
    }
    if (this.isNew || this.isChanged) await this.store();
    this.onSaved(this.invoice.remoteId);
  }

  /** Many write the client first and the number later: the next document's number follows that too. */
  private get isLastNumberChanged(): boolean {
    const { invoiceNo } = this.base;
    const last = getSetting(getInvoiceNoSettingForDoctype(this.docType));
    return invoiceNo !== this.invoice.invoiceNo && invoiceNo === last;
  }

  private async store(): Promise<void> {
    // What is edited while this is being written belongs to the next save.
    const saved = { ...this.invoice, updated: new Date() };
    const isKnown = realm().get(RInvoice, saved.remoteId) !== null;
    const { base } = this;
    const saving =
      isKnown && !this.isLastNumberChanged ? saveInvoice(saved) : saveNewInvoice(saved);
    // It is written already. A payment that comes in from now on was not made here.
    this.base = saved;
    await saving.catch((error: unknown) => {
      this.base = base;
      throw error;
    });
    runInAction(() => {
      this.isNew = false;
    });
  }

  isPartialPaymentsFFenabled = isPartialPaymentsMobile;

  /** Takes over the payments, which the backend keeps. */
  async updatePaymentsAndDeposit(): Promise<void> {
    const found = await withTimeout(getInvoiceByRemoteIdFromParse(this.invoice.remoteId), PATIENCE);
    if (!found) return;
    const before = this.invoice;
    const { payments, setting } = createInvoiceFromParseInvoice(found, before);
    if (found.get('payments') && !isSame(payments, before.payments)) this.update({ payments });
    const deposit = depositOf(setting);
    if (setting && !isSame(deposit, depositOf(before.setting))) this.updateSetting(deposit);
    const hasNewRecords = await withTimeout(followPayments(this.invoice), PATIENCE).catch(
      () => false,
    );
    if (hasNewRecords || this.invoice !== before) this.handleCalculateTotals();
  }
}
