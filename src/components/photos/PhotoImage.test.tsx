import { render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { downloadRealmPhoto } from '../../backend/sync/photoTransfers';
import { crashReports } from '../../platform/crashReports';
import { PhotoImage } from './PhotoImage';

vi.mock('../../backend/sync/photoTransfers', () => ({ downloadRealmPhoto: vi.fn() }));
vi.mock('../../backend/photoFiles', () => ({ getPhotoPath: (name: string) => `/photos/${name}` }));

const download = vi.mocked(downloadRealmPhoto);
const recordError = vi.fn();
crashReports.connect({ ...crashReports.current, recordError });
beforeEach(() => void vi.clearAllMocks());

it('fetches a photo once however often it is drawn, and ignores one that comes too late', async () => {
  const photoDownloaded = vi.fn();
  let finishFirst = (_file: { fileName: string; md5: string }): void => undefined;
  download.mockReturnValueOnce(new Promise(resolve => (finishFirst = resolve)));
  download.mockResolvedValueOnce({ fileName: 'second.jpg', md5: '2' });

  const first = { url: 'https://cdn/first' };
  const { rerender } = render(<PhotoImage photo={first} photoDownloaded={photoDownloaded} />);
  rerender(<PhotoImage photo={{ ...first }} photoDownloaded={photoDownloaded} />);
  expect(download).toHaveBeenCalledOnce();
  expect(screen.getByTestId('Indicator')).toBeTruthy();

  rerender(<PhotoImage photo={{ url: 'https://cdn/2' }} photoDownloaded={photoDownloaded} />);
  expect(await screen.findByTestId('photo')).toBeTruthy();
  finishFirst({ fileName: 'first.jpg', md5: '1' });
  await Promise.resolve();
  expect(photoDownloaded).toHaveBeenCalledExactlyOnceWith('second.jpg', '2');
});

it('says so when a photo can not be loaded, and tries again at the next visit', async () => {
  download.mockRejectedValueOnce(new Error('offline'));
  download.mockResolvedValueOnce({ fileName: 'late.jpg', md5: '1' });
  const photo = { url: 'https://cdn/photo' };
  const { rerender, unmount } = render(<PhotoImage photo={photo} />);
  expect(await screen.findByLabelText('error')).toBeTruthy();
  rerender(<PhotoImage photo={photo} height={50} />);
  expect(download).toHaveBeenCalledOnce();
  expect(recordError).toHaveBeenCalledOnce();

  unmount();
  render(<PhotoImage photo={photo} />);
  await waitFor(() => expect(screen.getByTestId('photo')).toBeTruthy());
});

it.each([
  ['deleted', { url: 'https://cdn/photo', deleted: true }, 'photo.jpg'],
  ['neither fetched nor fetchable', {}, undefined],
])('draws a camera for a photo that is %s', (_case, photo, fileName) => {
  render(<PhotoImage photo={photo} fileName={fileName} />);
  expect(screen.getByTestId('Icon')).toBeTruthy();
  expect(download).not.toHaveBeenCalled();
});
