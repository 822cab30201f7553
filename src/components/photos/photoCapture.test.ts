import { describe, expect, it, vi } from 'vitest';
import { PhotoTypes } from '../../domain/docTypes';
import { showAlertSeam } from '../../seams/alerts';
import { alertQueue, showAlert } from '../dialogs/alertQueue';
import { getOptimizedImageDimensions, showPhotoActionSheet } from './photoCapture';
import { defaultPhoto } from '../../models/photos';

const picker = vi.hoisted(() => ({
  requestCameraPermissionsAsync: vi.fn(async () => ({ granted: true })),
  launchCameraAsync: vi.fn(),
  launchImageLibraryAsync: vi.fn(),
}));
vi.mock('expo-image-picker', () => picker);
vi.mock('../../platform/imageResizer', () => ({
  // The first one picked takes longest.
  resizeImage: async ({ path, format }: { path: string; format: string }) => {
    await new Promise(resolve => setTimeout(resolve, path.includes('first') ? 20 : 0));
    if (path.includes('notes')) throw new Error('No picture');
    return `data:image/jpeg;base64,${btoa(`${path} ${format}`)}`;
  },
}));

const picked = (...paths: string[]) => ({
  canceled: false,
  assets: paths.map(uri => ({ uri, width: 4000, height: 3000 })),
});
showAlertSeam.bind(showAlert);
/** What the alerts said that have come since the last time. */
function readAlerts() {
  const texts = [];
  for (let alert = alertQueue.current(); alert; alert = alertQueue.current()) {
    texts.push(alert.request.message);
    alert.answer(undefined);
  }
  return texts;
}

/** Opens the sheet and taps the entry with this text. */
function choose(entry: string, options: Partial<Parameters<typeof showPhotoActionSheet>[0]> = {}) {
  return showPhotoActionSheet({
    photoType: 1,
    showActionSheetWithOptions: (sheet, onChosen) => onChosen(sheet.options.indexOf(entry)),
    ...options,
  });
}

it.each([
  [4000, 3000, 2048, 1536],
  [3000, 4000, 1536, 2048],
  [5000, 5000, 2048, 2048],
  [2048, 1000, 2048, 1000],
  [3000, 1001, 2048, (1001 / 3000) * 2048],
])('shrinks %i x %i', (width, height, finalWidth, finalHeight) => {
  expect(getOptimizedImageDimensions(width, height)).toEqual({ finalWidth, finalHeight });
});

describe('the photo sheet', () => {
  it('gives several photos in the order in which they were picked', async () => {
    picker.launchImageLibraryAsync.mockResolvedValue(
      picked('/first.jpg', '/second.PNG', '/third.jpg'),
    );
    const onPicked = vi.fn(() => Promise.race([adding, 'still adding']));
    const adding = choose('Select photos', { multiple: true, onPicked });
    const photos = [await adding].flat();
    await expect(onPicked.mock.results[0]?.value).resolves.toBe('still adding');
    const { readFile } = await import('../../platform/files.web');
    const { getPhotoPath } = await import('../../backend/photoFiles');
    const contents = await Promise.all(
      photos.map(async photo => (await readFile(getPhotoPath(photo!.fileName!))).text()),
    );
    expect(contents).toEqual(['/first.jpg JPEG', '/second.PNG PNG', '/third.jpg JPEG']);
    expect(new Set(photos.map(photo => photo!.remoteId)).size).toBe(3);
  });

  it.each([
    ['image/png', PhotoTypes.INVOICE, 'PNG'],
    ['image/gif', PhotoTypes.INVOICE, 'PNG'],
    ['image/webp', PhotoTypes.LOGO, 'PNG'],
    ['image/webp', PhotoTypes.INVOICE, 'JPEG'],
    ['image/jpeg', PhotoTypes.LOGO, 'JPEG'],
  ])(
    "packs %s for photo type %i as %s, also when its address doesn't tell what it is",
    async (mimeType, photoType, format) => {
      const [asset] = picked('blob:picture').assets;
      picker.launchImageLibraryAsync.mockResolvedValue({
        canceled: false,
        assets: [{ ...asset, mimeType }],
      });
      const photo = [await choose('Select a photo', { photoType })].flat()[0]!;
      const { readFile } = await import('../../platform/files.web');
      const { getPhotoPath } = await import('../../backend/photoFiles');
      expect(await (await readFile(getPhotoPath(photo.fileName!))).text()).toBe(
        `blob:picture ${format}`,
      );
    },
  );

  it('keeps the first ten of too many, and says so', async () => {
    const many = Array.from({ length: 12 }, (_, i) => `/${i}.jpg`);
    picker.launchImageLibraryAsync.mockResolvedValue(picked(...many));
    const photos = await choose('Select photos', { multiple: true });
    expect(photos).toHaveLength(10);
    expect(readAlerts()).toEqual(['You can add up to 10 photos at a time.']);
  });

  it('adds the pictures among several files, and names the one that is none', async () => {
    const files = picked('/first.jpg', '/notes.txt', '/third.jpg');
    const assets = files.assets.map(asset => ({ ...asset, fileName: asset.uri.slice(1) }));
    picker.launchImageLibraryAsync.mockResolvedValue({ ...files, assets });
    expect(await choose('Select photos', { multiple: true })).toHaveLength(2);
    expect(readAlerts()).toEqual([expect.stringMatching(/^notes.txt: .*JPG or PNG/)]);
  });

  it('replaces and deletes an image within its record', async () => {
    const photo = { ...defaultPhoto(), url: 'https://photos/1', updatedAt: new Date(5) };
    picker.launchCameraAsync.mockResolvedValue(picked('/new.jpg'));
    const { remoteId, url, updatedAt } = photo;
    expect(await choose('Take photo', { photo })).toMatchObject({
      remoteId,
      url,
      updatedAt,
      type: 1,
    });
    expect(await choose('Delete', { photo, allowDeleting: true })).toMatchObject({
      remoteId,
      url,
      deleted: true,
      fileName: null,
    });
  });

  it('gives nothing when the user backs out, refuses the camera or it fails', async () => {
    picker.launchCameraAsync.mockResolvedValue({ canceled: true, assets: null });
    const onPicked = vi.fn();
    expect(await choose('Take photo', { onPicked })).toBeUndefined();
    expect(onPicked).not.toHaveBeenCalled();
    expect(readAlerts()).toEqual([]);

    picker.requestCameraPermissionsAsync.mockResolvedValueOnce({ granted: false });
    expect(await choose('Take photo')).toBeUndefined();
    const refusal = Object.assign(new Error('No'), { code: 'ERR_USER_REJECTED_PERMISSIONS' });
    picker.launchCameraAsync.mockRejectedValueOnce(refusal);
    expect(await choose('Take photo')).toBeUndefined();
    picker.launchCameraAsync.mockRejectedValue(new Error('Camera is broken'));
    expect(await choose('Take photo')).toBeUndefined();
    picker.launchImageLibraryAsync.mockResolvedValue(picked('/notes.txt'));
    expect(await choose('Select a photo')).toBeUndefined();
    expect(readAlerts()).toEqual([
      'Enable camera permission in settings to take a photo',
      'Enable library access in settings to select photo(s)',
      'Camera is broken',
      expect.stringContaining('JPG or PNG'),
    ]);
  });
});
