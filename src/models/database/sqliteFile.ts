import type { Driver, Storage } from './driver';

/** Settings for files on disk. FULL: a saved document must outlive an empty battery. */
function configureFile(driver: Driver) {
  driver.exec('PRAGMA journal_mode = WAL');
  driver.exec('PRAGMA synchronous = FULL');
  // With the default cache a list of 20,000 documents takes four times as long.
  driver.exec('PRAGMA cache_size = -16000');
}

/** The database itself, its journals, and earlier ones that were damaged and set aside. */
export const isFileOf = (database: string, file: string) =>
  file === database || file.startsWith(`${database}-`) || file.startsWith(`${database}.damaged-`);

/** Opens files that the engine itself keeps on disk. */
export function fileOpening(
  openDriver: (file: string) => Driver,
): Pick<Storage, 'prepare' | 'open'> {
  const open = (file: string) => {
    const driver = openDriver(file);
    try {
      configureFile(driver);
    } catch (error) {
      driver.close();
      throw error;
    }
    return { driver, rowsVersion: null, rows: [] };
  };
  return {
    open,
    async prepare(file, _schemaVersion, _fill, refresh) {
      let driver: Driver | undefined;
      try {
        ({ driver } = open(file));
        await refresh(driver);
      } catch {
        // Opening the file for good meets the same trouble, and knows what to do.
      } finally {
        driver?.close();
      }
      return undefined;
    },
  };
}
