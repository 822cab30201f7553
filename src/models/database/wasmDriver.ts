import type { Database, PreparedStatement, Sqlite3Static } from '@sqlite.org/sqlite-wasm';
import type { Driver, SqlValue } from './driver';

export interface MemoryDatabase {
  driver: Driver;
  /** The whole database as one file. */
  toBytes(): Uint8Array<ArrayBuffer>;
}

/** The engine's own functions, on addresses in its memory. */
interface RawBinding {
  sqlite3_bind_null(statement: number, index: number): number;
  sqlite3_bind_int(statement: number, index: number, value: number): number;
  sqlite3_bind_int64(statement: number, index: number, value: bigint): number;
  sqlite3_bind_double(statement: number, index: number, value: number): number;
  sqlite3_bind_text(
    statement: number,
    index: number,
    text: number,
    bytes: number,
    destructor: number,
  ): number;
}

/**
 * Hands values to a statement. The library's own way makes a new buffer for each text, which took most of the time
 * of a start with many records. Here all texts of a statement share one, which holds them until the next statement.
 */
function createBinder({ wasm, capi }: Sqlite3Static, database: Database) {
  const raw: RawBinding = wasm.exports;
  const encoder = new TextEncoder();
  let size = 64 * 1024;
  let buffer = wasm.alloc(size) as number;

  const reserve = (values: readonly SqlValue[]) => {
    // No character takes more than three bytes for each of its units.
    const needed = values.reduce<number>(
      (sum, value) => sum + (typeof value === 'string' ? value.length * 3 : 0),
      0,
    );
    if (needed <= size) return;
    buffer = wasm.realloc(buffer, needed) as number;
    size = needed;
  };

  return {
    bind(statement: PreparedStatement, values: readonly SqlValue[]) {
      reserve(values);
      const pointer = statement.pointer as number;
      const end = buffer + size;
      let free = buffer;

      const bindText = (index: number, text: string) => {
        const start = free;
        const { written } = encoder.encodeInto(text, wasm.heap8u().subarray(start, end));
        free += written;
        return raw.sqlite3_bind_text(pointer, index, start, written, capi.SQLITE_STATIC);
      };
      const bindNumber = (index: number, value: number) => {
        if ((value | 0) === value) return raw.sqlite3_bind_int(pointer, index, value);
        return Number.isSafeInteger(value)
          ? raw.sqlite3_bind_int64(pointer, index, BigInt(value))
          : raw.sqlite3_bind_double(pointer, index, value);
      };

      for (const [i, value] of values.entries()) {
        const code =
          value === null
            ? raw.sqlite3_bind_null(pointer, i + 1)
            : typeof value === 'string'
              ? bindText(i + 1, value)
              : bindNumber(i + 1, value);
        if (code !== capi.SQLITE_OK) database.checkRc(code);
      }
    },
    free: () => wasm.dealloc(buffer),
  };
}

/** SQLite in the browser's memory, empty or from a file's bytes. */
export function openMemoryDatabase(sqlite3: Sqlite3Static, bytes?: Uint8Array): MemoryDatabase {
  const database: Database = new sqlite3.oo1.DB(':memory:');
  if (bytes) load(sqlite3, database, bytes);

  const binder = createBinder(sqlite3, database);
  const statements = new Map<string, PreparedStatement>();
  const all = (sql: string, values: SqlValue[]): SqlValue[][] => {
    let statement = statements.get(sql);
    if (!statement) statements.set(sql, (statement = database.prepare(sql)));
    try {
      if (values.length) binder.bind(statement, values);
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
        binder.free();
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
