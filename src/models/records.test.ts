import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { staticIntl } from '../i18n/staticIntl';
import { requestSyncSeam } from '../seams/sync';
import {
  defaultClient,
  getAllClients,
  getClientByRemoteId,
  getFilteredClients,
  saveClient,
  updateClientFromInvoiceClient,
} from './clients';
import type { RMsg } from './database';
import { openTestDatabase } from './database/testing';
import {
  defaultExpense,
  getAllExpenses,
  getExpenseByRemoteId,
  markExpenseAsReviewed,
  saveExpense,
} from './expenses';
import {
  createItemFromInvoiceItem,
  defaultItem,
  getFilteredItems,
  getItemByRemoteId,
  saveItem,
} from './items';
import {
  fixMsgStatusSending,
  getMsgsBeingSent,
  getMsgByRemoteId,
  getMsgsByInvoiceRemoteId,
  localizedSentStatus,
  saveMsg,
  saveToRealm,
} from './messages';

const sync = vi.fn<() => void>();
beforeEach(() => {
  openTestDatabase();
  sync.mockClear();
  requestSyncSeam.bind(sync);
});
afterEach(() => void vi.useRealTimers());

const updated = new Date(1000);

describe('the client book', () => {
  it('stores trimmed names, refuses a client without a date and then asks for no sync', async () => {
    await expect(saveClient({ ...defaultClient(), updated: undefined })).rejects.toThrow('updated');
    expect(sync).not.toHaveBeenCalled();
    const client = { ...defaultClient(), updated, billingName: ' Acme Ltd ' };
    await saveClient(client);
    expect(client.billingName).toBe('Acme Ltd');
    expect(sync).toHaveBeenCalledTimes(1);
  });

  it('finds names in any letter case, in their order, up to the limit', async () => {
    for (const billingName of ['Hannah', 'JOANNA', 'Bob', 'Anne', null]) {
      await saveClient({ ...defaultClient(), updated, billingName });
    }
    const names = (limit: number) => getFilteredClients('ann', limit).map(c => c.billingName);
    expect(names(50)).toEqual(['Anne', 'Hannah', 'JOANNA']);
    expect(names(2)).toEqual(['Anne', 'Hannah']);
  });

  it('takes over what a document’s client says, emptied fields included', async () => {
    const stored = await saveClient({
      ...defaultClient(),
      updated,
      email: 'a@b.c',
      phone: '1',
      contact: 'Sue',
      deleted: true,
    });
    const clientRemoteId = stored.remoteId;
    updateClientFromInvoiceClient({ remoteId: 'block', clientRemoteId, name: 'New', email: '' });
    expect(getClientByRemoteId(clientRemoteId)).toMatchObject({
      billingName: 'New',
      email: '',
      phone: null,
      contact: 'Sue',
      deleted: true,
    });
    expect(getAllClients().length).toBe(0);

    // The document is older than the number in the book.
    const old = { remoteId: 'block', clientRemoteId, name: 'New', phone: '0' };
    await saveClient({ ...getClientByRemoteId(clientRemoteId)!, phone: '2' });
    updateClientFromInvoiceClient({ ...old, address1: 'Elm Street 1' }, old);
    expect(getClientByRemoteId(clientRemoteId)).toMatchObject({
      phone: '2',
      billingAddress1: 'Elm Street 1',
    });

    sync.mockClear();
    updateClientFromInvoiceClient({ remoteId: 'block', clientRemoteId: 'unknown' });
    updateClientFromInvoiceClient({ remoteId: 'block' });
    expect(sync).not.toHaveBeenCalled();
  });
});

