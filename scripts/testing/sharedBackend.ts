import { startTestBackend } from '../../local-backend/testing.mjs';

/** One backend for all integration tests of a run; their workers find it by this variable. */
export async function setup() {
  const backend = await startTestBackend({ own: true });
  process.env.FENNIMAR_TEST_BACKEND = backend.url;
  return backend.stop;
}
