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
