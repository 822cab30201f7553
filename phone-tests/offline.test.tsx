import { expect, it } from '@jest/globals';
import {
  fill,
  identified,
  labelled,
  logIn,
  newUser,
  phone,
  restart,
  start,
  stored,
  tap,
  tapId,
  texts,
  until,
  written,
} from './app';

it('opens signed in without a network, where a tapped notice leads to, and sends later what was written there', async () => {
  const user = await newUser();
  await start();
  await logIn(user);
  await until(() => identified('New invoice'), 'the list');

  phone.offline = true;
  await restart();
  await tapId('New invoice');
  await tap('Invoice add item');
  await fill('Invoice item code field', 'Mowing');
  await fill('Invoice item rate field', '35');
  await tap('Invoice item back');
  await until(() => labelled('Mowing'), 'the item');
  await tapId('invoiceBackButton');
  await until(() => labelled('INV0001'), 'the invoice');
  expect(phone.alerts).toEqual([]);

  const [invoice] = require('../src/models/documents/queries').getAllDocs();
  const data = { notificationKind: '1400', remoteId: invoice.remoteId, docType: invoice.docType };
  phone.tapped = { notification: { request: { identifier: 'x', content: { data } } } };
  await restart();
  await until(
    () => texts().some(text => text.startsWith('Your invoice history')),
    'the history of the invoice',
  );
  phone.tapped = undefined;
  await restart();
  await until(() => written('INV0001'), 'the invoice after another start');
  phone.offline = false;
  await tap('Settings');
  await tap('Sync button');
  await until(
    async () => (await stored('Invoice', user.session)).includes('Mowing'),
    'the invoice at the backend',
  );
});
