import { renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useLoadHtmlStatement } from './useLoadHtmlStatement';

vi.mock('../../../backend/sync/syncStore', () => ({ syncStore: { sync: async () => ({}) } }));

it.each<[string, () => Response, string | null]>([
  ['a statement', () => new Response('<p>INV0001</p>'), null],
  ['no invoices that match', () => new Response('', { status: 404 }), 'refused'],
  ['a server in trouble', () => new Response('', { status: 503 }), 'failed'],
  [
    'no network',
    () => {
      throw new TypeError('Failed to fetch');
    },
    'offline',
  ],
])('tells %s from the others', async (_case, answer, trouble) => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => answer());
  const { result } = renderHook(() => useLoadHtmlStatement('https://example.com/statement'));
  // The first one also loads the renderer.
  await waitFor(() => expect(result.current.isLoading).toBe(false), { timeout: 15_000 });
  expect(result.current.errorMsg).toBe(trouble);
  expect(result.current.html?.includes('INV0001') ?? false).toBe(trouble === null);
});
