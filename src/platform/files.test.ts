import 'fake-indexeddb/auto';
import { resolveObjectURL } from 'node:buffer';
import { forceCloseDatabase } from 'fake-indexeddb';
import { afterEach, expect, it, vi } from 'vitest';
import { files } from './files';

afterEach(() => vi.restoreAllMocks());

it.each([
  ['image/svg+xml', 'image/jpeg'],
  ['text/html; charset=utf-8', 'image/jpeg'],
  ['image/png', 'image/png'],
])('gives a fetched picture of type %s the address of a harmless %s', async (served, type) => {
  const headers = { 'content-type': served };
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('<svg/>', { headers }));
  const path = files.pathIn('photos', `${type.length}-${served.length}.jpg`);
  await files.download({ address: 'https://example.com/a', path, idleTimeout: 1000 });
  const address = files.pathIn('photos', path.replace('photos/', ''));
  expect(resolveObjectURL(address)?.type).toBe(type);
});

it('keeps pictures where the browser stores no blobs, and when it cuts the connection', async () => {
  const { put } = IDBObjectStore.prototype;
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (
    this: IDBObjectStore,
    value,
    key,
  ) {
    if (value instanceof Blob) throw new DOMException('No blobs here', 'UnknownError');
    return put.call(this, value, key);
  });
  const transactions = vi.spyOn(IDBDatabase.prototype, 'transaction');
  const path = files.pathIn('photos', 'signature.png');
  await files.writeBase64(path, btoa('one'));
  const connection = transactions.mock.contexts.at(-1) as IDBDatabase;
  connection.close();
  await files.writeBase64(path, btoa('three'));
  expect(await files.size(path)).toBe(5);

  // The browser forgets the old addresses at the same time.
  const address = files.pathIn('photos', 'signature.png');
  forceCloseDatabase(transactions.mock.contexts.at(-1) as never);
  await vi.waitFor(() => expect(files.pathIn('photos', 'signature.png')).not.toBe(address));
  const shown = resolveObjectURL(files.pathIn('photos', 'signature.png'))!;
  expect([shown.type, await shown.text()]).toEqual(['image/png', 'three']);
});
