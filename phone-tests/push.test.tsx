import { expect, it } from '@jest/globals';
import {
  called,
  identified,
  logIn,
  newUser,
  phone,
  push,
  reported,
  start,
  until,
  wake,
} from './app';

const isIos = process.env.EXPO_OS === 'ios';
const ended = () => called('Tasks.finished').map(call => (call[2] as { result: unknown }).result);

it('does once what the backend asks for, in front of the user and behind', async () => {
  const user = await newUser();
  await start();
  await logIn(user);
  await until(() => identified('New invoice'), 'the list');
  // The phone had its address for messages before anybody was signed in.
  const isTold = () => phone.requests.some(line => /^POST .*device-token 200/.test(line));
  await until(isTold, 'the address at the backend');

  push({ notificationId: 'n1', pushType: 6, alert: 'Come and see' }, true);
  await until(() => ended().length === 1, 'the end of the task');
  const shown = called('Notifications.schedule').filter(call =>
    /Come and/.test(JSON.stringify(call)),
  );
  expect(shown).toHaveLength(isIos ? 0 : 1);
  if (!isIos) {
    const [, , behavior] = await until(() => called('Notifications.behave')[0], 'no empty notice');
    expect(Object.values(behavior as object)).toEqual([false, false, false, false]);
  }
  const pushes = () => reported('push-received');
  expect(await pushes()).toMatchObject([{ id: 'n1', 'push-type': 6 }]);

  await wake();
  push({ notificationId: 'n2', pushType: '-2' }, false);
  await until(() => ended().length === 2, 'the end of the second task');
  expect(phone.requests.filter(line => /^PUT .*dump/.test(line))).toHaveLength(3);
  push({ notificationId: 'n3', pushType: 4, full: true }, false);
  await until(() => ended().length === 3, 'the end of the third task');
  expect((await reported('sync-start')).at(-1)).toMatchObject({ full: true });
  expect(await pushes()).toHaveLength(3);
  // A success, as iPhones count it.
  expect(ended()).toEqual([0, 0, 0]);
});
