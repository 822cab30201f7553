import { expect, it } from '@jest/globals';
import {
  answer,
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
  until,
  written,
} from './app';
import { leaveEarlierApp, post } from './earlierApp';

it('wipes what another user left here before it takes over an earlier installation, but asks first', async () => {
  const anna = await newUser();
  const ben = await newUser();
  await start();
  await logIn(anna);
  await until(() => identified('New invoice'), 'the list');
  const [, session] = [...phone.secrets].find(([key]) => key.includes('sessionToken'))!;

  phone.offline = true;
  await tapId('New invoice');
  await tap('Invoice add item');
  await fill('Invoice item code field', 'Mowing');
  await tap('Invoice item back');
  await until(() => labelled('Mowing'), 'the item');
  await tapId('invoiceBackButton');
  await until(() => written('INV0001'), 'the invoice');

  // Her session ends, and with the next start the earlier installation asks for its turn.
  phone.offline = false;
  await post('/parse/logout', session, {});
  await leaveEarlierApp(ben.session);
  await restart();
  await until(() => labelled('Login Email Field') ?? labelled('migrationScreen'), 'the end');
  await restart();
  await tap('Migrate');
  expect((await answer('Cancel')).message).toMatch(/data loss/);
  expect(labelled('migrationScreen')).toBeTruthy();
  await tap('Migrate');
  await answer('OK');
  await until(() => identified('New invoice'), 'the list of the earlier account');
  expect(written('INV0001')).toBeFalsy();
  expect(await stored('Invoice', ben.session)).not.toContain('Mowing');
});
