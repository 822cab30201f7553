import { randomUUID } from 'node:crypto';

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

async function createUser(context, { username, password, countryCode, abTests }) {
  const { Parse, asServer } = context;
  const user = new Parse.User();
  user.set({ username, password });
  if (countryCode) user.set('countryCode', countryCode);
  await user.save(null, asServer);
  const account = new Parse.Object('Account');
  const readableByUser = new Parse.ACL();
  readableByUser.setReadAccess(user, true);
  account.setACL(readableByUser);
  account.set('abtests', abTests);
  await account.save(null, asServer);
  await user.save({ account }, asServer);
  return openSession(context, username, password);
}

export const createGuest = (context, { countryCode, abTests }) =>
  createUser(context, {
    username: `guest-${randomUUID()}`,
    password: randomUUID(),
    countryCode,
    abTests,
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

export async function logIn(context, { email, password }) {
  const { Parse, asServer } = context;
  const user = await findUserByEmail(context, email);
  if (!user) return { usernameExists: false };
  try {
    const sessionToken = await openSession(context, user.get('username'), String(password));
    const account = await user.get('account').fetch(asServer);
    return { usernameExists: true, sessionToken, abTests: account.get('abtests') ?? {} };
  } catch (error) {
    if (error.code === Parse.Error.OBJECT_NOT_FOUND) return { usernameExists: true };
    throw error;
  }
}
