import init from '@sqlite.org/sqlite-wasm';
import { describe, it } from 'vitest';
import { getFilteredClients } from '../../src/models/clients';
import { contains, prepareDatabase, RClient, RInvoice, realm } from '../../src/models/database';
import type { Storage } from '../../src/models/database/driver';
import { nodeStorage } from '../../src/models/database/nodeStorage';
import { replaceStorage } from '../../src/models/database/realm';
import { openMemoryDatabase } from '../../src/models/database/wasmDriver';
import { getInvoicesWithItem, getOutstandingInvoices } from '../../src/models/documents/queries';
import { generateData } from './generateData';
import { measure } from './measure';

const data = generateData();

async function browserEngine(): Promise<Storage> {
  const sqlite3 = await init();
  const { driver } = openMemoryDatabase(sqlite3);
  return { ...nodeStorage(), open: () => ({ driver, rows: [], rowsVersion: null }) };
}

describe.each([
  ['Node', async () => nodeStorage()],
  ['browser', browserEngine],
])('%s', (engine, storage) => {
  it('answers while the user types', async () => {
    replaceStorage(await storage());
    await prepareDatabase();
    realm().write(writer => {
      for (const client of data.clients) writer.upsert(RClient, client);
      for (const document of data.documents) writer.upsert(RInvoice, document);
    });
    let letters = 0;
    /** One more letter each time, after an edit, so that no earlier answer serves again. */
    const typed = (word: string) => {
      const updated = new Date(letters);
      const [{ remoteId: client }, { remoteId: document }] = [data.clients[0]!, data.documents[0]!];
      realm().write(writer => {
        writer.upsert(RClient, { remoteId: client, updated });
        writer.upsert(RInvoice, { remoteId: document, updated });
      });
      return word.slice(0, 1 + (letters++ % word.length));
    };
    await measure(`${engine}: client search`, 16, () => getFilteredClients(typed('Patel'), 50));
    await measure(`${engine}: documents by client`, 16, () =>
      getOutstandingInvoices()
        .filtered(contains('clientName', typed('Garcia')))
        .slice(0, 30),
    );
    await measure(`${engine}: documents by item`, 16, () =>
      getInvoicesWithItem(typed('socket')).slice(0, 30),
    );
  });
});
