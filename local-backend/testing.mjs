import { fork } from 'node:child_process';
import path from 'node:path';
import { connect } from './testClient.mjs';

export { connect };

/** Lets no test fail the requests of another one. */
const shared = backend => ({
  ...backend,
  addRule(rule) {
    const isOwn = rule.session || /[\da-f-]{30}|[\da-f]{20}/.test(rule.path);
    if (isOwn) return backend.addRule(rule);
    throw new Error(
      'A rule needs a `session`, or a path with an id, where tests share the backend',
    );
  },
});

/**
 * The backend for a test: the one that the test run shares, else one of its own, in memory.
 * Tests run side by side, so give each its own account (`newGuest`, `newUser`) and its own rules
 * (`session`), and leave `reset` to those that have a backend to themselves (`{ own: true }`).
 */
export async function startTestBackend({ own = false, port = 0, env = {} } = {}) {
  const sharedUrl = process.env.FENNIMAR_TEST_BACKEND;
  if (sharedUrl && !own) return shared(connect(sharedUrl));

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
