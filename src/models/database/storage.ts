import { Directory, File } from 'expo-file-system';
import { defaultDatabaseDirectory, openDatabaseSync, type SQLiteStatement } from 'expo-sqlite';
import type { Driver, SqlValue, Storage } from './driver';
import { fileOpening, isFileOf } from './sqliteFile';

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

const folder = `file://${defaultDatabaseDirectory}`;

export const storage: Storage = {
  ...fileOpening(openDriver),
  setAside(name) {
    const stamp = Date.now();
    for (const end of ['', '-wal', '-shm']) {
      const file = new File(`${folder}/${name}${end}`);
      // At once: the new file takes the old one's name.
      if (file.exists) file.moveSync(new File(`${folder}/${name}.damaged-${stamp}${end}`));
    }
    return true;
  },
  remove(name) {
    for (const file of new Directory(folder).list()) if (isFileOf(name, file.name)) file.delete();
  },
  flushed: async () => undefined,
};
