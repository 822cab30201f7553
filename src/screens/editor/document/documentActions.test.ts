/*
 * Runs the document actions against a test database and checks what is stored, which alerts come
 * up and which document is opened. Opening another document and syncing are mocked, so a test
 * decides what a sync brings and when. An action that waits for an answer has to be started
 * without awaiting it: the test keeps the promise, answers the queued sheet or alert, and only
 * then awaits it, or it would hang. Many tests start the same action twice at once to hold that a
 * double tap has a single effect.
 */
import { runInAction } from 'mobx';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { actionSheetQueue } from '../../../components/actionSheet/actionSheet';
import { alertQueue } from '../../../components/dialogs/alertQueue';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { staticIntl } from '../../../i18n/staticIntl';
import { RInvoice, realm } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { deleteInvoice, getInvoiceByRemoteId, saveInvoice } from '../../../models/documents/record';
import { getSetting, setSetting } from '../../../models/settings';
import { crashReports } from '../../../platform/crashReports';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { requestSyncSeam } from '../../../seams/sync';
import { syncStore } from '../../../backend/sync/syncStore';
import { authStore } from '../../../stores/authStore';
import { markedUpPrices } from '../../../stores/markedUpPrices';
import { networkingStore } from '../../../stores/networkingStore';
import { answerAlert, line, openEditor } from '../testing';
import { createDocumentActions } from './documentActions';

// Vitest moves these mocks above the imports, so the actions get the mocked functions although
// they are imported earlier in the text.
vi.mock('../../../navigation/navigationService', () => ({
  navigateToInvoice: vi.fn<() => void>(),
}));
vi.mock('../../../backend/sync/syncStore', () => ({
  syncStore: { sync: vi.fn<() => Promise<unknown>>() },
}));

const opened = vi.mocked(navigateToInvoice);

// Clearing is enough for the navigation mock, of which only the calls matter. The sync mock is
// reset because some tests give it an implementation, even one that never resolves, which would
// leak into the next test.
beforeEach(() => {
  openTestDatabase();
  opened.mockClear();
  vi.mocked(syncStore.sync).mockReset();
});
// Takes spies on the database and the editor off even when a test fails before its own clean-up.
afterEach(() => void vi.restoreAllMocks());

/**
 * Opens an editor with one line of 100 and waits until that is stored, so that a test starts from
 * a saved document and with no save under way. The actions work on the same editor that is
 * returned, so a test can change the working copy behind them.
 */
async function openWithLine(docType: DocTypes = DocTypes.DOCTYPE_INVOICE) {
  const open = openEditor(docType);
  await open.changes.onChangeItem(line('Work', 100));
  await open.editor.settled();
  const navigation = {
    goBack: vi.fn<() => void>(),
    popToTop: vi.fn<() => void>(),
    openEmail: vi.fn<(params: object) => void>(),
  };
  return {
    ...open,
    navigation,
    actions: createDocumentActions(open.editor, navigation, () => staticIntl),
  };
}

/**
 * Documents marked as deleted count too: an estimate that a sync deletes still leaves a length of
 * 1.
 */
const documents = () => realm().all(RInvoice).toArray();
const isEstimate = ({ docType }: RInvoice) => docType === DocTypes.DOCTYPE_ESTIMATE;

/**
 * The sheet may come up only after some asynchronous work, so this polls for it before answering.
 */
async function chooseFromSheet(index: number | undefined) {
  await vi.waitFor(() => expect(actionSheetQueue.current()).toBeDefined());
  actionSheetQueue.current()?.answer(index);
}

