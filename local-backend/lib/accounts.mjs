import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';

// A registered user's name is these four characters and the e-mail address; the app takes the
// address from it. A guest's name holds no "@".
const registeredPrefix = 'fm1:';

const loginName = email => registeredPrefix + String(email).trim().toLowerCase();

const isRegistered = user => user.get('username').includes('@');
export const emailOf = user =>
  isRegistered(user) ? user.get('username').slice(registeredPrefix.length) : '';

export const findUserByEmail = ({ Parse, asServer }, email) =>
  new Parse.Query(Parse.User).equalTo('username', loginName(email)).first(asServer);

const openSession = async ({ Parse }, username, password) =>
  (await Parse.User.logIn(username, password)).getSessionToken();

async function createUser(context, { username, password, countryCode, abTests, device }) {
  const { Parse, asServer } = context;
  const user = new Parse.User();
  user.set({ username, password });
  if (countryCode) user.set('countryCode', countryCode);
  await user.save(null, asServer);
  const account = new Parse.Object('Account');
  const readableByUser = new Parse.ACL();
  readableByUser.setReadAccess(user, true);
  account.setACL(readableByUser);
  await account.save({ abtests: abTests, ...device }, asServer);
  await user.save({ account }, asServer);
  return openSession(context, username, password);
}

export const createGuest = (context, { countryCode, abTests, device }) =>
  createUser(context, {
    username: `guest-${randomUUID()}`,
    password: randomUUID(),
    countryCode,
    abTests,
    device,
  });

/** Registers the guest, who keeps all data, or a new user when the caller isn't a guest. */
export async function signUp(context, { user, email, password, countryCode, abTests }) {
  const { Parse, asServer } = context;
  const username = loginName(email);
  try {
    if (!user || isRegistered(user)) {
      return {
        sessionToken: await createUser(context, { username, password, countryCode, abTests }),
      };
    }
    user.set({ username, password });
    if (countryCode) user.set('countryCode', countryCode);
    await user.save(null, asServer);
    return { sessionToken: await openSession(context, username, password) };
  } catch (error) {
    if (error.code === Parse.Error.USERNAME_TAKEN) return { usernameExists: true };
    throw error;
  }
}

const freeAttempts = 10;
const pause = 1000;
/** By login name: how many passwords were tried since the last right one, and when the next may be. */
const attempts = new Map();

/** Whoever guesses passwords gets one a second, however many are sent at once. */
async function takeTurn(username) {
  const { count, next } = attempts.get(username) ?? { count: 0, next: 0 };
  const turn = count < freeAttempts ? 0 : Math.max(next, Date.now() + pause);
  attempts.set(username, { count: count + 1, next: turn + pause });
  if (turn) await wait(turn - Date.now());
}

export async function logIn(context, { email, password }) {
  const { Parse, asServer } = context;
  const user = await findUserByEmail(context, email);
  if (!user) return { usernameExists: false };
  const username = user.get('username');
  await takeTurn(username);
  try {
    const sessionToken = await openSession(context, username, String(password));
    attempts.delete(username);
    const account = await user.get('account').fetch(asServer);
    return { usernameExists: true, sessionToken, abTests: account.get('abtests') ?? {} };
  } catch (error) {
    if (error.code === Parse.Error.OBJECT_NOT_FOUND) return { usernameExists: true };
    throw error;
  }
}
