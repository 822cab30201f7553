import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { RClient, RInvoice } from '../models/database';
import type { ShareFile } from '../platform/shareFile.types';
import type { TextMessages } from '../platform/textMessages.types';
import { type AppBackend, startAppBackend } from '../backend/testing';
import { saveDocument } from '../models/documents/testing';

const { shareFile, printFile, textMessages } = vi.hoisted(() => ({
  shareFile: vi.fn<ShareFile>(),
  printFile: vi.fn<(path: string) => Promise<void>>(),
  textMessages: {
    canSend: vi.fn<TextMessages['canSend']>(),
    chooseApp: vi.fn<TextMessages['chooseApp']>(),
    write: vi.fn<TextMessages['write']>(),
  },
}));
vi.mock('../platform/shareFile', () => ({ shareFile }));
vi.mock('../platform/printFile', () => ({ printFile }));
vi.mock('../platform/textMessages', () => ({ textMessages }));

let backend: AppBackend;
let session: string;
let actions: typeof import('./exportActions');
let exportSms: typeof import('./exportSms').exportSms;
let exportCsv: typeof import('./csvExports');
let staticIntl: typeof import('../i18n/staticIntl').staticIntl;
let networkingStore: typeof import('../stores/networkingStore').networkingStore;
const alerts: string[] = [];
const ownEvents = async (name: string) =>
  (await backend.events()).filter(event => event.session === session && event.name === name);

beforeAll(async () => {
  backend = await startAppBackend();
  actions = await import('./exportActions');
  ({ exportSms } = await import('./exportSms'));
  exportCsv = await import('./csvExports');
  ({ staticIntl } = await import('../i18n/staticIntl'));
  ({ networkingStore } = await import('../stores/networkingStore'));
  const { alertQueue } = await import('../components/dialogs/alertQueue');
  const { showAlertSeam } = await import('../seams/alerts');
  vi.spyOn(alertQueue, 'ask').mockImplementation(alert => void alerts.push(alert.message ?? ''));
  showAlertSeam.bind(alert => void alerts.push(alert.message ?? ''));
});
afterAll(() => backend.stop());
beforeEach(async () => {
  session = await backend.newDevice();
  alerts.length = 0;
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  shareFile.mockResolvedValue({ message: 'mail', dismissedAction: false });
  printFile.mockResolvedValue(undefined);
  textMessages.chooseApp.mockResolvedValue('messages');
  textMessages.write.mockResolvedValue(undefined);
});

const client = { remoteId: 'c', name: 'Acme', email: 'acme@example.com', mobile: '+1 555-0142' };
const answerPdf = (size: number, status = 200) =>
  backend.addRule({ path: '.pdf', session, status, body: '%'.repeat(size) });
const expectSoon = (read: () => unknown) => expect.poll(read);

describe('sharing', () => {
  it('opens the sheet over a free screen, addressed and titled', async () => {
    await answerPdf(2000);
    const estimate = await saveDocument({ docType: 1, invoiceNo: 'EST0007', client });
    let isCovered: boolean | undefined;
    shareFile.mockImplementation(async () => {
      isCovered = networkingStore.isNetworkBlocking;
      return { dismissedAction: true };
    });
    await actions.exportInvoiceShare(estimate, staticIntl);
    expect(shareFile).not.toHaveBeenCalled();
    await expectSoon(() => shareFile.mock.calls).toEqual([
      [
        {
          url: 'pdfs/EST0007.pdf',
          type: 'application/pdf',
          subject: 'Estimate - EST0007',
          email: 'acme@example.com',
        },
      ],
    ]);
    expect(isCovered).toBe(false);
    await expectSoon(() => ownEvents('invoice-share')).toHaveLength(1);
  });

  it.each([
    ['says so when the sheet fails', new Error('No sheet'), ['No sheet']],
    [
      'is silent when iOS tells of a cancel as a failure',
      Object.assign(new Error('x'), { error: { code: 'ENSCOCOAERRORDOMAIN3072' } }),
      [],
    ],
  ])('%s', async (_title, failure, shown) => {
    await answerPdf(2000);
    shareFile.mockRejectedValue(failure);
    await actions.exportInvoiceShare(await saveDocument(), staticIntl);
    await expectSoon(() => shareFile.mock.results).toHaveLength(1);
    await expectSoon(() => alerts).toEqual(shown);
    expect(await ownEvents('invoice-share')).toEqual([]);
  });

  const owner = { remoteId: 'c', billingName: 'Acme', email: '', deleted: false } as RClient;
  const range = { startDate: '2026-01-01', endDate: '2026-12-31', type: 'all-invoices' };
  const shareStatement = () =>
    actions.exportClientStatementShare({ client: owner, ...range, intl: staticIntl });

  it.each([
    ['document', (document: RInvoice) => actions.exportInvoiceShare(document, staticIntl)],
    ['statement', shareStatement],
  ])('downloads no %s while the newest edits cannot reach the backend', async (_, share) => {
    const { syncStore } = await import('../backend/sync/syncStore');
    const document = await saveDocument();
    await syncStore.sync();
    await backend.addRule({
      path: '/parse',
      session,
      status: 400,
      body: { code: 119, error: 'Down' },
    });
    await share(document);
    expect(alerts).toEqual(['Down']);
    expect(shareFile).not.toHaveBeenCalled();
    expect(networkingStore.isNetworkBlocking).toBe(false);
    // They may arrive in any order.
    await expectSoon(async () =>
      (await ownEvents('timed-operation')).map(({ meta }) => meta?.error ?? 'start').sort(),
    ).toEqual(['Down', 'start']);
  });

  it("takes a client's statement along, with what was just invoiced", async () => {
    const { realm } = await import('../models/database');
    await backend.addRule({ path: 'statement.pdf', session, status: 200, body: '%PDF' });
    await saveDocument();
    expect(realm().hasUnpushed()).toBe(true);
    await shareStatement();
    expect(realm().hasUnpushed()).toBe(false);
    await expectSoon(() => shareFile.mock.calls[0]?.[0]).toMatchObject({
      url: 'pdfs/Acme_all-invoices_[2026-01-01]-[2026-12-31].pdf',
      subject: 'Statement for Acme',
      email: undefined,
    });
  });
});

