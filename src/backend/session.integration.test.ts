import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { startTestBackend, type TestBackend } from '../../local-backend/testing.mjs';

let backend: TestBackend;
let session: typeof import('./session');
let endpoints: typeof import('./endpoints');
let rest: typeof import('./invoke');
let errors: typeof import('./errors');
let seams: typeof import('../seams/session');

/** The auth store's part: it holds the token that the screens go by. */
const auth = { sessionToken: '', loginEmail: 'owner@example.com' };
const visited: [string, object?][] = [];

async function adopt(token: string) {
  await session.setSessionToken(token);
  auth.sessionToken = token;
}

beforeAll(async () => {
  backend = await startTestBackend();
  process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
  session = await import('./session');
  endpoints = await import('./endpoints');
  rest = await import('./invoke');
  errors = await import('./errors');
  seams = await import('../seams/session');
  const { navigateSeam } = await import('../seams/navigation');
  session.initializeParse();
  seams.sessionStateSeam.bind(() => auth);
  seams.adoptSessionTokenSeam.bind(adopt);
  navigateSeam.bind((name, params) => void visited.push([name, params]));
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterAll(() => backend.stop());
beforeEach(() => {
  visited.length = 0;
});

const failing = (call: Promise<unknown>) =>
  call.then(
    () => expect.unreachable('should have failed'),
    (error: Error & { code?: number }) => error,
  );

describe('a session', () => {
  it('starts as a guest, goes on as a user and ends', async () => {
    const guest = await endpoints.createGuestAccount();
    await adopt(guest.sessionToken);
    expect(await endpoints.syncStatus()).toEqual({ errors: [] });

    const email = `${crypto.randomUUID()}@example.com`;
    expect(await endpoints.signUp(email, 'secret', 'GB')).toMatchObject({ succeeded: true });
    const login = await endpoints.login(email, 'secret');
    await adopt(login.session?.sessionToken ?? '');
    expect((await session.getAccount()).id).toEqual(expect.any(String));

    await adopt('');
    await expect(session.getAccount()).rejects.toThrow('No Session Token');
    expect((await rest.getHeaders())['x-fm-session']).toBe('');
  });

  it('leads to the login once the server ends it, even while support chat is down', async () => {
    const { supportChatSdk } = await import('../platform/supportChatSdk');
    const down = async () => Promise.reject(new Error('Chat is down'));
    supportChatSdk.connect({ ...supportChatSdk.current, logout: down });
    await adopt((await endpoints.createGuestAccount()).sessionToken);
    await session.forceSessionExpire();

    const error = await failing(endpoints.syncStatus());
    supportChatSdk.disconnect();

    expect(errors.isSessionExpiredError(error)).toBe(true);
    expect(auth.sessionToken).toBe('');
    expect(await session.getSessionToken()).toBe('');
    expect(visited).toEqual([
      ['WelcomeLoginV2', { action: 'session-expired', initialEmail: 'owner@example.com' }],
    ]);
  });

  it('has ended for the next start too when the app goes down while it signs out', async () => {
    const { Parse } = await import('./parse');
    await adopt((await endpoints.createGuestAccount()).sessionToken);
    let stored: string | null | undefined;
    const signingOut = vi.spyOn(Parse.User, 'logOut').mockImplementationOnce(async () => {
      stored = await session.getSessionToken();
    });
    await adopt('');
    signingOut.mockRestore();
    expect(stored).toBe('');
  });

  it('survives what is said about another token', async () => {
    const { sessionToken } = await endpoints.createGuestAccount();
    await adopt(sessionToken);
    const error = await failing(rest.invoke('POST', 'sync-status', undefined, 'r:an-older-one'));
    expect(errors.isSessionExpiredError(error)).toBe(true);
    expect(auth.sessionToken).toBe(sessionToken);
    expect(visited).toEqual([]);
    expect(await endpoints.syncStatus()).toEqual({ errors: [] });
  });
});

describe('a call', () => {
  const withRule = async (rule: { status?: number; delay?: number }) => {
    await adopt((await endpoints.createGuestAccount()).sessionToken);
    await backend.addRule({ path: 'sync-status', session: auth.sessionToken, ...rule });
    const timeout = rule.delay && 300;
    return failing(rest.invoke('POST', 'sync-status', undefined, undefined, timeout));
  };

  it.each([
    ['a broken connection', { status: 0 }, 'Unable to connect to fm-api', 'isNetworkError'],
    [
      'no answer in time',
      { delay: 1500 },
      'Promise rejected after timeout',
      'isRequestTimedOutError',
    ],
    [
      'a page of the hotel’s network',
      { status: 200, body: '<!doctype html><title>Log in</title>' },
      'Unable to connect to fm-api',
      'isNetworkError',
    ],
    ['too many calls', { status: 429, body: 'Session required' }, 'Too many requests', undefined],
    [
      'a refusal',
      { status: 403, body: 'No accountId available' },
      'response status 403 POST',
      'isAccountIdError',
    ],
  ] as const)('tells %s', async (_, rule, message, classifier) => {
    const error = await withRule(rule);
    expect(error.message).toContain(message);
    if (classifier) expect(errors[classifier](error)).toBe(true);
    expect(visited).toEqual([]);
  });

  it('gives the response itself where there is no JSON', async () => {
    expect(await endpoints.requestPasswordReset('nobody@example.com')).toMatchObject({
      status: 204,
    });
    expect(await endpoints.getMinimumAppVersion()).toBe('1.0.0');
  });

  it('keeps tokens out of its errors', async () => {
    const error = await failing(rest.invoke('GET', 'nowhere?sessionToken=r:secret&page=2'));
    expect(error.message).not.toContain('secret');
    expect(error.message).toContain('page=2');
  });
});
