import { phone } from './app';

const fs: typeof import('node:fs') = process.getBuiltinModule('node:fs');
const { DatabaseSync } = process.getBuiltinModule('node:sqlite');
const backend = process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL;

export const post = (path: string, session: string, body: object) =>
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
export async function leaveEarlierApp(session: string) {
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
