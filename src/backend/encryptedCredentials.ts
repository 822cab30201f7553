import { EncryptedStorageKeys } from '../config/keys';
import { keyValueStore } from '../platform/keyValue';
import { logError } from '../diagnostics/logError';
import { rsaKeys } from '../platform/rsaKeys';
import { isNetworkError } from './errors';
import { invoke } from './invoke';
import { getSessionToken } from './sessionToken';

const names = ['apiKey', 'clientId', 'username'] as const;

export type ScannerCredentials = Record<(typeof names)[number], string>;

function parseCredentials(text: string): ScannerCredentials | undefined {
  const found = JSON.parse(text) as Partial<ScannerCredentials> | null;
  if (!names.every(name => typeof found?.[name] === 'string')) return undefined;
  return Object.fromEntries(names.map(name => [name, found![name]])) as ScannerCredentials;
}

async function fetchCredentials(token: string): Promise<void> {
  const { tag, publicKey } = await rsaKeys.generate();
  try {
    const reply = await invoke<{ veryfiCredentials?: string }>(
      'POST',
      'request-encrypted-credentials',
      { publicKey },
      token,
    );
    if (!reply.veryfiCredentials) return;
    const plain = await rsaKeys.decrypt(reply.veryfiCredentials, tag);
    const credentials = parseCredentials(plain);
    // Names no value, so that none gets into the log.
    if (!credentials) throw new Error('Incomplete receipt scanner credentials');
    // Signed out meanwhile, they would be the next account's.
    if ((await getSessionToken()) !== token) return;
    await keyValueStore.setItem(
      EncryptedStorageKeys.VERYFI_CREDENTIALS,
      JSON.stringify(credentials),
    );
  } finally {
    await rsaKeys.remove(tag);
  }
}

/** Fetches the receipt scanner's credentials, readable for this device only. Only a missing network makes it reject. */
export async function requestEncryptedCredentials(): Promise<void> {
  try {
    const token = await getSessionToken();
    if (token && rsaKeys.isAvailable()) await fetchCredentials(token);
  } catch (error) {
    void logError(
      error instanceof SyntaxError ? new Error('Unreadable credentials') : error,
      'client',
    );
    if (isNetworkError(error)) throw error;
  }
}

/** The same at the start of the app, where nobody waits for them. Never rejects. */
export const initEncryptedCredentials = (): Promise<void> =>
  requestEncryptedCredentials().catch(() => undefined);

/** The stored credentials; nothing when there are none, or none that can be read. */
export async function readScannerCredentials(): Promise<ScannerCredentials | undefined> {
  const text = await keyValueStore.getItem(EncryptedStorageKeys.VERYFI_CREDENTIALS);
  try {
    return text ? parseCredentials(text) : undefined;
  } catch {
    return undefined;
  }
}
