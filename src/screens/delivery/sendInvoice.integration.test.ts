import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { type AppBackend, startAppBackend } from '../../backend/testing';
import { saveDocument } from '../../models/documents/testing';

let backend: AppBackend;
let session: string;
let messages: typeof import('../../models/messages');
let record: typeof import('../../models/documents/record');
let sending: typeof import('./sendInvoice');
let sendEmail: typeof import('../../delivery/sendEmail');
let syncStore: typeof import('../../backend/sync/syncStore').syncStore;
let paymentsStore: typeof import('../../payments/accounts/paymentsStore').paymentsStore;

beforeAll(async () => {
  backend = await startAppBackend();
  messages = await import('../../models/messages');
  record = await import('../../models/documents/record');
  sending = await import('./sendInvoice');
  sendEmail = await import('../../delivery/sendEmail');
  ({ syncStore } = await import('../../backend/sync/syncStore'));
  ({ paymentsStore } = await import('../../payments/accounts/paymentsStore'));
  const { newMsgSeam } = await import('../../backend/sync/syncedRecords');
  newMsgSeam.bind((await import('../../delivery/notifications')).handleNewMsg);
});
afterAll(() => backend.stop());
beforeEach(async () => {
  vi.restoreAllMocks();
  session = await backend.newDevice();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});

const history = (remoteId: string) => messages.getMsgsByInvoiceRemoteId(remoteId).toArray();
const statuses = (remoteId: string) => history(remoteId).map(({ status }) => status?.eventType);
const fields = (overrideToEmail: string) => ({
  overrideToEmail,
  message: 'Hello',
  emailType: 'invoice' as const,
});
const mailsTo = async (address: string) =>
  (await backend.mailbox()).filter(({ to }) => to === address);
const expectSoon = (read: () => unknown) => expect.poll(read);
const address = () => `${crypto.randomUUID()}@example.com`;

it('sends one e-mail to each address, and learns who has read it', async () => {
  const requests: Record<string, unknown>[] = [];
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation((input, init) => {
    if (String(input).endsWith('/email')) requests.push(JSON.parse(String(init?.body)));
    return fetch(input, init);
  });
  const document = await saveDocument();
  const people = [address(), address(), address()];
  const twice = people[1]?.toUpperCase();
  sending.sendInvoice(document, fields(`${people[0]}; ${twice} ${people[1]} ${people[2]}`));
  // Written at once, so that they are there whatever happens next.
  expect(statuses(document.remoteId)).toEqual(['sending', 'sending', 'sending']);

  await expectSoon(() => statuses(document.remoteId)).toEqual(['sent', 'sent', 'sent']);
  for (const person of people) expect(await mailsTo(person)).toHaveLength(1);
  const versions = requests.flatMap(({ versionRemoteId }) => versionRemoteId ?? []);
  expect(versions).toEqual([expect.stringMatching(/^[\da-f]{8}-[\da-f]{4}-1/)]);

  await syncStore.sync();
  const [mail] = await mailsTo(people[1]!);
  await fetch(`${backend.url}/mailbox/${mail?.id}`);
  await syncStore.sync();
  expect(messages.getMsgByRemoteId(mail?.msgRemoteId)?.status?.eventType).toBe('opened');
  expect(statuses(document.remoteId).toSorted()).toEqual(['opened', 'sent', 'sent']);
  expect(record.getInvoiceByRemoteId(document.remoteId)?.localSentStatus?.name).toBe('opened');
});

it.each([
  ['refused', { status: 500, body: 'Out of stamps' }, /Out of stamps/],
  ['lost', { status: 0 }, /^Sorry we encountered a network/],
])('says why a %s e-mail failed, and sends it when asked again', async (_case, rule, reason) => {
  const document = await saveDocument();
  const to = address();
  await backend.addRule({ path: '/email', session, ...rule });
  sending.sendInvoice(document, { ...fields(to), emailType: 'reminder' });
  await expectSoon(() => statuses(document.remoteId)).toEqual(['failed_to_send']);
  const [failed] = history(document.remoteId);
  expect(failed?.status?.desc).toMatch(reason);
  expect(await mailsTo(to)).toHaveLength(0);

  // Both taps of an impatient finger.
  await Promise.all([sending.sendAgain(document, failed!), sending.sendAgain(document, failed!)]);
  await expectSoon(() => statuses(document.remoteId)).toEqual(['sent']);
  expect(await mailsTo(to)).toEqual([
    expect.objectContaining({ subject: expect.stringMatching(/^Reminder: /) }),
  ]);
});

it('sends an e-mail though the line loses an answer here and there', async () => {
  const document = await saveDocument();
  await syncStore.sync();
  await backend.addRule({ path: 'classes/Setting', session, status: 0 });
  sending.sendInvoice(document, fields(address()));
  await expectSoon(() => statuses(document.remoteId)).toEqual(['sent']);
});

