import init from '@sqlite.org/sqlite-wasm';
import { describe, it } from 'vitest';
import { getAllClients } from '../../src/models/clients';
import { prepareDatabase, RClient, RInvoice, realm } from '../../src/models/database';
import type { Storage } from '../../src/models/database/driver';
import { nodeStorage } from '../../src/models/database/nodeStorage';
import { replaceStorage } from '../../src/models/database/realm';
import { openMemoryDatabase } from '../../src/models/database/wasmDriver';
import { getInvoicesWithClient } from '../../src/models/documents/queries';
import { sumInvoicesByClient } from '../../src/screens/clients/clientsData';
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
  it('shows what was billed to each client', async () => {
    replaceStorage(await storage());
    await prepareDatabase();
    realm().write(writer => {
      for (const client of data.clients) writer.upsert(RClient, client);
      for (const document of data.documents) writer.upsert(RInvoice, document);
    });
    const [{ remoteId: client }, { remoteId: document }] = [data.clients[0]!, data.documents[0]!];
    let edits = 0;
    await measure(`${engine}: client list after an edit`, 50, () => {
      // An earlier answer must not serve again.
      const updated = new Date(edits++);
      realm().write(writer => {
        writer.upsert(RClient, { remoteId: client, updated });
        writer.upsert(RInvoice, { remoteId: document, updated });
      });
      sumInvoicesByClient(getInvoicesWithClient());
      getAllClients().keys();
    });
  });
});
