import { resolveObjectURL } from 'node:buffer';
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
