import type { DatabaseSync, StatementSync } from 'node:sqlite';
import type { Driver, Storage } from './driver';
import { fileOpening, isFileOf } from './sqliteFile';

function openDriver(path: string): Driver {
  // Asked for at run time, so that no bundler stumbles over it.
  const { DatabaseSync: Database } = process.getBuiltinModule('node:sqlite');
  const database: DatabaseSync = new Database(path);
  const statements = new Map<string, StatementSync>();
  const prepare = (sql: string) => {
    let statement = statements.get(sql);
    if (!statement) {
      statement = database.prepare(sql);
      statement.setReturnArrays(true);
      statements.set(sql, statement);
    }
    return statement;
  };
  return {
    exec: sql => database.exec(sql),
    run: (sql, values) => void prepare(sql).run(...values),
    all: (sql, values) => prepare(sql).all(...values) as unknown as ReturnType<Driver['all']>,
    close: () => database.close(),
  };
}

/** Database files for tests and tools: in memory, or in a folder. */
export function nodeStorage(folder?: string): Storage {
  const fs = process.getBuiltinModule('node:fs');
  const filesOf = (name: string) =>
    ['', '-wal', '-shm'].map(end => `${folder}/${name}${end}`).filter(fs.existsSync);
  return {
    ...fileOpening(name => openDriver(folder ? `${folder}/${name}` : ':memory:')),
    setAside(name) {
      const stamp = Date.now();
      for (const file of filesOf(name))
        fs.renameSync(file, file.replace(name, `${name}.damaged-${stamp}`));
      return true;
    },
    remove(name) {
      const files = folder ? fs.readdirSync(folder) : [];
      for (const file of files) if (isFileOf(name, file)) fs.rmSync(`${folder}/${file}`);
    },
    flushed: async () => undefined,
  };
}
