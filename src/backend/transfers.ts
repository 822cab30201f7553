import { Env } from '../config/env';
import type { DownloadRequest, Upload, UploadRequest } from '../platform/files.types';
import { files } from '../platform/files';
import { noteArrival } from './withTimeout';

const READ_TIMEOUT = 120_000;
const UPLOAD_TIMEOUT = 300_000;

const onThisComputer = /^http:\/\/(localhost|127\.0\.0\.1|\[::1\])(?=[:/]|$)/i;

/** Nothing travels in the clear, except to the local backend of a development build. */
export const secureAddress = (address: string): string =>
  onThisComputer.test(address) && onThisComputer.test(Env.API_URL)
    ? address
    : address.replace(/^http:\/\//i, 'https://');

export const downloadFileWithPerformanceTracking = (request: {
  uri: string;
  filePath: string;
  headers?: DownloadRequest['headers'];
}) =>
  files.download({
    address: secureAddress(request.uri),
    path: request.filePath,
    headers: request.headers,
    idleTimeout: READ_TIMEOUT,
    onArrival: noteArrival,
  });

/** Resolves with the response, whatever its status. */
export const uploadFileWithPerformanceTracking = (request: {
  url: string;
  content: UploadRequest['content'];
  contentType: string;
  onUploadProgressCallback?: UploadRequest['onProgress'];
}): Promise<Upload> =>
  files.upload({
    address: secureAddress(request.url),
    content: request.content,
    contentType: request.contentType,
    timeout: UPLOAD_TIMEOUT,
    onProgress: request.onUploadProgressCallback,
  });
