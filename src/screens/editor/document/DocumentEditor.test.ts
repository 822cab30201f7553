import { autorun } from 'mobx';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Parse } from '../../../backend/parse';
import { flagsmith } from '../../../diagnostics/flags';
import { DepositTypes, DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { loadLocaleData } from '../../../i18n/localeData';
import { updateStaticIntl } from '../../../i18n/staticIntl';
import { deleteRealm, RInvoice, RPayment, realm } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { saveInvoice, updateLocalSentStatus } from '../../../models/documents/record';
import { getSetting } from '../../../models/settings';
import { line, openEditor } from '../testing';
import { DocumentEditor } from './DocumentEditor';

const backend = vi.hoisted(() => ({ find: vi.fn<() => Promise<unknown>>() }));
vi.mock('../../../backend/session', async original => ({
  ...(await original<object>()),
  getInvoiceByRemoteIdFromParse: backend.find,
}));

vi.mock('../../../navigation/navigationService', () => ({}));

beforeEach(() => void openTestDatabase());
afterEach(() => void vi.restoreAllMocks());

const withBackendPayments = () =>
  vi.spyOn(flagsmith, 'hasFeature').mockImplementation(name => name === 'partial_payments_mobile');

/** What the backend holds of a document. */
const inBackend = (fields: Record<string, unknown>) => ({
  id: 'object',
  attributes: fields,
  get: (name: string) => fields[name],
});

describe('the save rule', () => {
  it('leaves nothing behind of a new document that was only looked at', () => {
    const { editor, stored } = openEditor();
    expect(editor.invoice.invoiceNo).toBe('INV0001');
    expect(stored()).toBeUndefined();
    expect(openEditor().editor.invoice.invoiceNo).toBe('INV0001');
  });

  it("names a new document's tax in the user's language", async () => {
    await loadLocaleData('de-DE');
    updateStaticIntl('de-DE');
    expect(openEditor().editor.invoice.setting?.taxLabel).toBe('Steuer');
    updateStaticIntl('en-US');
  });

  it('stores a new document at its first save and remembers its number as it was edited', async () => {
    const { editor, stored } = openEditor(DocTypes.DOCTYPE_ESTIMATE);
    editor.update({ invoiceNo: 'EST0041' });
    await editor.handleSave();
    expect(stored()?.invoiceNo).toBe('EST0041');
    expect(getSetting(SettingKeys.EstimateLastNo)).toBe('EST0041');
    expect(getSetting(SettingKeys.InvoiceLastNo)).toBeUndefined();
  });

  it('goes on counting from the latest number, also when that is typed late', async () => {
    const { editor } = openEditor();
    await editor.handleSave();
    editor.update({ invoiceNo: 'INV0100' });
    await editor.handleSave();
    const next = openEditor().editor;
    expect(next.invoice.invoiceNo).toBe('INV0101');
    await next.handleSave();
    editor.update({ invoiceNo: 'INV0099' });
    await editor.handleSave();
    expect(openEditor().editor.invoice.invoiceNo).toBe('INV0102');
  });

  it('writes nothing when a stored document is opened and left as it was', async () => {
    const first = openEditor();
    await first.changes.onChangeItem(line('Hinge', 3));
    await first.editor.handleSave();
    const { updated } = first.stored()!;
    const again = openEditor(DocTypes.DOCTYPE_INVOICE, first.editor.invoice.remoteId);
    vi.useFakeTimers({ now: Date.now() + 5000 });
    await again.editor.handleSave();
    vi.useRealTimers();
    expect(again.stored()?.updated).toEqual(updated);
  });

  it('is drawn once for an edit, however often that is stored and confirmed', async () => {
    const { editor, changes } = openEditor();
    await changes.onChangeItem(line('Door', 100));
    await editor.settled();
    const stop = editor.watch();
    editor.update({ title: 'Garden wall' });
    const drawn: string[] = [];
    const stopDrawing = autorun(() => drawn.push(editor.shown.title ?? ''));
    await editor.handleSave();

    const { remoteId } = editor.invoice;
    const sent = realm().write(writer => writer.send(RInvoice, remoteId));
    realm().write(writer => writer.confirm(RInvoice, sent.version, new Date()));
    await vi.waitFor(() => expect(editor.invoice.updatedAt).toBeTruthy());
    expect(drawn).toEqual(['Garden wall']);

    realm().write(writer => writer.upsert(RInvoice, { remoteId, title: 'Garden shed' }));
    await vi.waitFor(() => expect(drawn).toEqual(['Garden wall', 'Garden shed']));
    stopDrawing();
    stop();
  });

  it('takes the number of a document that was asked for but is unknown', async () => {
    const { editor, changes, stored } = openEditor(DocTypes.DOCTYPE_INVOICE, 'gone');
    await editor.handleSave();
    expect(stored()).toBeUndefined();
    await changes.onChangeItem(line('Hinge', 3));
    await editor.handleSave();
    expect(openEditor().editor.invoice.invoiceNo).toBe('INV0002');
  });

  it('keeps every one of a quick series of edits, also one made while a save waits for the backend', async () => {
    withBackendPayments();
    const { editor, changes, stored } = openEditor();
    let answer = (_found: unknown) => undefined as unknown;
    backend.find.mockImplementationOnce(() => new Promise(resolve => (answer = resolve)));
    backend.find.mockResolvedValue(undefined);
    const first = editor.handleSave();
    await vi.waitFor(() => expect(backend.find).toHaveBeenCalled());
    for (const code of ['One', 'Two', 'Three']) void changes.onChangeItem(line(code, 1));
    answer(undefined);
    await first;
    await editor.settled();
    expect(stored()?.items.map(({ code }) => code)).toEqual(['One', 'Two', 'Three']);
  });

  it('takes a payment that comes in right after a save for no edit of its own', async () => {
    const { editor, stored } = openEditor();
    void editor.handleSave();
    editor.update({ title: 'Wall' });
    // Written, though the save isn't over yet.
    for (let turn = 0; turn < 100 && !stored(); turn++) await undefined;
    const payments = [{ amount: 5, transactionId: 'online' }];
    void saveInvoice({ ...stored()!, payments });
    editor.catchUp();
    await editor.settled();
    await saveInvoice({ ...stored()!, payments: [] });
    editor.catchUp();
    expect(editor.invoice.payments).toEqual([]);
  });

  it('stays deleted although a save was still waiting', async () => {
    const { editor, changes, stored } = openEditor();
    await editor.handleSave();
    void changes.onChangeItem(line('Late', 1));
    const deletion = editor.delete();
    void changes.onChangeItem(line('Later', 1));
    expect(await deletion).toBe(true);
    await editor.settled();
    expect(stored()?.deleted).toBe(true);
  });

  it('goes on saving after one save has failed', async () => {
    const { editor, stored } = openEditor();
    const write = vi.spyOn(realm(), 'write').mockImplementationOnce(() => {
      throw new Error('full');
    });
    await expect(editor.handleSave()).rejects.toThrow('full');
    write.mockRestore();
    expect(editor.isNew).toBe(true);
    await editor.handleSave();
    expect(stored()).toBeDefined();
  });

  it('keeps what arrived while the document was open: signature, sending state and online payments', async () => {
    const { editor, changes, stored } = openEditor(DocTypes.DOCTYPE_ESTIMATE);
    const old = { amount: 1, date: new Date(1000), transactionId: 'old' };
    await changes.onChangeItem(line('Paint', 20));
    await editor.settled();
    const arrive = (fields: Partial<RInvoice>) =>
      realm().write(writer =>
        writer.upsert(RInvoice, { remoteId: editor.invoice.remoteId, ...fields }),
      );
    arrive({ payments: [old] });
    const again = openEditor(DocTypes.DOCTYPE_ESTIMATE, editor.invoice.remoteId);

    const signedAt = new Date(5000);
    updateLocalSentStatus(editor.invoice, { eventType: 'opened', eventTime: signedAt });
    arrive({
      payments: [old, { amount: 5, date: signedAt, transactionId: 'new' }],
      setting: { ...stored()!.setting!, estimateSignedAt: signedAt, estimateSignedText: 'Ann' },
    });
    const { payments } = await again.changes.onChangePayments([]);
    // The next change starts from what that one answered.
    await again.changes.onChangePayments(payments);
    await again.editor.settled();
    expect(stored()).toMatchObject({
      balanceDue: 15,
      payments: [{ amount: 5 }],
      localSentStatus: { name: 'opened' },
      setting: { estimateSignedAt: signedAt, estimateSignedText: 'Ann' },
    });
  });

  it.each([
    { answer: false, isBack: 'stays away' },
    { answer: true, isBack: 'comes back with the edit' },
  ])('asks before an edit brings back what was deleted elsewhere: $isBack', async ({ answer }) => {
    const first = openEditor();
    await first.changes.onChangeItem(line('Door', 100));
    await first.editor.settled();
    const isToComeBack = vi.fn<() => Promise<boolean>>().mockResolvedValue(answer);
    const { remoteId } = first.editor.invoice;
    const editor = new DocumentEditor({ docType: 0, id: remoteId, isToComeBack });
    await first.editor.delete();
    await editor.handleSave();
    expect([editor.isGone, isToComeBack.mock.calls.length]).toEqual([true, 0]);

    editor.update({ title: 'Typed' });
    await editor.handleSave();
    expect(isToComeBack).toHaveBeenCalledOnce();
    expect(editor.isGone).toBe(!answer);
    expect(first.stored()).toMatchObject({ deleted: !answer, title: answer ? 'Typed' : null });
  });

  it('leaves the records of the next account alone', async () => {
    const { editor, changes } = openEditor();
    await editor.handleSave();
    await deleteRealm();
    await changes.onChangeItem(line('Late', 1));
    await editor.settled();
    expect(realm().all(RInvoice)).toHaveLength(0);
  });
});

describe('totals', () => {
  it.each([
    { depositAmount: 100, kept: null },
    { depositAmount: 99.99, kept: 99.99 },
    { depositAmount: 0, kept: 0 },
  ])('with a total of 100 a deposit of $depositAmount becomes $kept', ({ depositAmount, kept }) => {
    const { editor } = openEditor();
    editor.update({ items: [line('Work', 100)] });
    editor.updateSetting({ depositType: DepositTypes.FLAT, depositAmount });
    editor.handleCalculateTotals();
    expect(editor.invoice).toMatchObject({ total: 100, setting: { depositAmount: kept } });
  });

  it('leave the deposit of an older document that asks for a share and still names an amount', () => {
    const { editor } = openEditor();
    editor.update({ items: [line('Work', 100)] });
    const share = { depositType: DepositTypes.PERCENT, depositRate: 30 };
    editor.updateSetting({ ...share, depositAmount: 100 });
    editor.handleCalculateTotals();
    expect(editor.invoice.setting).toMatchObject(share);
  });

  it.each([
    { paid: 30, kept: null },
    { paid: 10, kept: 30 },
  ])('of 100 rise to 500 after $paid of a deposit of 30 % came in', async ({ paid, kept }) => {
    const { editor, changes } = openEditor();
    await changes.onChangeItem(line('Work', 100));
    changes.onChangeDeposit({ depositType: DepositTypes.PERCENT, depositRate: 30 });
    await changes.onChangePayments([{ amount: paid, date: new Date() }]);
    await changes.onChangeItem(line('Paint', 400));
    expect(editor.invoice).toMatchObject({ total: 500, setting: { depositRate: kept } });
  });

  it.each([
    { deposit: { depositType: DepositTypes.PERCENT, depositRate: 30 }, paid: 10, isKept: true },
    { deposit: { depositType: DepositTypes.FLAT, depositAmount: 30 }, paid: 10, isKept: true },
    { deposit: { depositType: DepositTypes.PERCENT, depositRate: 30 }, paid: 30, isKept: false },
  ])('of a replaced line follow $deposit, of which $paid came in', async story => {
    const { editor, changes } = openEditor();
    await changes.onChangeItem(line('Work', 100));
    changes.onChangeDeposit(story.deposit);
    await changes.onChangePayments([{ amount: story.paid, date: new Date() }]);
    editor.update({ items: [] });
    editor.handleCalculateTotals();
    await editor.handleSave();
    await changes.onChangeItem(line('Paint', 200));
    expect(Boolean(editor.invoice.setting?.depositType)).toBe(story.isKept);
  });

  it('leave a partly paid deposit alone while the dearest of several lines is replaced', async () => {
    const { editor, changes, stored } = openEditor();
    await changes.onChangeItem(line('Work', 80));
    await changes.onChangeItem(line('Paint', 20));
    changes.onChangeDeposit({ depositType: DepositTypes.PERCENT, depositRate: 30 });
    await changes.onChangePayments([{ amount: 10, date: new Date() }]);
    editor.update({ items: editor.invoice.items.slice(1) });
    editor.handleCalculateTotals();
    await editor.handleSave();
    await changes.onChangeItem(line('Other work', 81));
    await editor.settled();
    expect(stored()).toMatchObject({ total: 101, setting: { depositRate: 30 } });
  });

  it('drop a deposit that a lowered price had covered, when they rise again', async () => {
    const { editor, changes } = openEditor();
    await changes.onChangeItem(line('Work', 100));
    changes.onChangeDeposit({ depositType: DepositTypes.PERCENT, depositRate: 30 });
    await changes.onChangePayments([{ amount: 24, date: new Date() }]);
    await editor.settled();
    await changes.onChangeItem({ ...editor.invoice.items[0]!, rate: 80 });
    await editor.settled();
    await changes.onChangeItem(line('Paint', 10));
    expect(editor.invoice).toMatchObject({ total: 90, setting: { depositRate: null } });
  });

  it('leave a deposit alone that is asked for after a first payment', async () => {
    const { editor, changes } = openEditor();
    await changes.onChangeItem(line('Work', 100));
    await changes.onChangePayments([{ amount: 20, date: new Date() }]);
    changes.onChangeDeposit({ depositType: DepositTypes.PERCENT, depositRate: 50 });
    expect(editor.invoice.setting?.depositRate).toBe(50);
  });

  it('follow the payments that the backend keeps', async () => {
    const { editor, changes, stored } = openEditor();
    await changes.onChangeItem(line('Work', 100));
    await editor.settled();
    withBackendPayments();
    const payments = [{ amount: 100, date: new Date(), paymentMethod: 'cash' }];
    backend.find.mockResolvedValue(inBackend({ payments }));
    await editor.handleSave();
    expect(stored()?.payments).toMatchObject([{ amount: 100, paymentMethod: 'cash' }]);
  });

  it('are stored although the backend can’t be reached', async () => {
    withBackendPayments();
    const log = vi.spyOn(console, 'log').mockReturnValue(undefined);
    backend.find.mockRejectedValue(new Error('offline'));
    const { editor, changes, stored } = openEditor();
    await changes.onChangeItem(line('Work', 100));
    await editor.settled();
    expect(stored()?.total).toBe(100);
    expect(log).toHaveBeenCalledWith('Error updating payments and deposit', expect.any(Error));
  });

  it.each([
    ['the document', 'Query'],
    ['its payments', 'Cloud'],
  ])('are stored at once, though the backend never answers about %s', async (_, silent) => {
    const { editor, changes, stored } = openEditor();
    withBackendPayments();
    backend.find.mockResolvedValue(undefined);
    await editor.handleSave();
    const { remoteId } = editor.invoice;
    const payments = [{ amount: 30, date: new Date(), paymentMethod: 'cash' }];
    const known = { remoteId: 'known', objectId: 'known', invoiceRemoteId: remoteId, amount: 10 };
    realm().write(writer =>
      writer.upsert(RPayment, { ...known, date: new Date(), deleted: false, updated: new Date() }),
    );
    const never = new Promise<never>(() => undefined);
    backend.find.mockReturnValue(
      silent === 'Query' ? never : Promise.resolve(inBackend({ payments })),
    );
    vi.spyOn(Parse.CoreManager.getCloudController(), 'run').mockReturnValue(never);
    vi.spyOn(console, 'log').mockReturnValue(undefined);
    vi.useFakeTimers();
    for (const code of ['Work', 'Paint']) {
      void changes.onChangeItem(line(code, 100));
      await vi.advanceTimersByTimeAsync(0);
      expect(stored()?.items.at(-1)).toMatchObject({ code });
    }
    const save = editor.handleSave();
    await vi.advanceTimersByTimeAsync(20_000);
    await save;
    vi.useRealTimers();
    expect(stored()?.total).toBe(200);
  });
});
