import { Env } from '../config/env';
import { heldAbTests, getAbTests, saveAbTests } from '../diagnostics/abTests';
import { logError } from '../diagnostics/logError';
import type { ConsentStatus, ConsentType } from '../domain';
import { localeStore } from '../i18n/localeStore';
import { requestTrackingPermission } from '../platform/advertisingId';
import { isPlatformOS, PlatformOS } from '../platform/platformHelpers';
import { asError } from './errors';
import { installationDataPromise } from './installationData';
import { getHeaders, invoke } from './invoke';
import { COVERED_CALL } from './withTimeout';
import { Parse } from './parse';
import { markStartupFired, startupFired } from '../seams/startupFired';

export { installationDataPromise } from './installationData';
export { event } from './event';
export { startupFired };

const inPath = encodeURIComponent;

// Start-up and accounts

interface StartupReply {
  abTests?: Record<string, unknown>;
  countryCode?: string;
  state?: string;
}

async function adoptCountry(replied?: string): Promise<void> {
  const user = await Parse.User.currentAsync();
  const countryCode = user ? user.get('countryCode')?.toLowerCase() : replied;
  if (countryCode) localeStore.setCountryCode(countryCode);
}

/** The first call of every launch. Whatever waits for it goes on even if it fails. */
export async function startup(sessionToken?: string): Promise<void> {
  try {
    const { installation } = await installationDataPromise;
    const reply = await invoke<StartupReply>('POST', 'startup', { installation }, sessionToken);
    if (reply.abTests && Object.keys(heldAbTests.get()).length === 0) {
      await saveAbTests(reply.abTests);
    }
    await adoptCountry(reply.countryCode);
    if (reply.state === 'active' && !reply.abTests) {
      void logError(new Error('No AB Tests recieved on startup'), 'abtest');
    }
  } finally {
    markStartupFired();
  }
}

export interface LoginReply {
  succeeded: boolean;
  usernameExists?: boolean;
  session?: { sessionToken?: string; abTests?: Record<string, unknown> };
}

export async function createGuestAccount() {
  if (isPlatformOS(PlatformOS.IOS) && !Env.IS_TESTING) {
    await requestTrackingPermission().catch(error => console.warn(asError(error).message));
  }
  const [{ installation }, abTests] = await Promise.all([installationDataPromise, getAbTests()]);
  return invoke<{ sessionToken: string }>(
    'POST',
    'createGuestAccount',
    { ...installation, abTests },
    undefined,
    COVERED_CALL,
  );
}

export async function login(username: string, password: string) {
  const { installation } = await installationDataPromise;
  const credentials = { username, password, installation };
  return invoke<LoginReply>('POST', 'login', credentials, undefined, COVERED_CALL);
}

export const signUp = (email: string, password: string, countryCode: string) =>
  invoke<LoginReply>('POST', 'signup', { email, password, countryCode }, undefined, COVERED_CALL);

/** Answers with the response of status 204 when no account has that address. */
export const requestPasswordReset = (email: string) =>
  invoke<unknown>('POST', 'request-password-reset', { email }, undefined, COVERED_CALL);

export const getUserId = () => invoke('POST', 'get-user-id');

// Documents

export const sendEmail = (
  invoiceRemoteId: string,
  invoiceUpdated: number,
  msgRemoteId: string,
  versionRemoteId: string | null,
  extraFields: object,
) =>
  invoke('POST', 'email', {
    invoiceRemoteId,
    invoiceUpdated,
    msgRemoteId,
    versionRemoteId,
    ...extraFields,
  });

export const share = (invoiceRemoteId: string) =>
  invoke<{ url: string }>('POST', 'share', { invoiceRemoteId }, undefined, COVERED_CALL);

/** The backend's own id of a document. */
export const getInvoiceIdByRemoteId = (remoteId: string) =>
  invoke<string>('GET', `invoice/id/${inPath(remoteId)}`, undefined, undefined, COVERED_CALL);

/** Where files and pages are fetched from. */
export const downloadBase = () =>
  `${(Env.IS_TESTING && Env.DIRECT_API_URL) || Env.API_URL}/api/v3/app/`;

export async function getHTMLInvoiceParams(remoteId: string, updated: number) {
  return {
    headers: await getHeaders(),
    uri: `${downloadBase()}invoice/${inPath(remoteId)}.html?updated=${updated}`,
  };
}

// Receipts

/** Asks the backend to read the receipt of an expense. What it finds comes with the next sync. */
export const receiptOCR = (remoteId: string, photoRemoteId: string, sessionToken: string) =>
  invoke('POST', 'receipt-ocr', { remoteId, photoRemoteId }, sessionToken, 20_000);

// Uploads

export interface UploadGrant {
  /** Where to PUT the file. */
  signedRequest: string;
  /** Where the stored file is read later. */
  url: string;
}

export const requestUploadPhotoKey = (photoType?: number) =>
  invoke<UploadGrant>('POST', 'request-upload-photo-key', { photoType });

export const requestUploadBackupKey = (sessionToken?: string, accountId?: string) =>
  invoke<UploadGrant>(
    'POST',
    'request-upload-backup-key',
    accountId ? { accountId } : undefined,
    sessionToken,
  );

export const requestUploadAppDumpKey = (sessionToken: string, dumpKey: string) =>
  invoke<UploadGrant>('POST', 'request-upload-app-dump-key', { dumpKey }, sessionToken);

// The device and the app's version

export const deviceToken = (token: string) => invoke('POST', 'device-token', { token });

export const syncStatus = () => invoke<{ errors: string[] }>('POST', 'sync-status');

export const getServerSyncData = () => invoke('POST', 'sync-data');

export const getAppRateEnabled = () => invoke<{ isEnabled: boolean }>('POST', 'show-app-rate');

export const getMinimumAppVersion = (timeout?: number) =>
  invoke<string>('GET', 'minimum-app-version', undefined, undefined, timeout);

export const getUpdatePromptCooldown = () => invoke<number>('GET', 'update-prompt-cooldown');

// Consent

export interface AccountConsentRecord {
  consentType: ConsentType;
  /** What the consent is about: an e-mail address or a version of the terms. */
  consentValue: string;
  consentStatus: ConsentStatus;
  consentMessage: string;
  updatedConsentValue?: string;
}

export const saveAccountConsent = (records: AccountConsentRecord[]) =>
  invoke('POST', 'account-consent/save', records, undefined, COVERED_CALL);

export async function getAccountConsent(consentType: ConsentType, consentValue: string) {
  const path = `account-consent/${inPath(consentType)}/${inPath(consentValue)}`;
  const { consent } = await invoke<{ consent?: ConsentStatus }>(
    'GET',
    path,
    undefined,
    undefined,
    COVERED_CALL,
  );
  return consent;
}