describe('the catalogue', () => {
  it('keeps a document’s line as an item, without how it was taxed', async () => {
    const line = { remoteId: 'line', rate: 12.5, taxable: false, code: 'Labour', unit: 'h' };
    const item = createItemFromInvoiceItem({ ...line, taxRate: 20, quantity: 3 });
    expect(item).toMatchObject({ rate: 12.5, taxable: false, code: 'Labour', unit: 'h' });
    expect(item.remoteId).not.toBe('line');
    expect(item).not.toHaveProperty('taxRate');
    expect(createItemFromInvoiceItem({ remoteId: 'empty' })).toMatchObject({
      rate: 0,
      taxable: false,
      code: '',
    });
    await saveItem(item);
    expect(getItemByRemoteId(item.remoteId)!.code).toBe('Labour');
  });

  it('finds items by name only, and refuses one without a name', async () => {
    await expect(saveItem(defaultItem())).rejects.toThrow('rate');
    for (const code of ['PIPE 15mm', 'Copper Pipe', 'Tap']) {
      await saveItem({ ...defaultItem(), code, rate: 1, description: 'for a pipe' });
    }
    expect(getFilteredItems('pipe', 50).map(item => item.code)).toEqual([
      'Copper Pipe',
      'PIPE 15mm',
    ]);
  });
});

describe('expenses', () => {
  it('are dated by the user’s own calendar', () => {
    vi.useFakeTimers({ now: new Date(2026, 11, 31, 23, 30) });
    expect(defaultExpense().purchaseDate).toBe('2026-12-31');
    vi.setSystemTime(new Date(2026, 11, 31, 0, 30));
    expect(defaultExpense().purchaseDate).toBe('2026-12-31');
  });

  it('remember that the receipt’s reading was looked at, also after the save that follows', async () => {
    const ocr = { status: 'processed', statusUpdatedAt: updated };
    const { remoteId } = await saveExpense({ ...defaultExpense(), updated, ocr });
    const edited = getExpenseByRemoteId(remoteId)!;
    markExpenseAsReviewed(edited);
    expect(getExpenseByRemoteId(remoteId)).toMatchObject({ updated, ocr: { status: 'processed' } });
    await saveExpense({ ...edited, description: 'Fuel', deleted: true });
    expect(getExpenseByRemoteId(remoteId)!.ocr!.reviewedAt).toBeInstanceOf(Date);
    expect(getAllExpenses().length).toBe(0);
  });
});

describe('messages', () => {
  const message = (remoteId: string, eventType?: string, more: Partial<RMsg> = {}): RMsg => ({
    remoteId,
    updated,
    deleted: false,
    sendTime: 1,
    invoiceRemoteId: 'doc"',
    status: eventType ? { eventType, eventTime: updated } : null,
    ...more,
  });

  it('that were being sent when the app stopped have failed', async () => {
    await saveToRealm('RMsg', [
      message('a', 'sending'),
      message('b', 'sending', { deleted: true }),
      message('c', 'sent'),
      message('d'),
    ]);
    await saveMsg(message('delivered', 'sending'));
    const stuck = getMsgsBeingSent();
    // The first sync brings what the backend knows.
    await saveMsg(message('delivered', 'delivered'));
    const fixed = await fixMsgStatusSending(stuck);
    expect(fixed.map(({ remoteId }) => remoteId)).toEqual(['a']);
    expect(getMsgByRemoteId('a')!.status).toMatchObject({
      eventType: 'failed_to_send',
      desc: 'Response from server never received',
    });
    expect(getMsgByRemoteId('a')!.updated).not.toEqual(updated);
    expect(getMsgByRemoteId('b')!.status!.eventType).toBe('sending');
    expect(sync).not.toHaveBeenCalled();
  });

  it('of a document come newest first', async () => {
    await saveMsg(message('old', 'sent'));
    await saveMsg(message('new', 'sent', { sendTime: 2 }));
    await saveMsg(message('other', 'sent', { invoiceRemoteId: 'doc' }));
    expect(getMsgsByInvoiceRemoteId('doc"').map(({ remoteId }) => remoteId)).toEqual([
      'new',
      'old',
    ]);
  });

  it.each([
    ['failed_to_send', 0, 'Failed to Send'],
    ['version_saved_manual', 0, 'Invoice Version Saved'],
    ['version_saved_manual', 1, 'Estimate Version Saved'],
    ['queued', 0, undefined],
    ['toString', 0, undefined],
    ['', 0, undefined],
  ])('are labelled: %s of type %i is %s', (status, docType, label) => {
    expect(localizedSentStatus(staticIntl, status, docType)).toBe(label);
  });
});
