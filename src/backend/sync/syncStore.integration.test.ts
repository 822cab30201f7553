import { when } from 'mobx';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { PhotoTypes } from '../../domain/docTypes';
import { getSessionState, sessionStateSeam } from '../../seams/session';
import { requestSync } from '../../seams/sync';
import { type AppBackend, startAppBackend } from '../testing';

let backend: AppBackend;
let sync: typeof import('./syncStore');
let engine: typeof import('./engine');
let photos: typeof import('../../models/photos') & typeof import('./photoTransfers');
let photoFiles: typeof import('../photoFiles');
let database: typeof import('../../models/database');

const picture = `data:image/jpeg;base64,${btoa('a picture')}`;

beforeAll(async () => {
  backend = await startAppBackend();
  database = await import('../../models/database');
  sync = await import('./syncStore');
  engine = await import('./engine');
  photos = { ...(await import('../../models/photos')), ...(await import('./photoTransfers')) };
  photoFiles = await import('../photoFiles');
  sync.connectSync();
});
afterAll(() => backend.stop());

beforeEach(() => backend.newDevice());

/** Resolves when a run has begun its first pass. */
const isUnderWay = () => when(() => sync.syncStore.debugSyncText === 'Sync(calls: 1)');

const saveClient = (billingName: string, remoteId = crypto.randomUUID()) =>
  database.realm().write(writer =>
    writer.upsert(database.RClient, {
      remoteId,
      billingName,
      deleted: false,
      updated: new Date(),
    }),
  );

async function pickPhoto(type: number = PhotoTypes.INVOICE) {
  const fileName = await photoFiles.copyLocalPhotoToPhotoDirectory(picture);
  const { files } = await import('../../platform/files');
  const md5 = await files.md5(photoFiles.getPhotoPath(fileName));
  return photos.savePhoto({ ...photos.defaultPhoto(), fileName, md5, type });
}

it('brings a picture to another device, and a logo at once', async () => {
  const picked = await pickPhoto();
  const logo = await pickPhoto(PhotoTypes.LOGO);
  await sync.syncStore.sync();
  const sent = photos.getPhotoByRemoteId(picked.remoteId)!;
  expect(photos.photoState(sent)).toBe('synced');
  expect(sent.updated).toEqual(picked.updated);

  await backend.forgetDevice();
  await sync.syncStore.sync(true);
  const found = photos.getPhotoByRemoteId(picked.remoteId)!;
  expect(photos.photoState(found)).toBe('remote only');
  await expect
    .poll(() => photos.photoState(photos.getPhotoByRemoteId(logo.remoteId)!))
    .toBe('synced');

  await backend.addRule({ path: new URL(found.url!).pathname, status: 404, body: 'Not here' });
  await expect(photos.downloadRealmPhoto(found)).rejects.toThrow('404');
  expect(photos.getPhotoByRemoteId(picked.remoteId)!.fileName).toBeFalsy();
  const [first, second] = [photos.downloadRealmPhoto(found), photos.downloadRealmPhoto(found)];
  expect(await first).toBe(await second);
  expect((await first).md5).toBe(picked.md5);
  // Takes the place of the run that saving the download asked for.
  await sync.syncStore.sync();
});

it('lets no missing picture keep the other records back', async () => {
  const lost = { ...photos.defaultPhoto(), fileName: 'gone.jpg', md5: 'x' };
  database.realm().write(writer => writer.upsert(database.RPhoto, lost));
  saveClient('Anna');
  const { arePhotosSynced } = await import('./arePhotosSynced');
  const showing = (id: string) => arePhotosSynced({ photos: [], signature: id } as never);
  expect([await showing(lost.remoteId), await showing('another')]).toEqual([false, true]);
  const result = await sync.syncStore.sync();
  expect(result.Client).toMatchObject({ didPush: 1 });
  expect(database.realm().unpushed('RPhoto')).toEqual([lost.remoteId]);
  // A preview needn't wait for it again.
  expect(await showing(lost.remoteId)).toBe(true);
});

it('uploads an image that replaced another under the same address', async () => {
  const picked = await pickPhoto();
  await sync.syncStore.sync();
  const { url } = photos.getPhotoByRemoteId(picked.remoteId)!;
  const file = await photoFiles.saveBase64ToPng(btoa('another picture'));
  await photos.savePhoto({ remoteId: picked.remoteId, ...file, updated: new Date() });
  await sync.syncStore.sync();
  const replaced = photos.getPhotoByRemoteId(picked.remoteId)!;
  expect(replaced.url).not.toBe(url);
  expect(replaced).toMatchObject(file);
});

