import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { DepositTypes, DocTypes, PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { defaultClient, getClientByRemoteId, saveClient } from '../../../models/clients';
import { type RClient, type RInvoicePhoto, realm } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { getAllItems } from '../../../models/items';
import * as items from '../../../models/items';
import { defaultPhoto, getPhotoByRemoteId, savePhoto } from '../../../models/photos';
import { setSetting } from '../../../models/settings';
import { setAccounts } from '../../../payments/kit/sampleAccounts';
import { markedUpPrices } from '../../../stores/markedUpPrices';
import { answerAlert, line, openEditor } from '../testing';

beforeEach(() => void openTestDatabase());
afterEach(() => void vi.restoreAllMocks());

const bookClient = async (fields: Partial<RClient>) =>
  (await saveClient({ ...defaultClient(), updated: new Date(1000), ...fields })) as RClient;

describe('lines', () => {
  it('are added, replaced and reordered, and the stored totals follow', async () => {
    const { changes, editor, stored, completeGuideStep } = openEditor();
    const [door, lock] = [line('Door', 100, { quantity: null }), line('Lock', 20)];
    await changes.onChangeItem(door);
    await changes.onChangeItem(lock);
    await changes.onChangeItem({ ...lock, rate: 25 });
    changes.onSaveItemOrder([...editor.invoice.items].reverse());
    await editor.settled();
    expect(stored()).toMatchObject({
      total: 125,
      balanceDue: 125,
      items: [
        { code: 'Lock', rate: 25 },
        { code: 'Door', quantity: 1 },
      ],
    });
    expect(completeGuideStep).toHaveBeenCalledTimes(3);
  });

  it('are safe in the document even when the item book can’t take them', async () => {
    vi.spyOn(items, 'saveItem').mockRejectedValue(new Error('full'));
    const { changes, editor, stored } = openEditor();
    await changes.onChangeItem(line('Door', 100), true);
    await editor.settled();
    expect(stored()).toMatchObject({ total: 100, items: [{ code: 'Door' }] });
    expect(await answerAlert('OK')).toBe('full');
    expect(getAllItems()).toHaveLength(0);
  });

  it('are no silent loss on a full phone, and are stored with the next change', async () => {
    const { changes, editor, stored } = openEditor();
    const full = vi.spyOn(realm(), 'write').mockImplementation(() => {
      throw new Error('database or disk is full');
    });
    await changes.onChangeItem(line('Door', 100));
    expect(await answerAlert('OK')).toBe('database or disk is full');
    full.mockRestore();
    await changes.onChangeItem(line('Lock', 20));
    await editor.settled();
    expect(stored()).toMatchObject({ total: 120, items: [{ code: 'Door' }, { code: 'Lock' }] });
  });

  it('go only once the user agrees, and close their own screen', async () => {
    const { changes, editor, goBack } = openEditor();
    const door = line('Door', 100);
    await changes.onChangeItem(door);
    void changes.onDeleteItem(door, true);
    expect(await answerAlert('Cancel')).toBe("Are you sure you want to delete 'Door'");
    expect(editor.invoice.items).toHaveLength(1);
    const deletion = changes.onDeleteItem(door, true);
    await answerAlert('Delete');
    await deletion;
    expect(editor.invoice).toMatchObject({ items: [], total: 0 });
    expect(goBack).toHaveBeenCalledTimes(1);
  });
});

describe('the client', () => {
  it('comes from the book with a key of its own and keeps the shipping details', async () => {
    const { changes, editor } = openEditor();
    editor.update({ client: { remoteId: 'old', name: 'Old', shipVia: 'Boat' } });
    const acme = await bookClient({ billingName: 'Acme', billingAddress1: 'Main St 1' });
    changes.onSelectClient(acme);
    const { client } = editor.invoice;
    expect(client).toMatchObject({ name: 'Acme', address1: 'Main St 1', shipVia: 'Boat' });
    expect(client).toMatchObject({ clientRemoteId: acme.remoteId });
    expect(client?.remoteId).not.toBe('old');
  });

  it('takes its edits back to the book, trimmed', async () => {
    const { changes, editor } = openEditor();
    const acme = await bookClient({ billingName: 'Acme', phone: '1' });
    changes.onSelectClient(acme);
    changes.onChangeClient({ ...editor.invoice.client!, name: ' Acme Ltd ', phone: null });
    expect(editor.invoice.client?.name).toBe('Acme Ltd');
    await vi.waitFor(() =>
      expect(getClientByRemoteId(acme.remoteId)).toMatchObject({
        billingName: 'Acme Ltd',
        phone: null,
      }),
    );
  });

  it('leaves the document but not the book', async () => {
    const { changes, editor, stored } = openEditor();
    const acme = await bookClient({ billingName: "O'Neil" });
    changes.onSelectClient(acme);
    const removal = changes.onDeleteClient(false);
    expect(await answerAlert('Remove')).toBe("Are you sure you want to remove 'O'Neil'?");
    await removal;
    await editor.settled();
    expect(stored()?.client).toBeNull();
    expect(getClientByRemoteId(acme.remoteId)?.deleted).toBe(false);
  });
});

describe('document details', () => {
  const info = {
    invoiceNumber: 'A7',
    invoiceDate: '2024-01-31T23:30:00',
    invoiceTerms: 30,
    invoiceDueDate: '2024-03-01',
    poNumber: null,
  };

  it.each([
    { docType: DocTypes.DOCTYPE_INVOICE, dueDate: '2024-03-01', termsDay: 30 },
    { docType: DocTypes.DOCTYPE_ESTIMATE, dueDate: null, termsDay: null },
  ])('of kind $docType get due date $dueDate', async ({ docType, dueDate, termsDay }) => {
    const { changes, editor, stored } = openEditor(docType);
    changes.onChangeInvoiceInfo(info);
    await editor.settled();
    expect(stored()).toMatchObject({
      invoiceNo: 'A7',
      invoiceDate: '2024-01-31',
      dueDate,
      setting: { termsDay },
    });
  });

  it('take a note without touching what was set meanwhile', () => {
    const { changes, editor } = openEditor();
    const opened = { ...editor.invoice.setting, saveAsDefault: true };
    changes.setInvoiceFeesType(PassingFeesType.SURCHARGE);
    changes.onChangeNotes({ ...opened, comment: 'Thanks' });
    expect(editor.invoice.setting).toMatchObject({ comment: 'Thanks', feesType: 1 });
    expect(editor.invoice.setting).not.toHaveProperty('saveAsDefault');
  });

  it('don’t store a new document when only the fees type follows the account', async () => {
    const { changes, editor, stored } = openEditor();
    changes.setInvoiceFeesType(PassingFeesType.SURCHARGE);
    await editor.settled();
    expect(stored()).toBeUndefined();
    await editor.handleSave();
    expect(stored()?.setting?.feesType).toBe(1);
  });
});

describe('money', () => {
  it('keeps only what belongs to the kind of deposit, and clears it whole', async () => {
    const { changes, editor, stored } = openEditor();
    await changes.onChangeItem(line('Work', 200));
    changes.onChangeDeposit({
      depositType: DepositTypes.PERCENT,
      depositRate: 20,
      depositAmount: 5,
    });
    expect(editor.invoice.setting).toMatchObject({
      depositType: 1,
      depositRate: 20,
      depositAmount: null,
    });
    await editor.settled();
    changes.resetDeposit();
    await editor.settled();
    expect(stored()?.setting).toMatchObject({
      depositType: null,
      depositRate: null,
      depositAmount: null,
    });
  });

  it('answers a changed payment with the recomputed document', async () => {
    const { changes } = openEditor();
    await changes.onChangeItem(line('Work', 200));
    const paid = await changes.onChangePayments([{ amount: 50, date: new Date() }]);
    expect(paid).toMatchObject({ balanceDue: 150, total: 200 });
  });

  it('raises the prices once by the fees of whichever provider takes the payment', async () => {
    const { changes, editor } = openEditor();
    const isMarkedUp = () => markedUpPrices.isOn(editor.invoice.items);
    const work = line('Work', 100);
    await changes.onChangeItem(work);
    // An account that takes another currency can't be paid through, whatever its fees.
    const tenPercent = { percentage: 10, fixedAmount: 0 };
    const other = { paypalPrimaryCurrency: 'EUR' };
    setAccounts({ paypal: 'accepting', morePaypal: other, moreStripe: { stripeFees: tenPercent } });
    changes.onAddingMarkupFees();
    expect([editor.invoice.total, isMarkedUp()]).toEqual([100, false]);
    setAccounts({
      paypal: 'accepting',
      morePaypal: other,
      stripe: 'accepting',
      moreStripe: { stripeFees: tenPercent },
    });
    changes.onAddingMarkupFees();
    expect([editor.invoice.total, isMarkedUp()]).toEqual([111.11, true]);

    // A later line has no fees yet, and the first one doesn't get them twice.
    const paint = line('Paint', 200);
    await changes.onChangeItem(paint);
    expect(isMarkedUp()).toBe(false);
    changes.onAddingMarkupFees();
    expect(editor.invoice.items.map(({ rate }) => rate)).toEqual([111.11, 222.22]);
    await changes.onChangeItem({ ...work, rate: 50 });
    expect(isMarkedUp()).toBe(false);
    setAccounts({});
  });

  it('lets clients carry the fees in the prices or on top of them, never both', async () => {
    const { changes, editor } = openEditor();
    const fees = () => [editor.invoice.total, editor.invoice.setting?.feesType];
    setAccounts({ stripe: 'accepting', moreStripe: { stripeFees: { percentage: 10 } } });
    await setSetting(SettingKeys.PaymentAlwaysAddSurcharge, true);
    await changes.onChangeItem(line('Work', 100));
    changes.onAddingMarkupFees();
    changes.setInvoiceFeesType(PassingFeesType.SURCHARGE);
    expect(fees()).toEqual([100, PassingFeesType.SURCHARGE]);
    changes.onAddingMarkupFees();
    expect(fees()).toEqual([111.11, PassingFeesType.MARKUP]);

    // What an estimate has promised stays when it becomes an invoice.
    await editor.settled();
    const converted = openEditor(DocTypes.DOCTYPE_INVOICE, editor.invoice.remoteId);
    await converted.changes.followAccountFeesType();
    expect(converted.editor.invoice).toMatchObject({
      total: 111.11,
      setting: { feesType: PassingFeesType.MARKUP },
    });

    for (const [paid, open] of [
      [111.11, 0],
      [50, 50],
    ] as const) {
      await changes.onChangePayments([{ amount: paid, date: new Date() }]);
      changes.setInvoiceFeesType(PassingFeesType.SURCHARGE);
      expect(editor.invoice.balanceDue).toBe(open);
    }
    setAccounts({});
  });

  it('surcharges a new document as the account does, until somebody decides otherwise for it', async () => {
    const { changes, editor } = openEditor();
    const feesType = () => editor.invoice.setting?.feesType;
    await setSetting(SettingKeys.PaymentAlwaysAddSurcharge, true);
    await changes.followAccountFeesType();
    expect(feesType()).toBe(PassingFeesType.SURCHARGE);
    changes.setInvoiceFeesType(PassingFeesType.MARKUP);
    await changes.followAccountFeesType();
    expect(feesType()).toBe(PassingFeesType.MARKUP);
  });
});

describe('photos', () => {
  const link = (remoteId: string, more: Partial<RInvoicePhoto> = {}): RInvoicePhoto => ({
    remoteId,
    photoRemoteId: `photo of ${remoteId}`,
    name: '',
    description: '',
    ...more,
  });

  it('keep their order, and take nothing that the form alone knows', () => {
    const { changes, editor } = openEditor();
    for (const id of ['a', 'b', 'c', 'b']) changes.onAddPhoto(link(id));
    changes.onChangePhoto({ ...link('b', { name: 'Gate' }), photoChanged: true } as RInvoicePhoto);
    expect(editor.invoice.photos).toEqual([link('a'), link('b', { name: 'Gate' }), link('c')]);
  });

  it('are named by their place when they have no name, and their picture goes with them', async () => {
    const photo = await savePhoto(defaultPhoto());
    const { changes, editor } = openEditor();
    changes.onAddPhoto(link('a'));
    const second = link('b', { photoRemoteId: photo.remoteId });
    changes.onAddPhoto(second);
    const deletion = changes.onDeletePhoto(second, false);
    expect(await answerAlert('Delete')).toBe("Are you sure you want to delete photo 'Photo #2'?");
    await deletion;
    expect(editor.invoice.photos).toHaveLength(1);
    expect(getPhotoByRemoteId(photo.remoteId)?.deleted).toBe(true);
  });
});
