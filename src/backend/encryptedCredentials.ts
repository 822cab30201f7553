import { z } from 'zod';
import { EncryptedStorageKeys } from '../config/keys';
import { keyValueStore } from '../platform/keyValue';
import { logError } from '../diagnostics/logError';
import { rsaKeys } from '../platform/rsaKeys';
import { invoke } from './invoke';
import { getSessionToken } from './sessionToken';

const scannerCredentials = z.object({
  apiKey: z.string(),
  clientId: z.string(),
  username: z.string(),
});

export type ScannerCredentials = z.infer<typeof scannerCredentials>;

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
    const parsed = scannerCredentials.safeParse(JSON.parse(plain));
    // Names no value: a parser's own message would quote the credentials into the log.
    if (!parsed.success) throw new Error('Incomplete receipt scanner credentials');
    await keyValueStore.setItem(
      EncryptedStorageKeys.VERYFI_CREDENTIALS,
      JSON.stringify(parsed.data),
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
