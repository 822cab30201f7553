import { expect, it } from '@jest/globals';
import {
  answer,
  identified,
  labelled,
  newUser,
  phone,
  restart,
  start,
  stored,
  tap,
  until,
  written,
} from './app';
import { leaveEarlierApp, post } from './earlierApp';

const isIos = process.env.EXPO_OS === 'ios';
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
  const uploads = () => phone.requests.filter(line => /^PUT .*backup/.test(line)).length;
  await until(() => uploads() === 1, 'the backup');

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
  if (isIos) {
    await until(
      async () => (await stored('Invoice', session)).includes('12.5'),
      'the payment at the backend',
    );
  }
  const { results } = JSON.parse(await stored('Invoice', session));
  expect(results).toHaveLength(1);
  expect(results[0].payments.map(({ amount }: { amount: number }) => amount)).toEqual(
    isIos ? [30, 12.5] : [],
  );
});
