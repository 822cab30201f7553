import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { type AppBackend, startAppBackend } from '../backend/testing';
import { saveDocument } from '../models/documents/testing';

let backend: AppBackend;
let transfer: typeof import('./fileTransfer');
let params: typeof import('./downloadParams');
let photoFiles: typeof import('../backend/photoFiles');
let addresses: typeof import('../backend/transfers');
let session: string;
const loaderTexts: string[] = [];

beforeAll(async () => {
  backend = await startAppBackend();
  transfer = await import('./fileTransfer');
  params = await import('./downloadParams');
  photoFiles = await import('../backend/photoFiles');
  addresses = await import('../backend/transfers');
  (await import('../seams/overlay')).loaderTextSeam.bind(text => void loaderTexts.push(text));
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterAll(() => backend.stop());
beforeEach(async () => {
  session = await backend.newDevice();
  loaderTexts.length = 0;
});

describe('names and addresses', () => {
  it.each([
    ['INV0042', 'INV0042'],
    ['../../etc/passwd', '-..-etc-passwd'],
    ['2026/11', '2026-11'],
    ['..', 'document'],
  ])('a document numbered %s is saved as %s', (number, name) => {
    expect(transfer.documentFileName(number)).toBe(name);
  });

  it.each([
    ['an ordinary', 'Acme & Sons, Inc.', 'Acme--Sons-Inc.'],
    // The rest of the name leaves 204 bytes.
    ['a long Cyrillic', 'Ж'.repeat(200), 'Ж'.repeat(102)],
    ['a long Thai', 'ก้'.repeat(100), 'ก้'.repeat(34)],
    ['a long rare', '𠮷'.repeat(100), '𠮷'.repeat(51)],
  ])('a statement for a client with %s name is called as phones take it', (_, client, name) => {
    expect(
      transfer.statementFileName(client, 'outstanding-invoices', '2024-01-01', '2024-12-31'),
    ).toBe(`${name}_outstanding-invoices_[2024-01-01]-[2024-12-31].pdf`);
  });

  it('keep their values whole and travel encrypted', async () => {
    const { uri } = await params.getInvoicePdfParams('a-b', 5, 'Etc/GMT+5');
    expect(uri).toMatch(/\/invoice\/a-b\.pdf\?updated=5&timeZone=Etc\/GMT%2B5$/);
    expect(addresses.secureAddress('http://photos.example/http://x')).toBe(
      'https://photos.example/http://x',
    );
    expect(addresses.secureAddress('http://localhost.example/')).toBe('https://localhost.example/');
    expect(addresses.secureAddress(backend.url)).toBe(backend.url);
  });
});

it('keeps the newer PDF of a document when an older download ends after it', async () => {
  const { files } = await import('../platform/files');
  const { remoteId } = await saveDocument();
  const { download } = files;
  const newerIsHere = Promise.withResolvers<void>();
  const held = vi.spyOn(files, 'download').mockImplementationOnce(async request => {
    await newerIsHere.promise;
    return download(request);
  });
  for (const body of ['newer', 'the older one']) {
    await backend.addRule({ path: '.pdf', session, status: 200, body });
  }
  const older = transfer.downloadInvoicePdf(remoteId);
  await vi.waitFor(() => expect(held).toHaveBeenCalled());
  const path = await transfer.downloadInvoicePdf(remoteId);
  newerIsHere.resolve();
  await older;
  held.mockRestore();
  expect(await files.size(path)).toBe('newer'.length);
});

describe('a photo', () => {
  const pick = () =>
    photoFiles.copyLocalPhotoToPhotoDirectory(`data:image/jpeg;base64,${btoa('x')}`);

  it('goes up, and comes down the same', async () => {
    const sent = await photoFiles.uploadPhoto({ fileName: await pick(), remoteId: 'p' });
    expect(await photoFiles.downloadPhoto(sent.url)).toMatchObject({ md5: sent.md5 });
    expect(loaderTexts.at(-1)).toBe('');
  });

  it('that goes up slowly keeps nobody from waiting for it, also unseen', async () => {
    const { whileThingsArrive } = await import('../backend/withTimeout');
    const { files } = await import('../platform/files');
    const send = vi.spyOn(files, 'upload').mockReturnValue(new Promise(() => undefined));
    const fileName = await pick();
    const upload = photoFiles.uploadPhoto({ fileName, remoteId: 'p', showProgress: false });
    await vi.waitFor(() => expect(send).toHaveBeenCalled());

    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const giveUp = vi.fn<(error: Error) => void>();
    void whileThingsArrive(upload, 1000).catch(giveUp);
    for (let sent = 1; sent < 5; sent += 1) {
      await vi.advanceTimersByTimeAsync(900);
      send.mock.lastCall?.[0].onProgress?.(sent, 5);
    }
    vi.useRealTimers();
    send.mockRestore();
    expect(giveUp).not.toHaveBeenCalled();
    expect(loaderTexts).toEqual([]);
  });

  it.each([
    [{ status: 403, body: 'Expired' }, '403: Error uploading photo'],
    [{ status: 0 }, 'Network Error uploading photo: '],
  ])('that is refused with %o says so', async (answer, message) => {
    await backend.addRule({ path: 'request-upload-photo-key', session, delay: 1 });
    const { requestUploadPhotoKey } = await import('../backend/endpoints');
    const grant = await requestUploadPhotoKey();
    const path = new URL(grant.signedRequest).pathname;
    await backend.addRule({ path: 'request-upload-photo-key', session, status: 200, body: grant });
    await backend.addRule({ path, ...answer });
    const upload = photoFiles.uploadPhoto({ fileName: await pick(), remoteId: 'p' });
    await expect(upload).rejects.toThrow(message);
    expect(loaderTexts).toEqual(['']);
  });
});

it("saves a document's PDF under its number, and no error page", async () => {
  const { remoteId } = await saveDocument({ invoiceNo: 'INV0042' });
  await backend.addRule({ path: `${remoteId}.pdf`, status: 200, body: '%PDF' });
  const path = await transfer.downloadInvoicePdf(remoteId);
  expect(path).toBe('pdfs/INV0042.pdf');
  const { readFile } = await import('../platform/files.web');
  expect(await (await readFile(path)).text()).toBe('%PDF');

  await backend.addRule({ path: `${remoteId}.pdf`, status: 404 });
  await expect(transfer.downloadInvoicePdf(remoteId)).rejects.toThrow('Error downloading PDF');
  await expect(transfer.downloadInvoicePdf('unknown')).rejects.toThrow(
    'No invoice was found with id',
  );
});
