import { request } from 'node:http';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startTestBackend, type TestBackend } from './testing.mjs';

let backend: TestBackend;
beforeAll(async () => {
  backend = await startTestBackend();
});
afterAll(() => backend.stop());

/** Sends what `fetch` would not: any Host, and the head of a request without its body. */
const statusOf = (method: string, path: string, headers: Record<string, string>) =>
  new Promise<number | undefined>((resolve, reject) => {
    const sent = request(backend.url + path, { method, headers }, reply => {
      resolve(reply.statusCode);
      sent.destroy();
    });
    sent.once('error', reject);
    sent.flushHeaders();
  });

it.each([
  ['a name that was led to this computer', 'GET', '/site', { host: 'evil.example' }, 421],
  [
    'a page that wants to empty it',
    'POST',
    '/_test/reset',
    { origin: 'https://evil.example' },
    403,
  ],
  ['a page without an address', 'POST', '/_test/reset', { origin: 'null' }, 403],
  ['a page that reads mails', 'GET', '/mailbox', { origin: 'http://localhost.evil.example' }, 403],
  ['an upload that nobody signed', 'PUT', '/files/photo-1', { 'content-length': '9999999' }, 403],
] as const)('refuses %s', async (_who, method, path, headers, status) => {
  expect(await statusOf(method, path, headers)).toBe(status);
});

it('slows down whoever guesses passwords, and lets nobody guess elsewhere', async () => {
  const { email, password } = await backend.newUser();
  const direct = new URLSearchParams({ username: `fm1:${email}`, password });
  const pastTheApi = await fetch(`${backend.url}/parse/login?${direct}`, {
    headers: { 'x-parse-application-id': 'fennimar-local' },
  });
  expect(await pastTheApi.json()).not.toHaveProperty('sessionToken');

  const logIn = (tried: string) =>
    backend.call('POST', '/api/v3/app/login', { username: email, password: tried });
  await Promise.all(Array.from({ length: 10 }, (_, guess) => logIn(`${guess}`)));
  const before = performance.now();
  expect(await logIn(password)).toMatchObject({ succeeded: true });
  expect(performance.now() - before).toBeGreaterThan(900);
});
