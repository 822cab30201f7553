import { logError } from '../diagnostics/logError';
import { withoutTokens } from '../diagnostics/redact';
import { trackEvent } from '../diagnostics/trackEvent';
import { requestUploadAppDumpKey, requestUploadBackupKey } from './endpoints';
import { secureAddress, uploadFileWithPerformanceTracking } from './transfers';

// The events go out without the files' addresses: whoever has one can read the whole database.

/** Uploads a zip archive of an earlier installation's databases; gives the stored file's address. */
export async function uploadBackup(
  content: string,
  sessionToken?: string,
  accountId?: string,
): Promise<string> {
  const grant = await requestUploadBackupKey(sessionToken, accountId);
  const { status, body } = await uploadFileWithPerformanceTracking({
    url: grant.signedRequest,
    content: { path: content },
    contentType: 'application/zip',
  });
  if (status !== 200) {
    void logError(new Error(`${status}: Error uploading backup: ${withoutTokens(body)}`), 'backup');
    throw new Error(`${status}: Error uploading backup`);
  }
  void trackEvent({ name: 'backup-uploaded' });
  return secureAddress(grant.url);
}

/** Uploads a record of the app's state under its key; gives the stored file's address. */
export async function uploadAppStateDump(
  sessionToken: string,
  dump: unknown,
  dumpKey: string,
): Promise<string> {
  const grant = await requestUploadAppDumpKey(sessionToken, dumpKey);
  const { status, body } = await uploadFileWithPerformanceTracking({
    url: grant.signedRequest,
    content: { text: JSON.stringify(dump) },
    contentType: 'application/json',
  });
  if (status !== 200) {
    const detail = withoutTokens(body);
    void logError(new Error(`${status}: Error uploading dump for ${dumpKey}: ${detail}`), 'dump');
    throw new Error(`${status}: Error uploading application dump for ${dumpKey}`);
  }
  await trackEvent({ name: 'dump-uploaded', meta: { dumpKey } });
  return secureAddress(grant.url);
}
