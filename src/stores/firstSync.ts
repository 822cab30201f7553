import { isNetworkError } from '../backend/errors';
import { getSyncData } from '../backend/sync/engine';
import { syncStore } from '../backend/sync/syncStore';
import { setLoaderText } from '../seams/overlay';

const PAUSES = [1, 2, 4, 8, 15, 15, 15];

const countRecords = () => Object.values(getSyncData()).reduce((sum, { count }) => sum + count, 0);

/**
 * Fetches all of an account's records. Where the network breaks off, it goes on by itself and shows how many have
 * come; only when for a minute nothing comes any more does it fail.
 */
export async function firstSync(pause = (seconds: number) => wait(seconds)): Promise<void> {
  let known = countRecords();
  let vainTries = 0;
  for (;;) {
    try {
      await syncStore.sync(true);
      return;
    } catch (error) {
      const count = countRecords();
      if (count > known) vainTries = 0;
      known = count;
      const seconds = PAUSES[vainTries++];
      if (!isNetworkError(error) || seconds === undefined) throw error;
      setLoaderText(`↓ ${count}`);
      await pause(seconds);
    } finally {
      setLoaderText('');
    }
  }
}

const wait = (seconds: number) => new Promise<void>(resolve => setTimeout(resolve, seconds * 1000));
