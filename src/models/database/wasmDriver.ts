import type { Database, PreparedStatement, Sqlite3Static } from '@sqlite.org/sqlite-wasm';
import type { Driver, SqlValue } from './driver';

export interface MemoryDatabase {
  driver: Driver;
  /** The whole database as one file. */
  toBytes(): Uint8Array<ArrayBuffer>;
}

/** SQLite in the browser's memory, empty or from a file's bytes. */
export function openMemoryDatabase(sqlite3: Sqlite3Static, bytes?: Uint8Array): MemoryDatabase {
  const database: Database = new sqlite3.oo1.DB(':memory:');
  if (bytes) load(sqlite3, database, bytes);

  const statements = new Map<string, PreparedStatement>();
  const all = (sql: string, values: SqlValue[]): SqlValue[][] => {
    let statement = statements.get(sql);
    if (!statement) statements.set(sql, (statement = database.prepare(sql)));
    try {
      if (values.length) statement.bind(values);
      const rows: SqlValue[][] = [];
      while (statement.step()) rows.push(statement.get([]) as SqlValue[]);
      return rows;
    } finally {
      statement.reset();
    }
  };
  return {
    driver: {
      exec: sql => void database.exec(sql),
      run: (sql, values) => void all(sql, values),
      all,
      close() {
        for (const statement of statements.values()) statement.finalize();
        database.close();
      },
    },
    toBytes: () => sqlite3.capi.sqlite3_js_db_export(database.pointer!),
  };
}

function load(sqlite3: Sqlite3Static, database: Database, bytes: Uint8Array) {
  const { capi, wasm } = sqlite3;
  const start = wasm.allocFromTypedArray(bytes as Uint8Array<ArrayBuffer>);
  const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_RESIZEABLE;
  const size = bytes.byteLength;
  const code = capi.sqlite3_deserialize(database.pointer!, 'main', start, size, size, flags);
  database.checkRc(code);
}
