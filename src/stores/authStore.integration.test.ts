import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { localeStore } from '../i18n/localeStore';
import { crashReports } from '../platform/crashReports';
import { startTestBackend, type TestBackend } from '../../local-backend/testing.mjs';

let backend: TestBackend;
let auth: typeof import('./authStore');
let database: typeof import('../models/database/testing');
let documents: typeof import('../models/documents/record');
let keyValue: typeof import('../platform/keyValue');
let sync: typeof import('../backend/sync/syncStore');
let newDocument: typeof import('../models/documents/newDocument');

beforeAll(async () => {
  // Its own: a login's session is new, so that the requests that fail here can't be told from other tests'.
  backend = await startTestBackend({ own: true });
  process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL = backend.url;
  const { initializeParse } = await import('../backend/session');
  auth = await import('./authStore');
  database = await import('../models/database/testing');
  documents = await import('../models/documents/record');
  newDocument = await import('../models/documents/newDocument');
  keyValue = await import('../platform/keyValue');
  sync = await import('../backend/sync/syncStore');
  const { adoptSessionTokenSeam, sessionStateSeam } = await import('../seams/session');
  sessionStateSeam.bind(() => auth.authStore);
  adoptSessionTokenSeam.bind(auth.authStore.setSessionToken);
  initializeParse();
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterAll(() => backend.stop());

const PASSWORD = 'secret1';
const anAddress = () => `${crypto.randomUUID()}@example.com`;
const anInvoice = () => documents.saveInvoice(newDocument.defaultInvoice(0));
const has = ({ remoteId }: { remoteId: string }) =>
  documents.getInvoiceByRemoteId(remoteId) !== undefined;

beforeEach(async () => {
  // A new guest's first sync may still be going; the next login would join it.
  await sync.syncStore.waitForSyncProcess()?.catch(() => undefined);
  database.openTestDatabase();
  await auth.authStore.clearData();
  await auth.authStore.createGuestAccount();
});

describe('an account', () => {
  it('keeps the guest’s invoice through sign-up, sign-out and the next login', async () => {
    const { authStore } = auth;
    expect(authStore).toMatchObject({ isAuthenticated: true, isAnonymous: true });
    const invoice = await anInvoice();
    const email = anAddress();

    await authStore.signUp(email, PASSWORD, 'GB');
    expect(authStore.loginEmail).toBe(email);
    // Started again without a network, the user is still British.
    localeStore.setCountryCode(undefined);
    await authStore.refreshUsername();
    expect(localeStore.countryCode).toBe('gb');
    await vi.waitFor(() => expect(sync.syncStore.lastSyncTimestamp).toBeTruthy());
    await authStore.logout();
    expect(authStore.isAuthenticated).toBe(false);
    expect(has(invoice)).toBe(false);

    await authStore.login(email, PASSWORD);
    expect(authStore).toMatchObject({ isAuthenticated: true, loginEmail: email });
    expect(has(invoice)).toBe(true);
  });

  it('can’t take an address that another one has', async () => {
    const { authStore } = auth;
    const email = anAddress();
    await authStore.signUp(email, PASSWORD, 'GB');
    await authStore.logout();
    await authStore.createGuestAccount();
    await expect(authStore.signUp(email, PASSWORD)).rejects.toMatchObject({
      originalErrorMessage: 'The email address is already associated with an account',
    });
    expect(authStore).toMatchObject({ isAuthenticated: true, isAnonymous: true });
  });
});

it.each(['/signup', '/users/me'])(
  'signs a guest up though the answer to %s gets lost',
  async call => {
    const { authStore } = auth;
    const invoice = await anInvoice();
    const email = anAddress();
    const ask = globalThis.fetch;
    let lost = 0;
    const losing = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
      const reply = await ask(url, request);
      if (String(url).endsWith(call) && lost++ === 0) throw new TypeError('Failed to fetch');
      return reply;
    });
    await authStore.signUp(email, PASSWORD, 'GB');
    losing.mockRestore();
    expect(lost).toBeGreaterThan(0);
    expect(authStore).toMatchObject({ isAuthenticated: true, loginEmail: email });
    expect(has(invoice)).toBe(true);
  },
);

