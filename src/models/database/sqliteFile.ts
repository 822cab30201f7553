import type { Driver } from './driver';

/** Settings for files on disk. FULL: a saved document must outlive an empty battery. */
export function configureFile(driver: Driver) {
  driver.exec('PRAGMA journal_mode = WAL');
  driver.exec('PRAGMA synchronous = FULL');
  // With the default cache a list of 20,000 documents takes four times as long.
  driver.exec('PRAGMA cache_size = -16000');
}

/** The database itself, its journals, and earlier ones that were damaged and set aside. */
export const isFileOf = (database: string, file: string) =>
  file === database || file.startsWith(`${database}-`) || file.startsWith(`${database}.damaged-`);