/** Loses the answers to requests for e-mails, and gives what came of these at the backend. */
function loseAnswers({ isPatient }: { isPatient: boolean }): Promise<Response>[] {
  const arrived: Promise<Response>[] = [];
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    if (!String(input).endsWith('/email')) return fetch(input, init);
    const answer = fetch(input, init);
    arrived.push(answer);
    if (isPatient) await answer;
    throw new TypeError('Failed to fetch');
  });
  return arrived;
}

it('finds out that an e-mail has left whose answer got lost', async () => {
  const document = await saveDocument();
  const to = address();
  const arrived = loseAnswers({ isPatient: true });
  sending.sendInvoice(document, fields(to));
  await expectSoon(() => statuses(document.remoteId)).toEqual(['sent']);
  await sending.sendAgain(document, history(document.remoteId)[0]!);
  expect(arrived).toHaveLength(1);
  expect(await mailsTo(to)).toHaveLength(1);
});

it('mails a client once who is mailed again while the first e-mail is still leaving', async () => {
  const document = await saveDocument();
  const to = address();
  await backend.addRule({ path: '/email', session, delay: 1000 });
  const arrived = loseAnswers({ isPatient: false });
  sending.sendInvoice(document, fields(to));
  await expectSoon(() => statuses(document.remoteId)).not.toEqual(['sending']);
  vi.mocked(globalThis.fetch).mockRestore();
  const [failed] = history(document.remoteId);
  // Both taps of an impatient finger.
  await Promise.all([sending.sendAgain(document, failed!), sending.sendAgain(document, failed!)]);
  await expectSoon(() => statuses(document.remoteId)).toEqual(['sent']);
  await arrived[0];
  expect(await mailsTo(to)).toHaveLength(1);
});

it('sends nothing while the document cannot reach the backend', async () => {
  const document = await saveDocument();
  const to = address();
  await syncStore.sync();
  await backend.addRule({ path: '/parse', session, status: 0, times: 100 });
  sending.sendInvoice(document, fields(to));
  await expectSoon(() => statuses(document.remoteId)).toEqual(['failed_to_send']);
  expect(history(document.remoteId)[0]?.status?.desc).toMatch(/^Sorry we encountered a network/);
  expect(await mailsTo(to)).toHaveLength(0);
});

it.each([
  ['for a moment', 1, 'sent'],
  ['again and again', 100, 'failed_to_send'],
])('mails no document without a photo that was refused %s', async (_case, times, outcome) => {
  const { saveBase64ToPng } = await import('../../backend/photoFiles');
  const { defaultPhoto, getPhotoByRemoteId, savePhoto } = await import('../../models/photos');
  const photo = await savePhoto({ ...defaultPhoto(), ...(await saveBase64ToPng(btoa('wall'))) });
  const link = { remoteId: crypto.randomUUID(), photoRemoteId: photo.remoteId };
  const document = await saveDocument({ photos: [{ ...link, name: null, description: null }] });
  const to = address();
  await backend.addRule({ path: '/request-upload-photo-key', session, status: 503, times });

  sending.sendInvoice(document, fields(to));
  await expectSoon(() => statuses(document.remoteId)).toEqual([outcome]);
  const isSent = outcome === 'sent';
  expect(await mailsTo(to)).toHaveLength(isSent ? 1 : 0);
  expect(Boolean(getPhotoByRemoteId(photo.remoteId)?.url)).toBe(isSent);
});

it('leaves an accepted e-mail sent whatever fails after it, and an opened one opened', async () => {
  const prompt = vi.fn(() => Promise.reject(new Error('No prompt')));
  paymentsStore.handlePromptTriggerAction = prompt;
  const document = await saveDocument();
  await syncStore.sync();
  sending.sendInvoice(document, fields(address()));
  await expectSoon(() => statuses(document.remoteId)).toEqual(['sent']);
  await expectSoon(() => prompt).toHaveBeenCalledOnce();

  // The client opens the next one before this device hears that it has left.
  const to = address();
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const answer = await fetch(input, init);
    if (!String(input).endsWith('/email')) return answer;
    const [mail] = await mailsTo(to);
    await fetch(`${backend.url}/mailbox/${mail?.id}`);
    await syncStore.sync();
    expect(statuses(document.remoteId).toSorted()).toEqual(['opened', 'sent']);
    return answer;
  });
  sending.sendInvoice(document, fields(to));
  await expectSoon(() => prompt).toHaveBeenCalledTimes(2);
  expect(statuses(document.remoteId).toSorted()).toEqual(['opened', 'sent']);
});

it('tells a missing document on its message', async () => {
  const sendingNothing = sendEmail.emailInvoice({
    remoteId: 'gone',
    extraInfo: fields(address()),
    ensureSync: Promise.resolve(),
    versionRemoteId: null,
  });
  await expect(sendingNothing).rejects.toThrow('No invoice was found with id gone');
  expect(history('gone')[0]?.status?.desc).toBe('No invoice was found with id gone');
});