describe('paid and unpaid', () => {
  it('records the balance with the chosen method once, however often it is tapped', async () => {
    const { actions, editor, stored } = await openWithLine();
    // Both calls start before the sheet is answered, and a single answer has to end both.
    const marking = Promise.all([
      actions.showMarkPaidActionSheet(),
      actions.showMarkPaidActionSheet(),
    ]);
    await chooseFromSheet(2);
    await marking;
    expect(stored()).toMatchObject({
      balanceDue: 0,
      payments: [{ amount: 100, paymentMethod: 'cash' }],
    });
    expect(editor.invoicePaidStatus).toBe('paid');
    // Awaited directly, which works only because taking back a cash payment asks nothing.
    await actions.handleMarkUnpaid();
    expect(stored()).toMatchObject({ balanceDue: 100, payments: [] });
  });

  it('records nothing beside what a client has paid online since the last sync', async () => {
    const { actions, editor, stored } = await openWithLine();
    // Without watching, the working copy would not follow what is written straight to the database
    // below.
    const stopWatching = editor.watch();
    const online = { amount: 100, date: new Date(1000), transactionId: 'stripe' };
    // Plays the sync: when one is requested, the client's online payment of the full 100 lands in
    // the stored document.
    const unbind = requestSyncSeam.bind(() => {
      const { remoteId } = editor.invoice;
      realm().write(writer =>
        writer.upsert(RInvoice, { remoteId, payments: [online], balanceDue: 0 }),
      );
    });
    const marking = actions.showMarkPaidActionSheet();
    // Cash is chosen all the same, yet with the balance at 0 there must be no second payment of
    // 100.
    await chooseFromSheet(2);
    await marking;
    expect(stored()).toMatchObject({ balanceDue: 0, payments: [online] });
    // Nor is that money forgotten by a single tap.
    const unmarking = actions.handleMarkUnpaid();
    await answerAlert('Cancel');
    await unmarking;
    expect(stored()).toMatchObject({ payments: [online] });
    unbind();
    stopWatching();
  });

  // Neither answer may leave a payment behind, whereas 2 records cash in the tests above.
  it.each([8, undefined])('records nothing when the sheet answers %s', async index => {
    const { actions, stored } = await openWithLine();
    const marking = actions.showMarkPaidActionSheet();
    await chooseFromSheet(index);
    await marking;
    expect(stored()?.payments).toEqual([]);
  });

  it('tells of a payment that could not be stored, and logs why', async () => {
    const { actions, editor, stored } = await openWithLine();
    const recordError = vi.spyOn(crashReports.current, 'recordError');
    const full = new Error('The disk is full');
    // Only the next save fails. The payment may reach the working copy, but the stored document
    // must not have it.
    vi.spyOn(editor, 'handleSave').mockRejectedValueOnce(full);
    await actions.handleMarkPaid('cash');
    expect(await answerAlert('OK')).toBe('An error has occurred, please try again.');
    expect(recordError).toHaveBeenCalledWith(full);
    expect(stored()?.payments).toEqual([]);
  });

  it('asks for a line first', async () => {
    const { actions, editor, stored } = await openWithLine();
    // Changes the working copy alone; the stored document still has its line. The check therefore
    // has to look at what is open.
    editor.update({ items: [] });
    await actions.handleMarkPaid('cash');
    expect(await answerAlert('OK')).toBe('Please, add an item first');
    expect(stored()?.payments).toEqual([]);
  });
});