describe('on a bad line', () => {
  const share = async (fields: Partial<RInvoice> = {}) =>
    actions.exportInvoiceShare(await saveDocument(fields), staticIntl);

  it('the user hears that it is dead, and has the screen back', async () => {
    await backend.addRule({ path: '.pdf', session, status: 0 });
    await backend.addRule({ path: 'minimum-app-version', session, status: 0 });
    await share();
    expect(alerts[0]).toMatch(/^Sorry we encountered a network error/);
    expect(networkingStore.isNetworkBlocking).toBe(false);
  });

  it('nobody has to wait, and what was called off stays away', async () => {
    await backend.addRule({
      path: '.pdf',
      session,
      delay: 500,
      status: 200,
      body: '%'.repeat(2000),
    });
    await answerPdf(2000);
    const slow = share({ invoiceNo: 'INV0001' });
    await expectSoon(() => networkingStore.callOff).toBeDefined();
    networkingStore.callOff?.();
    await slow;
    expect(networkingStore.isNetworkBlocking).toBe(false);
    await expectSoon(async () =>
      (await ownEvents('timed-operation')).map(({ meta }) => Object.keys(meta ?? {})),
    ).toContainEqual(expect.arrayContaining(['end']));
    await share({ invoiceNo: 'INV0002' });
    await expectSoon(() => shareFile.mock.calls).toHaveLength(1);
    expect(shareFile.mock.calls[0]![0].url).toBe('pdfs/INV0002.pdf');
  });
});

it.each([
  [999, 0, ['Error downloading PDF. Please try again later']],
  [1000, 1, []],
])('prints a PDF of %i bytes %i times', async (size, times, shown) => {
  await answerPdf(size);
  await actions.exportPrint(await saveDocument(), staticIntl, 'edit');
  await expectSoon(() => printFile.mock.calls).toHaveLength(times);
  expect(alerts).toEqual(shown);
});

describe('a text message', () => {
  const send = async (fields: Partial<RInvoice>) => exportSms(await saveDocument(fields));

  it.each([
    ['a number abroad', { ...client }, '+15550142'],
    ['a local number', { ...client, mobile: '', phone: '(555) 0142' }, '5550142'],
    ['no client', null, undefined],
  ])('holds number and link, for %s', async (_case, to, number) => {
    await send({ client: to });
    expect(textMessages.write).toHaveBeenCalledExactlyOnceWith(
      'messages',
      expect.stringMatching(/^INV0042: http.*\/v\/\w+$/),
      number,
    );
    await expectSoon(() => ownEvents('invoice-sms')).toHaveLength(1);
  });

  it('is forgotten when the user chooses no app', async () => {
    textMessages.chooseApp.mockResolvedValue(undefined);
    await send({ client });
    expect(textMessages.write).not.toHaveBeenCalled();
    expect(alerts).toEqual([]);
    expect(networkingStore.isNetworkBlocking).toBe(false);
  });
});

it('shares spreadsheets of what was synced, and says when there is none', async () => {
  await saveDocument({ invoiceNo: 'INV0777' });
  await exportCsv.exportInvoicesToCsv();
  await expectSoon(() => shareFile.mock.calls).toHaveLength(1);
  const { readFile } = await import('../platform/files.web');
  const { url } = shareFile.mock.calls[0]![0];
  expect(await (await readFile(url)).text()).toContain('INV0777');

  await backend.addRule({ path: 'expense-export', session, status: 500 });
  const range = { startDate: '2024-04-01', endDate: '2025-03-31', includeImages: true };
  await exportCsv.exportExpensesToCsv(range);
  expect(alerts).toEqual(['Error exporting CSV']);
  await exportCsv.exportExpensesToCsv(range);
  await expectSoon(() => ownEvents('csv-export')).toHaveLength(2);
  expect((await ownEvents('csv-export')).at(-1)?.meta).toMatchObject({
    type: 'expense',
    'from-date': '2024-04-01',
    'include-images': true,
  });
});
