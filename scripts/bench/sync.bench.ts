import { afterAll, beforeAll, it } from 'vitest';
import type { TestBackend } from '../../local-backend/testing.mjs';
import { createDevice, documentsTable, startSyncBackend } from '../../src/backend/sync/testing';
import { RInvoice } from '../../src/models/database';
import { generateData } from '../lib/generateData';
import { measure } from './measure';

let backend: TestBackend;
beforeAll(async () => {
  backend = await startSyncBackend();
});
afterAll(() => backend.stop());

/** The time that this thread has worked, whatever else keeps the machine busy. */
function workedFor(): number {
  const { user, system } = process.threadCpuUsage();
  return (user + system) / 1000;
}

/** Runs the job and gives the longest time in which nothing else had a turn. */
async function longestFreeze(job: () => Promise<unknown>): Promise<number> {
  let longest = 0;
  let last = workedFor();
  const timer = setInterval(() => {
    const now = workedFor();
    longest = Math.max(longest, now - last);
    last = now;
  }, 1);
  try {
    await job();
  } finally {
    clearInterval(timer);
  }
  return longest;
}

it('sync', async () => {
  const { documents } = generateData({ documents: 10_000 });
  const sessionToken = await backend.newGuest();
  const [office, phone] = [createDevice(sessionToken), createDevice(sessionToken)];
  office.database.write(writer => {
    for (const document of documents) writer.upsert(RInvoice, document);
  });
  const only = documentsTable;
  await measure('push 10,000 documents', 60_000, () => office.sync({ only }), 1);

  phone.network.fail({ kind: 'before', after: 4 });
  await phone.sync({ only, isFull: true }).catch(() => undefined);
  console.log(`  interrupted with ${phone.database.all(RInvoice).length} documents here`);
  let freeze = 0;
  const pull = async () => {
    freeze = await longestFreeze(() => phone.sync({ only, isFull: true }));
  };
  await measure('pull the rest', 10_000, pull, 1);
  console.log(
    `  ${phone.database.all(RInvoice).length} documents, longest freeze ${freeze.toFixed(0)} ms`,
  );

  const tablet = createDevice(sessionToken);
  const first = async () => {
    freeze = await longestFreeze(() => tablet.sync({ only, isFull: true }));
  };
  await measure('first sync of 10,000 documents', 10_000, first, 1);
  console.log(`  longest freeze ${freeze.toFixed(0)} ms (goal 100 ms)`);
  await measure('a sync with nothing new', 200, () => tablet.sync({ only }));
});
