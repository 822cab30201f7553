import { afterAll, beforeEach, expect, it, vi } from 'vitest';
import { startTestBackend } from '../../../../local-backend/testing.mjs';

const backend = await startTestBackend();
// Read once, while the modules load.
process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
const { Parse } = await import('../../../backend/parse');
const { initializeParse, setSessionToken } = await import('../../../backend/session');
const { getParseObjectWithServerData } = await import('../../../backend/records/fetch');
const {
  addDeposit,
  addHistoricalPayment,
  addUpcomingPayment,
  getPaymentsFromParse,
  updateDeposit,
} = await import('../../../backend/paymentFunctions');
const { loadOwedPayments, loadPayments } = await import('../../../backend/loadPayments');
const { COVERED_CALL } = await import('../../../backend/withTimeout');
const { flagsmith } = await import('../../../diagnostics/flags');
const { sessionStateSeam } = await import('../../../seams/session');
const { ensureInvoiceInSync, ensureInvoiceInSyncSeam } = await import('../../../seams/sync');
const { openTestDatabase } = await import('../../../models/database/testing');
const { RInvoice, realm } = await import('../../../models/database');
const { invoiceModel } = await import('../../../backend/sync/syncedModels');
const { getInvoicePaidStatus } = await import('../../../models/documents/paidStatus');
const { markInvoicePaid, markInvoiceUnpaid } = await import('./markPaid');
const { getCompletedPayments } = await import('../../../models/documents/payments');
const { getInvoiceByRemoteId, saveInvoice } = await import('../../../models/documents/record');
const { calculate, updateTotals } = await import('../../../models/documents/totals');

const setTimer = globalThis.setTimeout;
const session = { sessionToken: '', loginEmail: '' };
initializeParse();
sessionStateSeam.bind(() => session);
vi.spyOn(flagsmith, 'hasFeature').mockImplementation(name => name === 'partial_payments_mobile');

/** Pushes what the server lacks and takes over what it has newer, as a sync does. */
ensureInvoiceInSyncSeam.bind(async remoteId => {
  const local = getInvoiceByRemoteId(remoteId)!;
  let server = (await getParseObjectWithServerData(remoteId, 'Invoice'))?.parseObject;
  if (!server || server.get('updated') < local.updated.getTime()) {
    server = await (await invoiceModel.updateParseFromRealm(local, server))!.save();
  }
  const record = await invoiceModel.updateRealmFromParse(local, server);
  realm().write(writer => {
    writer.confirm(RInvoice, local);
    writer.receive(RInvoice, { record: record! });
  });
});

beforeEach(async () => {
  openTestDatabase();
  session.sessionToken = await backend.newGuest();
  await setSessionToken(session.sessionToken);
});
afterAll(() => backend.stop());

async function storedInvoice() {
  const now = new Date();
  return saveInvoice(
    updateTotals({
      remoteId: crypto.randomUUID(),
      updated: now,
      createDate: now,
      deleted: false,
      docType: 0,
      items: [{ remoteId: 'line', rate: 80.05, taxable: false }],
      photos: [],
      payments: [],
    }),
  );
}

it('records a payment once when its answer gets lost and the user tries again', async () => {
  const { remoteId } = await storedInvoice();
  await ensureInvoiceInSync(remoteId);
  const ask = globalThis.fetch;
  let isBroken = false;
  const fetched = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
    const reply = isBroken ? undefined : await ask(url, request);
    isBroken ||= String(url).endsWith('addHistoricalPayments');
    if (!reply || isBroken) throw new TypeError('Failed to fetch');
    return reply;
  });
  const pay = () =>
    addHistoricalPayment({
      remoteInvoiceId: remoteId,
      payment: { paymentMode: 2, paymentValue: 20, amount: 20, date: new Date() },
    });
  await expect(pay()).rejects.toThrow('Failed to fetch');
  fetched.mockRestore();
  await pay();
  expect(await getPaymentsFromParse(remoteId)).toHaveLength(1);

  // Whoever sees it and records another one means it.
  await loadPayments(remoteId);
  await pay();
  expect(await getPaymentsFromParse(remoteId)).toHaveLength(2);
});

