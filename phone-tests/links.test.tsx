import { expect, it } from '@jest/globals';
import {
  answer,
  identified,
  labelled,
  logIn,
  newUser,
  pause,
  phone,
  restart,
  start,
  until,
  written,
} from './app';

/** What the phone says of links from outside. */
const outside = { launch: null as string | null, open: (_event: { url: string }) => {} };
const { listen } = phone;
phone.listen = () => {
  listen.call(phone);
  const { Linking } = require('react-native');
  Linking.getInitialURL = async () => outside.launch;
  Linking.addEventListener = (_name: string, open: typeof outside.open) => {
    outside.open = open;
    return { remove() {} };
  };
};

const page = () => JSON.stringify(phone.pages.at(-1) ?? '');

it('follows links at the start, after a login and while it runs, each once', async () => {
  const user = await newUser();
  phone.listen();
  outside.launch = 'fennimar://reports-clients';
  await start();
  expect((await answer()).title).toMatch(/session has timed out/);
  await logIn(user);
  await until(() => page().includes('clients'), 'the report');

  outside.launch = 'FENNIMAR://Settings';
  await restart();
  await until(() => labelled('Sync button'), 'the settings');
  // Android hands the first link over a second time.
  await pause(500);
  for (const [link, look] of [
    ['expenses', () => written('Record a receipt manually')],
    ['invoice', () => labelled('Invoice add item')],
    ['reports-items', () => page().includes('items')],
    ['estimates', () => identified('New estimate')],
  ] as const) {
    outside.open({ url: `fennimar://${link}` });
    await until<unknown>(look, link);
  }
  for (const link of ['constructor', '__proto__', 'invoice?remoteId=%27%20OR%201=1', '%E0%A4%A'])
    outside.open({ url: `fennimar://${link}` });
  await pause(1000);
  expect(phone.alerts).toEqual([]);
  expect(phone.crashes).toEqual([]);
});
