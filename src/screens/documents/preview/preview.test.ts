import { beforeEach, expect, it, vi } from 'vitest';
import { SettingKeys } from '../../../domain/settingKeys';
import { openTestDatabase } from '../../../models/database/testing';
import { getColor, getTemplate } from '../../../models/documentDesign';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { defaultInvoiceItem, saveInvoice } from '../../../models/documents/record';
import { defaultPhoto, savePhoto } from '../../../models/photos';
import { setSetting } from '../../../models/settings';
import { DocumentPreview, type PreviewSources } from './DocumentPreview';
import {
  documentToHTML,
  getInvoicePhotos,
  getPreviewHTML,
  MISSING_PICTURE,
} from './getPreviewHTML';

beforeEach(() => void openTestDatabase());

/** A preview whose page says which drawing it was. */
function openPreview(changes: Partial<PreviewSources> = {}) {
  const document = { text: 'first' };
  let drawings = 0;
  const preview = new DocumentPreview({
    settled: async () => undefined,
    contents: () => document.text,
    arePhotosSynced: async () => true,
    sync: async () => undefined,
    draw: async () => `${document.text} ${(drawings += 1)}`,
    ...changes,
  });
  return { preview, document };
}

it('makes a page only when there is something new to show', async () => {
  const { preview, document } = openPreview();
  await preview.maybeReload();
  await preview.maybeReload();
  expect(preview.getState()).toEqual({ html: 'first 1', isLoading: false });
  document.text = 'second';
  await preview.maybeReload();
  expect(preview.getState().html).toBe('second 2');
});

it('waits for an edit that is still being stored', async () => {
  let finish = () => {};
  const stored = new Promise<void>(resolve => {
    finish = resolve;
  });
  const { preview, document } = openPreview({ settled: () => stored });
  const reloaded = preview.maybeReload();
  document.text = 'stored';
  finish();
  await reloaded;
  expect(preview.getState().html).toBe('stored 1');
});

it('shows the page without new photos while offline, and tries again once connected', async () => {
  let isOffline = true;
  const { preview } = openPreview({
    arePhotosSynced: async () => !isOffline,
    sync: () => Promise.reject(new Error('offline')),
  });
  await preview.maybeReload();
  expect(preview.getState()).toEqual({
    html: 'first 1',
    isLoading: false,
    trouble: 'photosNotSynced',
  });
  preview.handlePaymentsChange();
  isOffline = false;
  preview.tryAgain();
  await vi.waitFor(() => expect(preview.getState().html).toBe('first 2'));
  expect(preview.getState().trouble).toBeUndefined();
  preview.tryAgain();
  preview.handlePaymentsChange();
  await vi.waitFor(() => expect(preview.getState().html).toBe('first 3'));
});

it('fills in pictures that were missing once connected', async () => {
  let picture = MISSING_PICTURE;
  const { preview } = openPreview({ draw: async () => `<img src="${picture}">` });
  await preview.maybeReload();
  picture = 'photo.jpg';
  preview.tryAgain();
  await vi.waitFor(() => expect(preview.getState().html).toBe('<img src="photo.jpg">'));
});

it('says so when the page cannot be made, and makes it when the user looks again', async () => {
  const draw = vi.fn<PreviewSources['draw']>(async () => 'page');
  draw.mockRejectedValueOnce(new Error('broken'));
  const { preview } = openPreview({ draw });
  await preview.maybeReload();
  expect(preview.getState()).toEqual({ html: '', isLoading: false, trouble: 'failed' });
  await preview.maybeReload();
  expect(preview.getState()).toEqual({ html: 'page', isLoading: false });
});

it('draws a document from what is stored, or as it stands before it is', async () => {
  await setSetting('company.name', 'Miller Floors');
  const document = {
    ...defaultInvoice(0),
    items: [{ ...defaultInvoiceItem(), code: 'Sanding', rate: 80, quantity: 2 }],
  };
  expect(await getPreviewHTML(document.remoteId, { locale: 'en-US' })).toBeUndefined();
  const unsaved = await documentToHTML(document, { locale: 'en-US' });
  expect(['Miller Floors', 'Sanding', '$160.00'].every(text => unsaved.includes(text))).toBe(true);
  await saveInvoice(document);
  expect(await getPreviewHTML(document.remoteId, { locale: 'de-DE' })).toContain('Sanding');
});

it('finds the pictures of a document in their order', async () => {
  const photo = (remoteId: string, url: string | null) =>
    savePhoto({ ...defaultPhoto(), remoteId, url });
  await Promise.all([photo('logo', null), photo('a', 'https://p.example/a'), photo('c', null)]);
  await setSetting(SettingKeys.CompanyLogo, 'logo');
  const entry = (photoRemoteId: string) => ({
    remoteId: photoRemoteId,
    photoRemoteId,
    name: null,
    description: 'd',
  });
  const document = { ...defaultInvoice(0), signature: 'c', photos: ['a', 'b', 'c'].map(entry) };
  expect(await getInvoicePhotos(document)).toEqual({
    logo: { url: 'no url', deleted: false },
    signature: { remoteId: 'c', url: 'no-url', signDate: undefined },
    photos: [
      { url: 'https://p.example/a', name: '', description: 'd' },
      { url: 'no url', name: '', description: 'd' },
    ],
  });
});

it("takes a document's own design before the user's, and that before the app's", async () => {
  const plain = { setting: null };
  expect([getColor(plain), getTemplate(plain)]).toEqual([expect.stringMatching(/^#/), 1]);
  await setSetting(SettingKeys.ThemeColor, '#123456');
  await setSetting(SettingKeys.ThemeTemplate, 3);
  expect([getColor(), getTemplate()]).toEqual(['#123456', 3]);
  const own = { ...defaultInvoice(0) };
  own.setting = { ...own.setting!, color: '#abcdef', template: 2 };
  expect([getColor(own), getTemplate(own)]).toEqual(['#abcdef', 2]);
});
