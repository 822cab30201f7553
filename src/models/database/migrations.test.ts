import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { storedTypes, RInvoice, RPhoto } from './index';
import { onMigration } from './migrations';
import { nodeStorage } from './nodeStorage';
import { Store } from './store';

const hosts = {
  oldDevelopmentPrefix: 'dev-photos.',
  oldProductionPrefix: 'photos.',
  stagingOrigin: 'https://staging.test',
  productionOrigin: 'https://pictures.test',
};

/** A file as the app of that version left it. */
function fileAt(version: number, records: { table: string; record: Record<string, unknown> }[]) {
  const storage = nodeStorage(mkdtempSync(join(tmpdir(), 'old-')));
  const { driver } = storage.open('db.realm');
  for (const { table, record } of records) {
    driver.exec(`CREATE TABLE IF NOT EXISTS ${table}_j(rid INTEGER PRIMARY KEY, j TEXT NOT NULL)`);
    const json = JSON.stringify({ updated: 1, deleted: false, ...record });
    driver.run(`INSERT INTO ${table}_j(j) VALUES(?)`, [json]);
  }
  driver.exec(`PRAGMA user_version = ${version}`);
  driver.close();
  return new Store(storage.open('db.realm'), {
    tables: storedTypes,
    schemaVersion: 49,
    migrate: (from, old) => onMigration(from, old, hosts),
    flushed: async () => undefined,
  });
}

const photo = (remoteId: string, more: object) => ({
  table: 'RPhoto',
  record: { remoteId, ...more },
});
const document = (remoteId: string, keys: string) => ({
  table: 'RInvoice',
  record: {
    remoteId,
    createDate: 1,
    photos: [...keys].map((key, i) => ({ remoteId: key, photoRemoteId: `${key}${i}` })),
  },
});
const records = [
  photo('path', { filePath: '/app/photos/a.jpg', url: 'http://photos.old.test/x/a.jpg?sign=1' }),
  photo('bare', { filePath: 'b.jpg', url: 'https://dev-photos.old.test/b.jpg' }),
  photo('none', { fileName: 'kept.jpg', url: 'https://elsewhere.test/photos.c' }),
  document('twice', 'aba'),
  document('once', 'ab'),
];

it('brings the oldest files up to date', () => {
  const store = fileAt(10, records);
  const photos = store.all(RPhoto).map(({ fileName, url }) => [fileName, url]);
  expect(photos).toEqual([
    ['a.jpg', 'https://pictures.test/x/a.jpg'],
    ['b.jpg', 'https://staging.test/b.jpg'],
    ['kept.jpg', 'https://elsewhere.test/photos.c'],
  ]);
  const links = (remoteId: string) =>
    store.get(RInvoice, remoteId)!.photos.map(link => link.photoRemoteId);
  expect(links('twice')).toEqual(['a2', 'b1']);
  expect(links('once')).toEqual(['a0', 'b1']);
  // Only the changed document has to go to the server.
  expect(store.unpushed('RInvoice')).toEqual(['twice']);
  expect(store.all(RInvoice).map(({ docType }) => docType)).toEqual([0, 0]);
});

it('leaves newer files alone, but for the steps they have not seen', () => {
  const store = fileAt(19, records);
  expect(store.get(RPhoto, 'path')).toMatchObject({
    fileName: null,
    url: 'https://pictures.test/x/a.jpg',
  });
  expect(store.get(RInvoice, 'twice')!.photos).toHaveLength(3);
  expect(store.hasUnpushed()).toBe(false);
});
