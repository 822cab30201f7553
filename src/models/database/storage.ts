import { File } from 'expo-file-system';
import { defaultDatabaseDirectory, openDatabaseSync, type SQLiteStatement } from 'expo-sqlite';
import type { Driver, SqlValue, Storage } from './driver';
import { configureFile } from './sqliteFile';

/** The phone's own SQLite. */
function openDriver(file: string): Driver {
  const database = openDatabaseSync(file);
  const statements = new Map<string, SQLiteStatement>();
  const execute = (sql: string, values: SqlValue[]) => {
    let statement = statements.get(sql);
    if (!statement) statements.set(sql, (statement = database.prepareSync(sql)));
    return statement.executeForRawResultSync<Record<string, SqlValue>>(values);
  };
  return {
    exec: sql => database.execSync(sql),
    run: (sql, values) => execute(sql, values).resetSync(),
    all: (sql, values) => {
      const result = execute(sql, values);
      try {
        return result.getAllSync() as SqlValue[][];
      } finally {
        result.resetSync();
      }
    },
    // Finalizes the statements too. Doing that here would throw after a damaged page, and leave the file open.
    close: () => database.closeSync(),
  };
}

const filesOf = (name: string) =>
  ['', '-wal', '-shm'].map(end => ({
    end,
    file: new File(`file://${defaultDatabaseDirectory}/${name}${end}`),
  }));

export const storage: Storage = {
  prepare: async () => undefined,
  open(name) {
    const driver = openDriver(name);
    try {
      configureFile(driver);
    } catch (error) {
      driver.close();
      throw error;
    }
    return { driver, rowsVersion: null, rows: [] };
  },
  setAside(name) {
    const stamp = Date.now();
    for (const { end, file } of filesOf(name)) {
      if (file.exists)
        file.move(new File(`file://${defaultDatabaseDirectory}/${name}.damaged-${stamp}${end}`));
    }
    return true;
  },
  remove(name) {
    for (const { file } of filesOf(name)) if (file.exists) file.delete();
  },
  flushed: async () => undefined,
};
