import { defineConfig } from '@playwright/test';

// `npm run test:e2e` exports the app for these two ports; see scripts/test.mjs.
const web = process.env.FENNIMAR_E2E_WEB ?? 'dist-web';
const webPort = process.env.FENNIMAR_E2E_WEB_PORT ?? '4173';
const backendPort = process.env.FENNIMAR_E2E_BACKEND_PORT ?? '4400';

/** The browser's, and that of the tests: on both sides of midnight, they mean the same day. */
const timeZone = 'America/New_York';
process.env.TZ = timeZone;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: 4,
  // For a machine that is busy with other things. What hangs ends with its own step, long before its test.
  timeout: 900_000,
  expect: { timeout: 60_000 },
  // Proves a test unsteady without hiding it: the report names it.
  retries: 1,
  use: {
    actionTimeout: 120_000,
    baseURL: `http://127.0.0.1:${webPort}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    // Each test would fetch the whole app once more; offline.spec.ts tests it.
    serviceWorkers: 'block',
    locale: 'en-US',
    timezoneId: timeZone,
    screenshot: 'only-on-failure',
    trace: 'retain-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' },
  },
  webServer: [
    {
      command: `vite preview --bypass-lock --outDir "${web}" --host 127.0.0.1 --port ${webPort} --strictPort`,
      url: `http://127.0.0.1:${webPort}`,
    },
    {
      command: 'node local-backend/server.mjs',
      url: `http://127.0.0.1:${backendPort}/_test/ready`,
      env: { FENNIMAR_BACKEND_PORT: backendPort, FENNIMAR_BACKEND_FOLDER: '', TZ: 'UTC' },
    },
  ],
});
