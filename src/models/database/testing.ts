import { nodeStorage } from './nodeStorage';
import { realm, replaceStorage } from './realm';
import type { RecordStore } from './types';

/** An empty record store for a test, in memory or in a folder. Call it in `beforeEach`. */
export function openTestDatabase(folder?: string): RecordStore {
  replaceStorage(nodeStorage(folder));
  return realm();
}
