import { runInAction } from 'mobx';
import { beforeEach, expect, it, vi } from 'vitest';
import type { RMsg } from '../models/database';
import { openTestDatabase } from '../models/database/testing';
import { getInvoiceByRemoteId } from '../models/documents/record';
import { notifications } from '../platform/notifications';
import { handleNewMsg, handleOwnMsg, handleSignedEstimate, onNotification } from './notifications';
import { saveDocument } from '../models/documents/testing';
import { app } from '../stores/appStore';

vi.mock('../seams/startupFired', () => ({
  startupFired: Promise.resolve(),
  markStartupFired() {},
}));

const { newsStart, sync, authStore, trueTimeOf } = vi.hoisted(() => ({
  trueTimeOf: vi.fn((time: Date) => time),
  newsStart: vi.fn(async () => 1000),
  sync: vi.fn(async () => ({})),
  authStore: { isAuthenticated: true, sessionToken: 'r:1' },
}));
vi.mock('../backend/sync/syncStore', () => ({
  syncStore: { getNewsStart: newsStart, sync, waitForSyncProcess: () => undefined },
}));
vi.mock('../backend/sync/engine', () => ({ trueTimeOf }));
vi.mock('../stores/authStore', () => ({ authStore }));

const show = vi.spyOn(notifications, 'show');
const openHistory = vi.fn();
const setInitialized = (isInitialized: boolean) =>
  runInAction(() => {
    app.initialized = isInitialized;
  });
beforeEach(() => {
  openTestDatabase();
  vi.clearAllMocks();
  newsStart.mockResolvedValue(1000);
  authStore.isAuthenticated = true;
  setInitialized(true);
});

const message = (invoiceRemoteId: string, eventType: string, time: number) =>
  ({
    invoiceRemoteId,
    to: 'ada@example.com',
    status: { eventType, eventTime: new Date(time) },
  }) as RMsg;
const statusOf = (remoteId: string) => getInvoiceByRemoteId(remoteId)?.localSentStatus?.name;

it('tells once of an opened document, and opens its history at a tap', async () => {
  const { remoteId } = await saveDocument({ invoiceNo: 'INV0007', docType: 0, client: null });
  await handleNewMsg(message(remoteId, 'opened', 2000));
  await handleNewMsg(message(remoteId, 'opened', 2000));
  expect(show).toHaveBeenCalledOnce();
  const notice = show.mock.calls[0]![0];
  expect(notice.message).toBe('Your invoice (INV0007) has been read by ada@example.com');

  await onNotification({ ...notice, wasTapped: false }, openHistory);
  expect(openHistory).not.toHaveBeenCalled();
  await onNotification({ ...notice, wasTapped: true }, openHistory);
  expect(openHistory).toHaveBeenCalledWith(0, remoteId);
});

it('keeps the tap that opened the app until it is read who is signed in', async () => {
  authStore.isAuthenticated = false;
  setInitialized(false);
  const notice = { id: '1400', data: { remoteId: 'a', docType: 0 }, wasTapped: true };
  const handled = onNotification(notice, openHistory);
  await new Promise(resolve => setTimeout(resolve));
  authStore.isAuthenticated = true;
  setInitialized(true);
  await handled;
  expect(openHistory).toHaveBeenCalledWith(0, 'a');
});

it('lets no older event of another recipient hide a newer one, and shows old stories nowhere', async () => {
  const { remoteId } = await saveDocument();
  await handleNewMsg(message(remoteId, 'opened', 999));
  expect(statusOf(remoteId)).toBeUndefined();
  await handleNewMsg(message(remoteId, 'delivered', 3000));
  await handleNewMsg(message(remoteId, 'dropped', 2000));
  expect(statusOf(remoteId)).toBe('delivered');
  expect(show).not.toHaveBeenCalled();

  newsStart.mockResolvedValue(0);
  await handleNewMsg(message(remoteId, 'opened', 4000));
  expect(statusOf(remoteId)).toBe('delivered');
});

it('tells of a failed sending also where the clock of the device is behind', async () => {
  newsStart.mockResolvedValue(1_000_000);
  const { remoteId } = await saveDocument();
  await handleOwnMsg(message(remoteId, 'failed_to_send', 2000));
  expect(show).toHaveBeenCalledWith(expect.objectContaining({ title: 'Sending Failed' }));
});

it('tells that an e-mail was read also where the clock of the device that sent it is ahead', async () => {
  const { remoteId } = await saveDocument();
  trueTimeOf.mockReturnValueOnce(new Date(2000));
  await handleOwnMsg(message(remoteId, 'sent', 300_000));
  await handleNewMsg(message(remoteId, 'opened', 60_000));
  expect(statusOf(remoteId)).toBe('opened');
  expect(show).toHaveBeenCalledOnce();
});

it('tells of a signature once, whatever else changes in the estimate', async () => {
  const setting = { remoteId: 's', estimateSignedAt: new Date(2000), estimateSignedText: 'Ada' };
  const signed = { remoteId: 'est', docType: 1, invoiceNo: 'EST0001', setting } as never;
  await handleSignedEstimate(signed);
  await saveDocument(signed);
  await handleSignedEstimate(signed);
  expect(show).toHaveBeenCalledOnce();
});

it('does what the backend asks, and nothing for those who are signed out', async () => {
  const push = (data: object) =>
    onNotification({ data: { ...data }, wasTapped: false }, openHistory);
  await push({ pushType: '4', full: true });
  expect(sync).toHaveBeenCalledWith(true);
  await push({ pushType: 'constructor' });
  authStore.isAuthenticated = false;
  await push({ pushType: 4 });
  expect(sync).toHaveBeenCalledOnce();
});
