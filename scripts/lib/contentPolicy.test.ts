import { expect, it } from 'vitest';
import { contentPolicy } from './contentPolicy.mjs';

it('lets the app reach the services that its settings name, and nobody else', () => {
  const policy = contentPolicy({
    EXPO_PUBLIC_API_URL: 'https://api.example/v3',
    EXPO_PUBLIC_PAYPAL_URL: 'https://pay.example/paypal',
    EXPO_PUBLIC_PARSE_KEY: 'key; script-src *',
    SERVER_URL: 'https://inside.example',
  });
  expect(policy).toContain(
    "connect-src 'self' data: blob: https://api.example https://pay.example;",
  );
  expect(policy).toContain("frame-src 'self' blob: https://api.example https://pay.example;");
  expect(policy).toContain("script-src 'self' 'wasm-unsafe-eval';");
  expect(policy).not.toMatch(/inside|127\.0\.0\.1|\*/);
});