it('takes no other payment for the one whose request failed', async () => {
  const { remoteId } = await storedInvoice();
  await ensureInvoiceInSync(remoteId);
  const plan = { remoteInvoiceId: remoteId, paymentMode: 1, paymentValue: 20 };
  const pay = () =>
    addHistoricalPayment({
      remoteInvoiceId: remoteId,
      payment: { paymentMode: 2, paymentValue: 20, amount: 20, date: new Date() },
    });
  await pay();
  await addDeposit(plan);

  const ask = globalThis.fetch;
  const failing = vi.spyOn(globalThis, 'fetch').mockImplementation((url, request) => {
    if (/AddPayment|addHistorical/.test(String(url))) throw new TypeError('Failed to fetch');
    return ask(url, request);
  });
  await expect(pay()).rejects.toThrow('Failed to fetch');
  await expect(addUpcomingPayment(plan)).rejects.toThrow('Failed to fetch');
  failing.mockRestore();
  await pay();
  await addUpcomingPayment(plan);
  expect(await getPaymentsFromParse(remoteId)).toHaveLength(4);
});

it('asks what became of a change when its connection died silently', async () => {
  const { remoteId } = await storedInvoice();
  await ensureInvoiceInSync(remoteId);
  const plan = { remoteInvoiceId: remoteId, paymentMode: 1, paymentValue: 20 };
  const ask = globalThis.fetch;
  const unanswered: (AbortSignal | null | undefined)[] = [];
  let endWait: () => void = () => undefined;
  const dying = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
    const reply = await ask(url, request);
    if (!/AddPayment|UpdatePayment/.test(String(url))) return reply;
    unanswered.push(request?.signal);
    endWait();
    return new Promise<never>(() => undefined);
  });
  // Nobody has half a minute: the time is up as soon as the backend has done it.
  const waiting = vi.spyOn(globalThis, 'setTimeout').mockImplementation(((
    work: () => void,
    delay?: number,
    ...more: unknown[]
  ) => {
    if (delay === COVERED_CALL) endWait = work;
    return setTimer(work, delay, ...more);
  }) as typeof setTimeout);
  await addDeposit(plan);
  await loadPayments(remoteId);
  const [deposit] = await getPaymentsFromParse(remoteId);
  await updateDeposit({ objectId: deposit!.objectId!, paymentMode: 1, paymentValue: 30 });
  waiting.mockRestore();
  dying.mockRestore();
  expect(await getPaymentsFromParse(remoteId)).toMatchObject([{ paymentValue: 30 }]);
  // On a connection that comes back, they must not arrive once more beside the next try.
  expect(unanswered.map(signal => signal?.aborted)).toEqual([true, true]);
});

it('lets a sync go on when the backend never answers about payments', async () => {
  const ask = vi
    .spyOn(Parse.CoreManager.getCloudController(), 'run')
    .mockReturnValue(new Promise<never>(() => undefined));
  vi.spyOn(console, 'log').mockReturnValueOnce(undefined);
  vi.useFakeTimers();
  const isOver = vi.fn<() => void>();
  void loadPayments('silent').then(isOver);
  await vi.advanceTimersByTimeAsync(30_000);
  vi.useRealTimers();
  ask.mockRestore();
  expect(isOver).toHaveBeenCalledOnce();
});

it('counts a payment that another device recorded in the next totals', async () => {
  const { remoteId } = await storedInvoice();
  const payElsewhere = (amount: number) =>
    addHistoricalPayment({
      remoteInvoiceId: remoteId,
      payment: { paymentMode: 2, paymentValue: amount, amount, date: new Date() },
    });
  await ensureInvoiceInSync(remoteId);
  await payElsewhere(10);
  await loadPayments(remoteId);
  await payElsewhere(30);
  // The document still comes in when the line fails just after it; its payments do with the next sync.
  const ask = vi
    .spyOn(Parse.CoreManager.getCloudController(), 'run')
    .mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await ensureInvoiceInSync(remoteId);
  ask.mockRestore();
  await loadOwedPayments();
  expect(updateTotals(getInvoiceByRemoteId(remoteId)!).balanceDue).toBe(40.05);
});

it('marks an invoice that the backend has never seen paid, and unpaid again', async () => {
  const invoice = await storedInvoice();

  const paid = await markInvoicePaid(invoice, 'cash');
  expect(getInvoicePaidStatus(paid)).toBe('paid');
  expect(getCompletedPayments(invoice.remoteId).toArray()).toMatchObject([
    { amount: 80.05, method: 'cash', invoiceRemoteId: invoice.remoteId },
  ]);
  expect(calculate(paid).balance.toNumber()).toBe(0);

  const unpaid = await markInvoiceUnpaid(paid);
  expect(getInvoicePaidStatus(unpaid)).toBe('unpaid');
  expect(getCompletedPayments(invoice.remoteId).length).toBe(0);
  expect(calculate(unpaid).balance.toNumber()).toBe(80.05);
});
