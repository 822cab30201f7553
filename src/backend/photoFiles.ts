import { logError } from '../diagnostics/logError';
import { withoutTokens } from '../diagnostics/redact';
import { trackEvent } from '../diagnostics/trackEvent';
import { invoiceMessages } from '../i18n/messages/invoiceMessages';
import { staticIntl } from '../i18n/staticIntl';
import { files } from '../platform/files';
import { uuid } from '../platform/uuid';
import { setLoaderText } from '../seams/overlay';
import { requestUploadPhotoKey } from './endpoints';
import { ApiErrorMessages, AppError, asError, ParseErrorCodes } from './errors';
import {
  downloadFileWithPerformanceTracking,
  secureAddress,
  uploadFileWithPerformanceTracking,
} from './transfers';
import { noteArrival } from './withTimeout';

export interface PhotoFile {
  /** The bare name, as photo records keep it. */
  fileName: string;
  md5: string;
}

/** Where the picture lies, in the form that image views take. */
export const getPhotoPath = (fileName: string): string => files.pathIn('photos', fileName);

/** A new file of its own for the picture; gives its name. */
export async function copyLocalPhotoToPhotoDirectory(sourcePath: string): Promise<string> {
  const fileName = `${uuid()}.jpg`;
  await files.copy(sourcePath, getPhotoPath(fileName));
  return fileName;
}

export async function saveBase64ToPng(base64: string): Promise<PhotoFile> {
  const fileName = `${uuid()}.png`;
  await files.writeBase64(getPhotoPath(fileName), base64);
  return { fileName, md5: await files.md5(getPhotoPath(fileName)) };
}

export async function downloadPhoto(uri: string): Promise<PhotoFile> {
  const fileName = `${uuid()}.jpg`;
  const filePath = getPhotoPath(fileName);
  try {
    const { status } = await downloadFileWithPerformanceTracking({ uri, filePath });
    // An error page is no picture, and kept as one it would never be fetched again.
    if (status < 200 || status > 299) throw new Error(`${status}: Error downloading photo`);
    return { fileName, md5: await files.md5(getPhotoPath(fileName)) };
  } catch (error) {
    await files.remove(getPhotoPath(fileName)).catch(() => undefined);
    throw error;
  }
}

const MEGABYTE = 1024 * 1024;

function showUploadProgress(sent: number, total: number): void {
  if (total <= 0) return;
  const text = staticIntl.formatMessage(invoiceMessages.uploadingPhotoProgress, {
    percentage: Math.round((100 * sent) / total),
    total: (total / MEGABYTE).toFixed(1),
  });
  setLoaderText(text.charAt(0).toUpperCase() + text.slice(1));
}

function uploadFailure(message: string, status?: number): Error {
  const detail = withoutTokens(message);
  if (status === undefined) {
    void logError(new Error(`Network Error uploading photo: ${detail}`), 'photo');
    const text = staticIntl.formatMessage(invoiceMessages.uploadingPhotoNetworkError);
    const error = new AppError(`${text}: ${detail}`);
    // So that whoever waits for this upload can tell it from a refusal.
    return detail.includes(ApiErrorMessages.NETWORK_REQUEST_FAILED)
      ? error
      : error.withCode(ParseErrorCodes.CONNECTION_FAILED);
  }
  void logError(new Error(`${status}: Error uploading photo: ${detail}`), 'photo');
  return new Error(`${status}: ${staticIntl.formatMessage(invoiceMessages.uploadingPhotoError)}`);
}

export interface PhotoUpload {
  fileName: string;
  remoteId: string;
  photoType?: number;
  showProgress?: boolean;
}

/** Uploads a file of the photo folder; gives the address at which every device finds it. */
export async function uploadPhoto(upload: PhotoUpload): Promise<{ url: string; md5: string }> {
  const { fileName, remoteId, photoType, showProgress = true } = upload;
  const path = getPhotoPath(fileName);
  const grant = await requestUploadPhotoKey(photoType);
  const [bytes, md5] = await Promise.all([files.size(path), files.md5(path)]);

  const operation = { id: uuid(), name: 'photo-upload', remoteId, md5, size: String(bytes) };
  const track = (meta: object) =>
    void trackEvent({ name: 'timed-operation', meta: { ...operation, ...meta } });
  const fail = (message: string, status?: number) => {
    track({ end: Date.now(), error: withoutTokens(message) });
    return uploadFailure(message, status);
  };

  track({ start: Date.now() });
  try {
    const reply = await uploadFileWithPerformanceTracking({
      url: grant.signedRequest,
      content: { path },
      contentType: 'image/jpeg',
      onUploadProgressCallback: (sent, total) => {
        noteArrival();
        if (showProgress) showUploadProgress(sent, total);
      },
    }).catch(error => {
      throw fail(asError(error).message);
    });
    if (reply.status !== 200) throw fail(reply.body, reply.status);
    track({ end: Date.now() });
    return { url: secureAddress(grant.url), md5 };
  } finally {
    setLoaderText('');
  }
}
