import { expect, it } from 'vitest';
import { assertWebAddress } from './webAddress';

it.each([
  ['https://pay.example.com/dashboard?token=1', true],
  ['HTTP://127.0.0.1:4400/site', true],
  ['javascript:alert(1)//https://x', false],
  [' https://x', false],
  ['file:///etc/passwd', false],
  ['intent://x#Intent;end', false],
  ['https:evil', false],
])('%s may be opened: %s', (url, isAllowed) => {
  const check = () => assertWebAddress(url);
  if (isAllowed) expect(check).not.toThrow();
  else expect(check).toThrow();
});
