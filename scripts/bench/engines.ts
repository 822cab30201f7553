import init from '@sqlite.org/sqlite-wasm';
import { prepareDatabase, RClient, RInvoice, realm } from '../../src/models/database';
import { browserStorage } from '../../src/models/database/browserStorage';
import { nodeStorage } from '../../src/models/database/nodeStorage';
import { replaceStorage } from '../../src/models/database/realm';
import type { generateData } from '../lib/generateData';

/** The record store as in tests, and on the engine that browsers run it on. */
export const engines = Object.entries({
  Node: nodeStorage(),
  browser: browserStorage(() => init()),
});

type Records = Partial<Pick<ReturnType<typeof generateData>, 'clients' | 'documents'>>;

/** Begins a database that holds these records only. */
export async function openFilled(
  storage: (typeof engines)[number][1],
  { clients = [], documents = [] }: Records,
) {
  replaceStorage(storage);
  await prepareDatabase();
  realm().write(writer => {
    for (const client of clients) writer.upsert(RClient, client);
    for (const document of documents) writer.upsert(RInvoice, document);
  });
}
