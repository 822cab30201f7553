import { fork } from 'node:child_process';
import path from 'node:path';

/**
 * The backend for a test: the one that the test run shares, else one of its own, in memory.
 * Tests run side by side, so give each its own account (`newGuest`, `newUser`) and its own rules
 * (`session`), and leave `reset` to those that have a backend to themselves (`{ own: true }`).
 */
export async function startTestBackend({ own = false, port = 0, env = {} } = {}) {
  const sharedUrl = process.env.FENNIMAR_TEST_BACKEND;
  if (sharedUrl && !own) return connect(sharedUrl, async () => {});

  const child = fork(path.join(import.meta.dirname, 'server.mjs'), [], {
    env: { ...process.env, FENNIMAR_BACKEND_FOLDER: '', FENNIMAR_BACKEND_PORT: `${port}`, ...env },
    execArgv: [],
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  });
  const ended = new Promise(resolve => child.once('exit', resolve));
  const { url } = await new Promise((resolve, reject) => {
    child.once('message', resolve);
    child.once('exit', code => reject(new Error(`The local backend ended with code ${code}`)));
  });
  return connect(url, async () => {
    child.kill();
    await ended;
  });
}

/** The same helpers for a backend that runs already, such as that of the browser tests. */
export function connect(url, stop = async () => {}) {
  async function call(method, address, body, sessionToken) {
    const reply = await fetch(url + address, {
      method,
      headers: {
        'content-type': 'application/json',
        ...(sessionToken ? { 'x-fm-session': sessionToken } : {}),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    if (!reply.ok) throw new Error(`${method} ${address}: ${reply.status} ${await reply.text()}`);
    return reply.status === 204 ? undefined : reply.json();
  }
  const post = (address, body = {}, sessionToken) => call('POST', address, body, sessionToken);

  const newGuest = async () => (await post('/api/v3/app/createGuestAccount')).sessionToken;

  return {
    url,
    stop,
    call,
    reset: () => post('/_test/reset'),
    /** Delays or fails coming requests; the fields are told in lib/testSwitches.mjs. */
    addRule: rule => post('/_test/rules', rule),
    setFlags: (flags, identity) => post('/_test/flags', { flags, identity }),
    setAnswers: answers => post('/_test/answers', answers),
    /** Puts the payment provider "paypal" or "stripe" of a session's account into a state. */
    setProvider: (provider, state, sessionToken) =>
      post('/_test/provider', { provider, state }, sessionToken),
    events: () => call('GET', '/_test/events'),
    mailbox: () => call('GET', '/_test/mailbox'),
    newGuest,
    newUser: async (email = `${crypto.randomUUID()}@example.com`, password = 'correct horse') => {
      const signup = await post(
        '/api/v3/app/signup',
        { email, password, countryCode: 'US' },
        await newGuest(),
      );
      return { email, password, sessionToken: signup.session.sessionToken };
    },
  };
}
