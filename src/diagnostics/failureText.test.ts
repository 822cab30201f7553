import { expect, it } from 'vitest';
import { failureText } from './failureText';

const refused = (status: number, reply: string) =>
  `Unexpected API response status ${status} POST https://api.example.com/email: ${JSON.stringify(reply)}`;
const offline = 'Your device is currently offline. Please reconnect and try again.';
const full = 'Unable to download a file: write failed: ENOSPC (No space left on device)';
/** As phones put it. */
const rejected = (reason: string) =>
  `Call to function 'Some.call' has been rejected.\n→ Caused by: ${reason}`;
const tryAgain = 'An error has occurred, please try again.';

it.each([
  ['The disk is full', 'The disk is full'],
  [rejected('The printer is busy'), 'The printer is busy'],
  [rejected(full), full],
  [rejected('Unable to download a file: Unable to resolve host "api.example.com"'), offline],
  [`fetch failed: ${rejected('Failed to connect to /10.0.0.1:443')}`, offline],
  [refused(500, 'Out of stamps'), 'Out of stamps'],
  [refused(502, 'The bank: fetch failed'), 'The bank: fetch failed'],
  [refused(400, '{"error":"Not an e-mail address"}'), 'Not an e-mail address'],
  [refused(502, '<!DOCTYPE html>\n<html><h1>Bad "gateway"</h1></html>'), tryAgain],
  [refused(500, '{"code":1}'), tryAgain],
  [refused(503, ''), tryAgain],
  [`Unexpected token '<', "<!DOCTYPE "... is not valid JSON`, tryAgain],
  ['JSON Parse error: Unexpected character: <', tryAgain],
  ['Unexpected status 500 POST https://pay.example.com/auth/exchange-token', tryAgain],
  ['Unexpected error calling api GET https://pay.example.com/me: Aborted', tryAgain],
])('tells the user of %j: %s', (message, told) =>
  expect(failureText(new Error(message))).toBe(told),
);