describe('conversion', () => {
  it('makes one invoice from an estimate, closes the estimate and opens the invoice', async () => {
    // The new invoice takes the number after this one, INV0042, and the setting has to move on
    // with it.
    await setSetting(SettingKeys.InvoiceLastNo, 'INV0041');
    const { actions, editor, stored } = await openWithLine(DocTypes.DOCTYPE_ESTIMATE);
    await Promise.all([actions.makeInvoice(), actions.makeInvoice()]);
    const [invoice, ...others] = documents().filter(document => !isEstimate(document));
    expect(others).toEqual([]);
    expect(invoice).toMatchObject({
      invoiceNo: 'INV0042',
      total: 100,
      setting: { estimateId: editor.invoice.remoteId, fullyPaid: false },
    });
    // The estimate is kept and marked as fully paid, while the invoice made from it starts as
    // unpaid.
    expect(stored()).toMatchObject({ deleted: false, setting: { fullyPaid: true } });
    expect(getSetting(SettingKeys.InvoiceLastNo)).toBe('INV0042');
    expect(opened).toHaveBeenCalledExactlyOnceWith(0, invoice?.remoteId, true, 'EST0001');
    // The estimate is closed by now, so a later tap adds nothing to the estimate and its one
    // invoice.
    await actions.makeInvoice();
    expect(documents()).toHaveLength(2);
  });

  describe('of an estimate that a partner may have billed', () => {
    // Runs `during` inside the mocked sync, as the change that the sync brings. It is handed the
    // estimate's id, which is known only once the editor is open.
    const withEstimate = async (during: (estimateId: string) => unknown) => {
      const open = await openWithLine(DocTypes.DOCTYPE_ESTIMATE);
      const { remoteId } = open.editor.invoice;
      const sync = vi.mocked(syncStore.sync).mockImplementation(async () => {
        await during(remoteId);
        return {} as never;
      });
      return { ...open, remoteId, sync };
    };
    // The link to the estimate is `estimateId` in the settings. The fixed remote id lets a test
    // name this invoice.
    const storeInvoiceOf = async (estimateId: string) => {
      const invoice = defaultInvoice(DocTypes.DOCTYPE_INVOICE);
      const setting = { ...invoice.setting!, estimateId };
      await saveInvoice({ ...invoice, remoteId: 'partners', invoiceNo: 'INV0009', setting });
    };

    it('opens the invoice that comes in, and keeps what was typed', async () => {
      const { actions, editor, stored } = await withEstimate(storeInvoiceOf);
      // Not saved yet: the title has to be stored although the action ends in another document.
      editor.update({ title: 'Garden wall' });
      await Promise.all([actions.makeInvoice(), actions.makeInvoice()]);
      expect(opened).toHaveBeenCalledExactlyOnceWith(0, 'partners');
      // The estimate and the partner's invoice, with no third document made.
      expect(documents()).toHaveLength(2);
      expect(stored()).toMatchObject({ title: 'Garden wall' });
    });

    // Two documents are there at the start, so viewing leaves 2 and making another invoice gives
    // 3.
    it.each([
      ['View', 2],
      ['Make Invoice', 3],
    ])('asks when the invoice is here already (%s)', async (answer, count) => {
      const { actions, remoteId } = await withEstimate(() => undefined);
      await storeInvoiceOf(remoteId);
      const making = actions.makeInvoice();
      expect(await answerAlert(answer)).toBe('EST0001 converted to INV0009');
      await making;
      expect(documents()).toHaveLength(count);
      expect(opened).toHaveBeenCalledOnce();
    });

    it('waits for a slow network for three seconds, under a cover, and offline not at all', async () => {
      // This sync never resolves, so only the time limit can let the action go on.
      const { actions, sync } = await withEstimate(() => new Promise(() => undefined));
      // Time is faked only now, so that opening and saving the estimate run on the real clock.
      vi.useFakeTimers();
      const making = actions.makeInvoice();
      // At 2900 ms the cover is up and only the estimate exists; 200 ms later the three seconds
      // are over and the invoice can be made.
      await vi.advanceTimersByTimeAsync(2900);
      expect([networkingStore.isNetworkBlocking, documents().length]).toEqual([true, 1]);
      await vi.advanceTimersByTimeAsync(200);
      vi.useRealTimers();
      await making;
      expect([networkingStore.isNetworkBlocking, documents().length]).toEqual([false, 2]);

      // Clears the count of calls but keeps the sync that never resolves.
      sync.mockClear();
      vi.stubGlobal('navigator', { onLine: false });
      await (await openWithLine(DocTypes.DOCTYPE_ESTIMATE)).actions.makeInvoice();
      vi.unstubAllGlobals();
      // The second estimate and its invoice join the first two documents, which gives 4, without
      // one call to sync.
      expect([sync.mock.calls.length, documents().length]).toEqual([0, 4]);
    });

    it.each([
      ['the estimate was deleted', (id: string) => deleteInvoice(getInvoiceByRemoteId(id)!)],
      ['the session has ended', () => runInAction(() => void (authStore.sessionToken = ''))],
    ])('makes none when the sync finds that %s', async (_, during) => {
      // A session has to exist before the sync can end it. The store is shared between tests, so
      // the token is emptied again afterwards.
      runInAction(() => void (authStore.sessionToken = 'token'));
      const { actions } = await withEstimate(during);
      await actions.makeInvoice();
      runInAction(() => void (authStore.sessionToken = ''));
      expect(documents()).toHaveLength(1);
      expect(opened).not.toHaveBeenCalled();
    });
  });

  it('moves an invoice to the estimates without terms, payments or signing', async () => {
    // `$$` and `$&` have a special meaning in the replacement text of `String.replace`. The notes
    // hold them to make sure that a note arrives letter by letter.
    await setSetting(SettingKeys.DefaultInvoiceNote, 'Pay in $$ soon');
    await setSetting(SettingKeys.DefaultEstimateNote, 'Valid for $& days');
    const { actions, stored } = await openWithLine();
    const making = actions.makeEstimate();
    expect(await answerAlert('Confirm')).toBe('INV0001 will be converted to an estimate.');
    await making;
    // Other than an estimate, which stays after its conversion, the invoice is marked as deleted.
    expect(stored()?.deleted).toBe(true);
    const estimate = documents().find(isEstimate);
    expect(estimate).toMatchObject({
      deleted: false,
      invoiceNo: 'EST0001',
      dueDate: null,
      payments: [],
      total: 100,
      setting: { termsDay: null, comment: 'Valid for $& days' },
    });
    // The copied line needs an id of its own, or two documents would share one line.
    expect(estimate?.items[0]?.remoteId).not.toBe(stored()?.items[0]?.remoteId);
  });

  it('leaves everything as it was when it fails half-way', async () => {
    const { actions, editor, stored } = await openWithLine();
    const before = stored();
    // Kept from before the spy, which calls it with the database as `this`.
    const { write } = realm();
    let writes = 0;
    // Only the second write throws. Later ones go through, so that undoing the first can be
    // stored.
    const spy = vi.spyOn(realm(), 'write').mockImplementation(change => {
      writes += 1;
      // The invoice is marked; storing the estimate fails.
      if (writes === 2) throw new Error('full');
      return write.call(realm(), change);
    });
    const making = actions.makeEstimate();
    await answerAlert('Confirm');
    await making;
    expect(await answerAlert('OK')).toBe('An error has occurred, please try again.');
    spy.mockRestore();
    // The mark on the invoice has to be gone again, and the last estimate number must not have
    // been used up.
    expect(stored()).toEqual(before);
    expect(documents()).toHaveLength(1);
    expect(getSetting(SettingKeys.EstimateLastNo)).toBeUndefined();
    expect(editor).toMatchObject({ isLoading: false, isClosed: false });
    expect(opened).not.toHaveBeenCalled();
  });
});

