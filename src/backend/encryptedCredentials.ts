import { EncryptedStorageKeys } from '../config/keys';
import { keyValueStore } from '../platform/keyValue';
import { logError } from '../diagnostics/logError';
import { rsaKeys } from '../platform/rsaKeys';
import { invoke } from './invoke';
import { getSessionToken } from './sessionToken';

const names = ['apiKey', 'clientId', 'username'] as const;

export type ScannerCredentials = Record<(typeof names)[number], string>;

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
    const found = JSON.parse(plain) as Partial<ScannerCredentials> | null;
    // Names no value, so that none gets into the log.
    if (!names.every(name => typeof found?.[name] === 'string')) {
      throw new Error('Incomplete receipt scanner credentials');
    }
    const credentials = Object.fromEntries(names.map(name => [name, found![name]]));
    await keyValueStore.setItem(
      EncryptedStorageKeys.VERYFI_CREDENTIALS,
      JSON.stringify(credentials),
    );
  } finally {
    await rsaKeys.remove(tag);
  }
}

/** Fetches the receipt scanner's credentials, readable for this device only. Never rejects. */
export async function initEncryptedCredentials(): Promise<void> {
  try {
    const token = await getSessionToken();
    if (token && rsaKeys.isAvailable()) await fetchCredentials(token);
  } catch (error) {
    logError(error instanceof SyntaxError ? new Error('Unreadable credentials') : error, 'client');
  }
}
