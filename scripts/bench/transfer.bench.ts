import { afterAll, beforeAll, it } from 'vitest';
import type { TestBackend } from '../../local-backend/testing.mjs';
import { createDevice, documentsTable, startSyncBackend } from '../../src/backend/sync/testing';
import { syncedTables } from '../../src/backend/sync/tables';
import { RClient, RInvoice, RItem, RSetting } from '../../src/models/database';
import { generateData } from '../lib/generateData';

let backend: TestBackend;
beforeAll(async () => {
  backend = await startSyncBackend();
});
afterAll(() => backend.stop());

/** What a device sends and fetches, uncompressed. */
function countTransfer() {
  const { fetch } = globalThis;
  let [requests, bytes] = [0, 0];
  globalThis.fetch = async (address, options) => {
    const response = await fetch(address, options);
    requests++;
    bytes += String(options?.body ?? '').length + (await response.clone().arrayBuffer()).byteLength;
    return response;
  };
  return async (name: string, goal: string, job: () => Promise<unknown>) => {
    [requests, bytes] = [0, 0];
    await job();
    const size = bytes > 1e6 ? `${(bytes / 1e6).toFixed(1)} MB` : `${(bytes / 1e3).toFixed(1)} KB`;
    console.log(
      `${name.padEnd(40)} ${`${requests}`.padStart(5)} requests ${size.padStart(9)}   (goal ${goal})`,
    );
  };
}

it('transfer', async () => {
  const { documents, clients, items, settings } = generateData({ documents: 10_000 });
  const sessionToken = await backend.newGuest();
  const devices = Array.from({ length: 3 }, () => createDevice(sessionToken));
  const [office, phone, tablet] = devices as [
    (typeof devices)[0],
    (typeof devices)[0],
    (typeof devices)[0],
  ];
  office.database.write(writer => {
    for (const document of documents) writer.upsert(RInvoice, document);
    for (const client of clients) writer.upsert(RClient, client);
    for (const item of items) writer.upsert(RItem, item);
    for (const setting of settings) writer.upsert(RSetting, setting);
  });
  const only = syncedTables;
  await office.sync({ only });

  const count = countTransfer();
  await count('first sync of 10,000 documents', 'as much as there is', () =>
    phone.sync({ only, isFull: true }),
  );
  await count('the same, cut five times', '10 % more at most', async () => {
    for (let cuts = 0; cuts < 5; cuts++) {
      tablet.network.fail({ kind: 'before', after: 18 });
      await tablet.sync({ only, isFull: true }).catch(() => undefined);
    }
    tablet.network.fail();
    await tablet.sync({ only, isFull: true });
  });
  await phone.sync({ only });
  await count('a start with nothing to do', 'under 30 KB', () => phone.sync({ only }));
  phone.saveDocument(documents[0]!.remoteId, 'One changed word');
  await count('one edit', 'under 10 KB', () => phone.sync({ only: documentsTable }));
});