describe('the whole document', () => {
  it('is copied once, with its last edit, and the copy opens', async () => {
    const { actions, changes } = await openWithLine();
    // Deliberately not awaited: the copy is asked for while this edit is still on its way, and
    // must have it, 100 + 5 = 105.
    void changes.onChangeItem(line('Late', 5));
    await Promise.all([actions.handleDuplicate(), actions.handleDuplicate()]);
    expect(documents()).toHaveLength(2);
    const copy = documents().find(({ invoiceNo }) => invoiceNo === 'INV0002');
    expect(copy).toMatchObject({ total: 105, payments: [] });
    expect(opened).toHaveBeenCalledExactlyOnceWith(0, copy?.remoteId);
  });

  it.each(['handleDuplicate', 'makeInvoice'] as const)(
    'passes on to its copy that the prices carry the payment fees (%s)',
    async action => {
      const { actions, editor } = await openWithLine(DocTypes.DOCTYPE_ESTIMATE);
      const { remoteId: lineId, rate } = editor.invoice.items[0]!;
      // The mark is remembered by line id, so it has to be passed on to the lines of the copy.
      markedUpPrices.remember([[lineId, { before: 90, after: rate! }]]);
      await actions[action]();
      // Found by exclusion, because the copy is an estimate after one action and an invoice after
      // the other.
      const copy = documents().find(({ remoteId }) => remoteId !== editor.invoice.remoteId)!;
      await vi.waitFor(() => expect(markedUpPrices.isOn(copy.items)).toBe(true));
    },
  );

  it('stays open, and the user is told, when no copy could be stored', async () => {
    const { actions } = await openWithLine();
    // Set only after the document is stored, as opening it needs working writes. The alert shows
    // the error's own message here, unlike a failed payment or conversion.
    vi.spyOn(realm(), 'write').mockImplementation(() => {
      throw new Error('The disk is full');
    });
    await actions.handleDuplicate();
    expect(await answerAlert('OK')).toBe('The disk is full');
    expect(opened).not.toHaveBeenCalled();
  });

  it('is deleted only once the user agrees, and a second tap asks nothing more', async () => {
    const { actions, navigation, stored } = await openWithLine();
    const refused = actions.handleDelete();
    expect(await answerAlert('Cancel')).toBe('Are you sure you want to delete this Invoice?');
    await refused;
    expect(stored()?.deleted).toBe(false);
    const deletion = Promise.all([actions.handleDelete(), actions.handleDelete()]);
    await answerAlert('Delete');
    await deletion;
    expect(stored()?.deleted).toBe(true);
    // The one answer settled both taps, so no second question may be waiting.
    expect(alertQueue.current()).toBeUndefined();
    // Counts the refused attempt as well, which must not have left the screen.
    expect(navigation.goBack).toHaveBeenCalledTimes(1);
  });

  it('is mailed as it was typed, also when it was never stored', async () => {
    const { editor, stored } = openEditor();
    // The check runs at the moment the mail screen opens: the document has to be stored by then,
    // not just some time later.
    const openEmail = vi.fn<(params: object) => void>(() => expect(stored()).toBeDefined());
    const navigation = { goBack: () => undefined, popToTop: () => undefined, openEmail };
    await createDocumentActions(editor, navigation, () => staticIntl).handleEmail();
    expect(openEmail).toHaveBeenCalledWith({
      invoiceRemoteId: editor.invoice.remoteId,
      docType: 0,
      emailType: 'invoice',
    });
  });
});