it('serves any number of requests during a pass with one more', async () => {
  const first = sync.syncStore.sync();
  await isUnderWay();
  const { remoteId } = saveClient('Anna');
  const joined = [sync.syncStore.sync(), sync.syncStore.sync(true)];
  expect(sync.syncStore.debugSyncText).toBe('Sync(calls: 3)');
  expect(sync.syncStore.showSyncDialog).toBe(false);
  const result = await first;
  for (const other of joined) expect(await other).toBe(result);
  expect(database.realm().get(database.RClient, remoteId)?.updatedAt).toBeInstanceOf(Date);
  expect(sync.syncStore.waitForSyncProcess()).toBeUndefined();
});

it('tries again by itself when the server could not take an edit', async () => {
  await sync.syncStore.sync();
  const fetched = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  const waits = vi.spyOn(globalThis, 'setTimeout');
  // However much was saved while the server was down, it needn't wait for long.
  for (const name of ['Anna', 'Ben', 'Cleo']) {
    saveClient(name);
    requestSync();
    await expect(sync.syncStore.sync()).rejects.toThrow('Failed to fetch');
  }
  expect(waits.mock.calls.map(([, delay]) => delay)).not.toContain(240_000);
  const [tryAgain] = waits.mock.calls.findLast(([, delay]) => delay === 60_000) ?? [];
  waits.mockRestore();

  // On the login screen there is nobody to send it for.
  const session = getSessionState();
  sessionStateSeam.bind(() => ({ sessionToken: '' }));
  tryAgain?.();
  expect(sync.syncStore.waitForSyncProcess()).toBeUndefined();
  sessionStateSeam.bind(() => session);
  fetched.mockRestore();
  tryAgain?.();
  await vi.waitFor(() => expect(database.realm().hasUnpushed()).toBe(false));
});

it('starts anew for the next account while the run of the last one is still under way', async () => {
  saveClient('Of the last account');
  const last = sync.syncStore.sync();
  await isUnderWay();
  await database.deleteRealm();
  await expect(last).rejects.toThrow('Sync stopped');
  await backend.newDevice();
  expect((await sync.syncStore.sync(true)).Client).toMatchObject({ didPull: 0, didPush: 0 });
  expect(database.isRealmEmpty()).toBe(true);
});

it('brings no picture back whose account left during the upload', async () => {
  const uploading = photos.ensureRealmPhotoIsInCorrectState(await pickPhoto(), false);
  await database.deleteRealm();
  expect((await uploading).url).toBeTruthy();
  expect(database.isRealmEmpty()).toBe(true);
});

it('tells when a document has to be synced before it can be sent', async () => {
  const runner = { waitForSyncProcess: () => undefined, sync: vi.fn(sync.syncStore.sync) };
  const ensure = () =>
    engine.ensureInvoiceInSync(runner, database.realm().all(database.RInvoice).at(0)!);
  database.realm().write(writer =>
    writer.upsert(database.RInvoice, {
      remoteId: crypto.randomUUID(),
      docType: 0,
      createDate: new Date(),
      updated: new Date(),
      deleted: false,
      items: [],
      photos: [],
      payments: [],
    }),
  );
  await ensure();
  await ensure();
  expect(runner.sync).toHaveBeenCalledTimes(1);
});

it('asks only about the tables that a save touched, and nobody without a network', async () => {
  await sync.syncStore.sync();
  await vi.waitFor(() => expect(sync.syncStore.lastPullTimestamp).toBeGreaterThan(0));
  const pulledAt = sync.syncStore.lastPullTimestamp;
  const fetched = vi.spyOn(globalThis, 'fetch');
  const askedFor = () =>
    fetched.mock.calls.flatMap(([url]) => /classes\/(\w+)/.exec(String(url))?.[1] ?? []);
  sync.syncStore.noteNetwork(false);
  saveClient('Anna');
  sync.syncStore.syncSoon();
  await new Promise(resolve => setTimeout(resolve, 600));
  expect(askedFor()).toEqual([]);

  sync.syncStore.noteNetwork(true);
  sync.syncStore.syncSoon();
  await vi.waitFor(() => expect(database.realm().hasUnpushed()).toBe(false));
  expect(new Set(askedFor())).toEqual(new Set(['Client']));
  await vi.waitFor(() => expect(sync.syncStore.lastSyncTimestamp).toBeGreaterThan(pulledAt));
  expect(sync.syncStore.lastPullTimestamp).toBe(pulledAt);
  fetched.mockRestore();
});

it('goes on asking for other devices’ changes after the clock was set back', async () => {
  await sync.syncStore.sync();
  Object.assign(sync.syncStore, { lastPullTimestamp: Date.now() + 24 * 60 * 60_000 });
  saveClient('Anna');
  requestSync();
  await vi.waitFor(() => expect(sync.syncStore.lastPullTimestamp).toBeLessThanOrEqual(Date.now()));
});
