import { initEncryptedCredentials } from '../backend/encryptedCredentials';
import { startup } from '../backend/endpoints';
import { logError } from '../diagnostics/logError';

/** What the first screen need not wait for. Never fails. */
export async function startUpConfigurations(): Promise<void> {
  try {
    await startup();
    await initEncryptedCredentials();
  } catch (error) {
    void logError(error, 'startup');
  }
  console.info('Start up configurations complete!');
}
