import type { TestBackend } from './testClient.mjs';

export { connect, type TestBackend, type TestMail, type TestRule } from './testClient.mjs';

export function startTestBackend(options?: {
  own?: boolean;
  port?: number;
  env?: Record<string, string>;
}): Promise<TestBackend>;