it.each([
  ['again from the first screen', true],
  ['with the form that was open', false],
])('a guest whose session has ended signs up %s, and keeps everything', async (_case, isAnew) => {
  const { authStore } = auth;
  const invoice = await anInvoice();
  await sync.syncStore.sync();
  const { forceSessionExpire, inAccountTurn } = await import('../backend/session');
  await forceSessionExpire();
  await keyValue.keyValueStore.setItem('@fm:paypalToken', 'of the guest');
  const email = anAddress();
  await expect(authStore.signUp(email, PASSWORD, 'GB')).rejects.toThrow('session has expired');
  // What the refusal has set going is over.
  await inAccountTurn(async () => undefined);
  expect(authStore.isAuthenticated).toBe(false);

  if (isAnew) expect(await authStore.createGuestAccount(async () => false)).toBe(true);
  const signUp = authStore.signUp(email, PASSWORD, 'GB');
  // Pressed on the first screen, which the end of the session has opened meanwhile.
  await Promise.all([signUp, authStore.createGuestAccount(async () => false)]);
  const { Parse } = await import('../backend/parse');
  expect((await Parse.User.currentAsync())?.getUsername()).toContain(email);
  expect(has(invoice)).toBe(true);
  expect(await keyValue.keyValueStore.getItem('@fm:paypalToken')).toBeNull();
  await sync.syncStore.sync();
  await authStore.logout();
  await authStore.login(email, PASSWORD);
  expect(has(invoice)).toBe(true);
});

it('stays signed in though the guest’s calls are refused before the answer to the sign-up comes', async () => {
  const { authStore } = auth;
  const { navigateSeam } = await import('../seams/navigation');
  const navigate = vi.fn<() => void>();
  navigateSeam.bind(navigate);
  const ask = globalThis.fetch;
  const slow = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
    const reply = await ask(url, request);
    // The guest's session has ended by now: both ways of asking hear of it.
    if (String(url).endsWith('/signup')) {
      const { syncStatus } = await import('../backend/endpoints');
      await Promise.allSettled([syncStatus(), sync.syncStore.sync()]);
    }
    return reply;
  });
  await authStore.signUp(anAddress(), PASSWORD, 'GB');
  slow.mockRestore();
  // What those calls have set going is over.
  const { inAccountTurn } = await import('../backend/session');
  await inAccountTurn(async () => undefined);
  expect(navigate).not.toHaveBeenCalled();
  expect(authStore).toMatchObject({ isAuthenticated: true, isAnonymous: false });
  await sync.syncStore.sync();
});

it('keeps a guest’s unsynced work when the answer to the sign-up got lost', async () => {
  const { authStore } = auth;
  const invoice = await anInvoice();
  const email = anAddress();
  const { signUp } = await import('../backend/endpoints');
  await signUp(email, PASSWORD, 'GB');

  await authStore.login(email, PASSWORD);
  expect(authStore).toMatchObject({ isAnonymous: false, loginEmail: email });
  expect(has(invoice)).toBe(true);
});

it.each([
  ['has registered the guest', false],
  ['has made a new account, since the guest’s session had ended', true],
])('a second sign-up gets in where the first, unanswered one %s', async (_case, hasEnded) => {
  const { authStore } = auth;
  const { Parse } = await import('../backend/parse');
  const invoice = await anInvoice();
  await sync.syncStore.sync();
  if (hasEnded) await authStore.setSessionToken('');
  const email = anAddress();
  const ask = globalThis.fetch;
  const losing = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
    if (String(url).endsWith('/signup')) await ask(url, request);
    throw new TypeError('Failed to fetch');
  });
  await expect(authStore.signUp(email, PASSWORD, 'GB')).rejects.toThrow('Unable to connect');
  losing.mockRestore();

  // The first screen makes a guest again before it shows the form.
  await authStore.setSessionToken('');
  await authStore.createGuestAccount(async () => false);
  await documents.saveInvoice({ ...invoice, title: 'Later', updated: new Date() });
  await authStore.signUp(email, PASSWORD, 'GB');
  expect((await Parse.User.currentAsync())?.getUsername()).toContain(email);
  await sync.syncStore.sync();
  const stored = await new Parse.Query('Invoice').equalTo('remoteId', invoice.remoteId).find();
  expect(stored.map(object => object.get('title'))).toEqual(['Later']);
});

it('a login has its own sync, whatever becomes of the one under way as its session ended', async () => {
  const { authStore } = auth;
  const email = anAddress();
  await authStore.signUp(email, PASSWORD, 'GB');
  await sync.syncStore.sync();
  const ask = globalThis.fetch;
  let letGo = () => {};
  const loggedIn = new Promise<void>(resolve => (letGo = resolve));
  let isHeld = false;
  const slow = vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
    if (!isHeld && String(url).includes('/classes/')) {
      isHeld = true;
      await loggedIn;
    }
    const reply = await ask(url, request);
    if (String(url).endsWith('/login')) setTimeout(letGo, 500);
    return reply;
  });
  const late = sync.syncStore.sync();
  late.catch(() => undefined);
  await vi.waitFor(() => expect(isHeld).toBe(true));
  await authStore.setSessionToken('');

  await authStore.login(email, PASSWORD);
  slow.mockRestore();
  expect(authStore.isAuthenticated).toBe(true);
  await expect(late).rejects.toThrow();
});

