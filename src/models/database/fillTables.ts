import type { Driver, StoredRow } from './driver';
import type { RecordType } from './schema';
import { Table } from './table';

/** Lets the page do what waits. Browsers hold up timers in hidden tabs, but not messages. */
const turn = () =>
  new Promise<void>(resolve => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });

/** The engine itself is in trouble, rather than the record it was given. */
const isEngineFailure = (error: unknown) =>
  error instanceof Error && error.name === 'SQLite3Error' && !/constraint/i.test(error.message);

/**
 * Fills a fresh file with the records kept elsewhere, a few at a time, so that the page stays alive meanwhile.
 * One record that can't be read doesn't keep the others out.
 * Afterwards the store opens the file like any other.
 */
export async function fillTables(
  driver: Driver,
  types: readonly unknown[],
  slices: AsyncIterable<readonly StoredRow[]>,
): Promise<StoredRow[]> {
  const unreadable: StoredRow[] = [];
  const tables = new Map(
    (types as RecordType<object, string>[]).map(type => [
      type.name,
      new Table({ driver }, type, () => undefined),
    ]),
  );
  // Nobody else has the file yet, so one transaction can span many turns.
  driver.exec('BEGIN');
  for (const table of tables.values()) table.createTables();
  for await (const rows of slices) {
    for (const row of rows) {
      try {
        if (row.json) tables.get(row.table)?.insertStored(row.json);
      } catch (error) {
        if (isEngineFailure(error)) throw error;
        unreadable.push(row);
      }
    }
  }
  for (const table of tables.values()) {
    // Last: keeping them up to date with each record takes far longer.
    for (const createIndex of table.indexes()) {
      driver.exec(createIndex);
      await turn();
    }
  }
  driver.exec('COMMIT');
  return unreadable;
}

/**
 * Works out anew what an update of the app keeps differently beside the records, a few at a time. Tells whether
 * there was anything to do. Records of an older schema are left to the store, which rewrites them first.
 */
export async function refreshTables(
  driver: Driver,
  types: readonly unknown[],
  schemaVersion: number,
): Promise<boolean> {
  const ask = (sql: string) => driver.all(sql, [])[0]?.[0];
  const hasRecords = ask("SELECT 1 FROM sqlite_master WHERE name = 'about'");
  if (!hasRecords || ask('PRAGMA user_version') !== schemaVersion) return false;
  const tables = (types as RecordType<object, string>[]).map(
    type => new Table({ driver }, type, () => undefined),
  );
  const signature = tables.map(table => table.signature).join('|');
  const stored = ask('SELECT signature FROM about');
  if (typeof stored !== 'string' || stored === signature) return false;
  const parts = stored.split('|');
  // Nobody else has the file yet, so one transaction can span many turns.
  driver.exec('BEGIN');
  for (const [i, table] of tables.entries()) {
    table.createTables();
    for (const _step of table.refresh(parts[i])) await turn();
  }
  driver.run('UPDATE about SET signature = ?', [signature]);
  driver.exec('COMMIT');
  return true;
}
