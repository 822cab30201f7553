import { Paths } from 'expo-file-system';
import { openDatabaseAsync } from 'expo-sqlite';

type Row = Record<string, unknown>;

/** Reads a database that an earlier app left in the documents folder, and changes nothing in it. */
export async function readLegacyDatabase(name: string, query: string): Promise<Row[]> {
  const folder = decodeURI(Paths.document.uri.replace(/^file:\/\//, ''));
  // Opening one that isn't there would make an empty one.
  if (!Paths.document.list().some(entry => entry.name === name)) {
    throw new Error(`No database ${name}`);
  }
  const database = await openDatabaseAsync(name, {}, folder);
  try {
    await database.execAsync('PRAGMA query_only = ON');
    return await database.getAllAsync<Row>(query);
  } finally {
    await database.closeAsync();
  }
}