it('a login goes on by itself where the network broke off', async () => {
  const { authStore } = auth;
  const invoice = await anInvoice();
  const email = anAddress();
  await authStore.signUp(email, PASSWORD, 'GB');
  await sync.syncStore.sync();
  await authStore.logout();

  // The backend's client tries each request five times itself.
  await backend.addRule({ path: 'classes/Setting', status: 0, times: 5 });
  await authStore.login(email, PASSWORD);
  expect(authStore.isAuthenticated).toBe(true);
  expect(has(invoice)).toBe(true);
});

it('lets everybody in while the crash reporter is down', async () => {
  const { authStore } = auth;
  const setUserId = () => {
    throw new Error('Service is down');
  };
  crashReports.connect({ ...crashReports.current, setUserId });
  try {
    const email = anAddress();
    await authStore.signUp(email, PASSWORD, 'GB');
    await authStore.logout();
    await authStore.login(email, PASSWORD);
    expect(authStore).toMatchObject({ isAuthenticated: true, loginEmail: email });
  } finally {
    crashReports.disconnect();
  }
});

it.each([
  ['a guest', false],
  ['a guest whose session has ended', true],
])('asks before the login of another replaces what %s has written', async (_who, hasEnded) => {
  const { authStore } = auth;
  const other = anAddress();
  await authStore.signUp(other, PASSWORD, 'GB');
  await authStore.logout();
  await authStore.createGuestAccount();
  const invoice = await anInvoice();
  await sync.syncStore.sync();
  if (hasEnded) await authStore.setSessionToken('');

  expect(await authStore.login(other, PASSWORD, async () => false)).toBe(false);
  expect(has(invoice)).toBe(true);
  expect(await authStore.login(other, PASSWORD, async () => true)).toBe(true);
  expect(has(invoice)).toBe(false);
});

describe('a login that fails', () => {
  it('costs a guest nothing', async () => {
    const { authStore } = auth;
    const invoice = await anInvoice();
    const guest = authStore.sessionToken;
    await expect(authStore.login(anAddress(), PASSWORD)).rejects.toMatchObject({
      originalErrorMessage: 'No user with such email was found',
    });
    await backend.addRule({ path: 'login', session: guest, status: 503, times: 1 });
    await expect(authStore.login(anAddress(), PASSWORD)).rejects.toThrow();
    expect(authStore.sessionToken).toBe(guest);
    expect(has(invoice)).toBe(true);
  });

  it('after an expired session leaves unsynced work for the right password', async () => {
    const { authStore } = auth;
    const email = anAddress();
    await authStore.signUp(email, PASSWORD, 'GB');
    await authStore.setSessionToken('');
    const invoice = await anInvoice();

    await expect(authStore.login(email, 'wrong password')).rejects.toMatchObject({
      originalErrorMessage: 'Wrong password',
    });
    expect(authStore.loginEmail).toBe(email);
    await authStore.login(email.toUpperCase(), PASSWORD);
    expect(has(invoice)).toBe(true);
  });

  it('after an expired session asks before another account replaces unsynced work', async () => {
    const { authStore } = auth;
    const other = anAddress();
    await authStore.signUp(other, PASSWORD, 'GB');
    await authStore.logout();
    await authStore.createGuestAccount();
    await authStore.signUp(anAddress(), PASSWORD, 'GB');
    await authStore.setSessionToken('');
    const invoice = await anInvoice();

    const no = vi.fn<() => Promise<boolean>>().mockResolvedValue(false);
    expect(await authStore.login(other, PASSWORD, no)).toBe(false);
    expect(await authStore.createGuestAccount(no)).toBe(false);
    expect(no).toHaveBeenCalledTimes(2);
    expect([authStore.isAuthenticated, has(invoice)]).toEqual([false, true]);
    expect(await authStore.login(other, PASSWORD, async () => true)).toBe(true);
    expect(has(invoice)).toBe(false);
  });
});

it('knows after a restart whose unsynced work this is, though their address was changed elsewhere', async () => {
  const { authStore } = auth;
  const email = anAddress();
  await authStore.signUp(email, PASSWORD, 'GB');
  await authStore.setSessionToken('');
  const invoice = await anInvoice();
  Object.assign(authStore, { loginEmail: 'earlier@example.com', userId: '' });
  const no = vi.fn<() => Promise<boolean>>().mockResolvedValue(false);
  expect(await authStore.login(email, PASSWORD, no)).toBe(true);
  expect(no).not.toHaveBeenCalled();
  expect(has(invoice)).toBe(true);
});

it('finishes a wipe that was cut short before anybody else comes in', async () => {
  const { authStore } = auth;
  const invoice = await anInvoice();
  await keyValue.keyValueStore.setItem('@fm:wipePending', 'true');
  await authStore.init();
  expect(authStore.isAuthenticated).toBe(false);
  expect(has(invoice)).toBe(false);
});
