import { Env } from '../config/env';
import { keyValueStore } from '../platform/keyValue';
import { logoutIntercom, safelyLogoutIntercomUser } from '../diagnostics/chatSession';
import { navigateTo } from '../seams/navigation';
import { adoptSessionToken, getSessionState } from '../seams/session';
import { cancelNotifications, setShouldShowAppRating } from '../seams/sessionEnd';
import { isNetworkError, isRequestTimedOutError, isSessionExpiredError } from './errors';
import { clearInstallationId } from '../platform/installationId';
import { oneAtATime } from '../platform/oneAtATime';
import { turns } from '../platform/turns';
import { Parse } from './parse';
import { repeatOnlyHarmlessRequests } from './repeatRequests';
import { getSessionToken, markSessionExpired, storeSessionToken } from './sessionToken';
import { watchAnswers } from './watchAnswers';
import { COVERED_CALL, SIGN_OUT_CALL, withTimeout } from './withTimeout';

export { getSessionToken };

export const PARSE_APP_ID = Env.PARSE_APP_ID;
export const PARSE_KEY = Env.PARSE_KEY;
// The client joins this address and its own paths with a "/".
export const PARSE_URL = Env.PARSE_URL.replace(/\/+$/, '');

/** The client keeps its user in the app's own store, where phones guard what is secret. */
const clientStorage = {
  async: 1 as const,
  getItemAsync: keyValueStore.getItem,
  setItemAsync: keyValueStore.setItem,
  removeItemAsync: keyValueStore.removeItem,
  getAllKeysAsync: keyValueStore.getAllKeys,
  multiGet: keyValueStore.multiGet,
  multiRemove: keyValueStore.multiRemove,
  // Only what the client wrote itself: the store holds the whole app's values.
  clear: async () => {
    const keys = await keyValueStore.getAllKeys();
    await keyValueStore.multiRemove(keys.filter(key => key.startsWith('Parse/')));
  },
};

export function initializeParse(): void {
  Parse.initialize(PARSE_APP_ID, PARSE_KEY);
  Parse.serverURL = PARSE_URL;
  repeatOnlyHarmlessRequests();
  watchAnswers(expireSession);
  Parse.CoreManager.setStorageController(clientStorage as never);
  // Otherwise a failed save leaves its changes on every later copy of the same object.
  Parse.Object.disableSingleInstance();
  // Tests and scripts run under Node, where the client expects a server with many users.
  Parse.User.enableUnsafeCurrentUser();
}

/** Signing out of a session that the server has already ended is done, not failed. */
async function logOutOfParse(): Promise<void> {
  try {
    await withTimeout(Parse.User.logOut(), SIGN_OUT_CALL);
  } catch (error) {
    if (!isSessionExpiredError(error)) throw error;
  }
}

async function signOutOfServices(): Promise<void> {
  // Support chat may be down or slow; that must not keep anybody signed in.
  const chat = withTimeout(
    logoutIntercom().catch(() => safelyLogoutIntercomUser()),
    4000,
  ).catch(() => undefined);
  try {
    await logOutOfParse();
  } catch (error) {
    if (isRequestTimedOutError(error)) throw error;
    await logOutOfParse();
  }
  await chat;
}

/** Switches the backend client's user and keeps the token; the empty token signs out. */
export async function setSessionToken(token: string): Promise<void> {
  // First, or an app that ends meanwhile believes to be signed in for good, while the client has nobody to ask as.
  if (!token) {
    await storeSessionToken(token);
    return signOutOfServices();
  }
  const become = () => withTimeout(Parse.User.become(token), COVERED_CALL);
  // One lost answer mustn't cost somebody new the account that the backend has registered by now.
  await become().catch(error => {
    if (isNetworkError(error)) return become();
    throw error;
  });
  // Only now, or the device would ask as two different users.
  await storeSessionToken(token);
}

async function logout(): Promise<void> {
  try {
    await clearInstallationId();
    await adoptSessionToken('');
    setShouldShowAppRating(false);
  } catch {
    await adoptSessionToken('');
  }
}

function report(step: string) {
  return (error: unknown) =>
    console.warn(`Session expiry, ${step}: ${error instanceof Error ? error.message : 'failed'}`);
}

async function runExpiry(): Promise<void> {
  await Promise.resolve().then(cancelNotifications).catch(report('notifications'));
  // Before the token goes, so that the next start leads to the login in any case.
  await markSessionExpired().catch(report('marker'));
  await logout().catch(report('sign-out'));
  // Even if signing out failed half-way, this device must ask for a login from now on.
  await storeSessionToken('').catch(report('token'));

  const { loginEmail } = getSessionState();
  if (loginEmail) {
    navigateTo('WelcomeLoginV2', {
      action: 'session-expired',
      initialEmail: loginEmail,
    });
  } else {
    navigateTo('WelcomeV2');
  }
}

/** Takes the user from a session that the backend rejects to the login. Never rejects. */
export async function onSessionExpired(): Promise<void> {
  if (getSessionState().sessionToken) await runExpiry().catch(report('navigation'));
}

/** Longer than it takes to register somebody, on any line that works. */
const REGISTRATION = 120_000;

const inTurn = turns(1);
let isChanging = false;

/** Lets one change of account follow the other, here and in all tabs. */
export const inAccountTurn = (change: () => Promise<void>, patience?: number): Promise<void> =>
  inTurn(() =>
    oneAtATime(
      'account',
      async () => {
        isChanging = true;
        try {
          await change();
        } finally {
          isChanging = false;
        }
      },
      patience,
    ),
  );

/**
 * For a call that was refused with this token. That says something about this session alone, and the device may hold
 * another one by now, or soon: signing up ends the guest's session some time before the new one arrives. So nobody is
 * taken to the login before the change is over.
 */
export async function expireSession(refusedToken: string | null | undefined): Promise<void> {
  if (!refusedToken) return;
  // The change may have made the call itself, and would wait for its own end.
  const isPartOfChange = isChanging;
  const expiry = inAccountTurn(async () => {
    const held = await getSessionToken().catch(() => null);
    if (refusedToken === held) await onSessionExpired();
  }, REGISTRATION);
  if (!isPartOfChange) await expiry;
}

/** For the developer tools: the next backend call finds its session gone. */
export async function forceSessionExpire(): Promise<void> {
  const session = await Parse.Session.current();
  await session.destroy();
}

export async function getAccount(): Promise<Parse.Object> {
  const token = await getSessionToken();
  if (!token) throw new Error('No Session Token');
  const user = await Parse.User.become(token);
  return new Parse.Query('Account').get(user.get('account').id);
}

export const getInvoiceByRemoteIdFromParse = (
  remoteId: string,
): Promise<Parse.Object | undefined> =>
  new Parse.Query('Invoice').equalTo('remoteId', remoteId).first();
