import { expect, it } from '@jest/globals';
import {
  answer,
  identified,
  labelled,
  newUser,
  pause,
  phone,
  restart,
  start,
  stored,
  tap,
  until,
  written,
} from './app';

const isIos = process.env.EXPO_OS === 'ios';
const fs: typeof import('node:fs') = process.getBuiltinModule('node:fs');
const { DatabaseSync } = process.getBuiltinModule('node:sqlite');
const backend = process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL;

const post = (path: string, session: string, body: object) =>
  phone.fetch(`${backend}${path}`, {
    method: 'POST',
    headers: {
      'content-type': 'application/json',
      'X-Parse-Application-Id': 'fennimar-local',
      'X-Parse-Session-Token': session,
    },
    body: JSON.stringify(body),
  });

/** An app that stood here before, with its session, its databases and, on iPhones, payments that only it knows. */
async function leaveEarlierApp(session: string) {
  const me = await phone.fetch(`${backend}/parse/users/me`, {
    headers: { 'X-Parse-Application-Id': 'fennimar-local', 'X-Parse-Session-Token': session },
  });
  const { objectId, account } = await me.json();
  const zip = `${phone.home}/files/earlier.zip`;
  fs.writeFileSync(zip, 'PK');
  const database = new DatabaseSync(`${phone.home}/files/Vedidediz.sqlite`);
  database.exec('CREATE TABLE ZPROJECT (ZPROJECTID TEXT, ZPAYMENTS TEXT)');
  const payment = { amount: 30, paymentMethod: 'cash', date: '2020-02-03T00:00:00Z', notes: '' };
  database
    .prepare('INSERT INTO ZPROJECT VALUES (?, ?)')
    .run('fence', JSON.stringify([payment, { ...payment, amount: 12.5 }]));
  database.close();

  const module = {
    getSessionToken: async () => ({ sessionToken: session, accountId: account.objectId, objectId }),
    getDatabases: async () => `file://${zip}`,
    getUserInfo: async () => ({ email: 'earlier@example.com' }),
  };
  const { listen } = phone;
  phone.listen = () => {
    listen.call(phone);
    require('react-native').NativeModules.Migration = module;
  };
  phone.listen();
}

it('takes over an earlier installation, also when that is cut off half-way, and only once', async () => {
  const { session } = await newUser();
  await post('/parse/classes/Invoice', session, {
    remoteId: 'fence',
    invoiceNo: 'INV0007',
    docType: 0,
    deleted: false,
    updated: Date.UTC(2020, 1, 3),
    createDate: { __type: 'Date', iso: '2020-02-03T00:00:00.000Z' },
    invoiceDate: '2020-02-03',
    total: 100,
    items: [{ remoteId: 'line', code: 'Fence', rate: 100, quantity: 1 }],
    payments: [],
  });
  await leaveEarlierApp(session);
  await start();
  await until(() => labelled('migrationScreen'), 'the question whether to take over');
  await pause(1500);
  const uploads = () => phone.requests.filter(line => /^PUT .*backup/.test(line)).length;
  expect(uploads()).toBe(1);

  const { fetch } = phone;
  phone.fetch = async (address, options) => {
    if (String(address).includes('classes/Invoice')) throw new Error('Cut off');
    return fetch.call(phone, address, options);
  };
  await tap('Migrate');
  await answer();
  expect(labelled('migrationScreen')).toBeTruthy();
  phone.fetch = fetch;
  await tap('Migrate');
  await until(() => identified('New invoice') && written('INV0007'), 'the invoice');
  expect(uploads()).toBe(1);

  await restart();
  await until(() => written('INV0007'), 'the invoice after another start');
  expect(labelled('migrationScreen')).toBeFalsy();
  for (
    let tries = 0;
    isIos && tries < 40 && !(await stored('Invoice', session)).includes('12.5');
    tries++
  )
    await pause(500);
  const { results } = JSON.parse(await stored('Invoice', session));
  expect(results).toHaveLength(1);
  expect(results[0].payments.map(({ amount }: { amount: number }) => amount)).toEqual(
    isIos ? [30, 12.5] : [],
  );
});
