import { makeAutoObservable, runInAction } from 'mobx';
import * as backend from '../backend/endpoints';
import { asError, IntlError } from '../backend/errors';
import { clearInstallationId } from '../platform/installationId';
import { Parse } from '../backend/parse';
import {
  getSessionToken,
  inAccountTurn,
  setSessionToken as adoptSession,
} from '../backend/session';
import { syncStore } from '../backend/sync/syncStore';
import { ARRIVAL_CALL, COVERED_CALL, withTimeout } from '../backend/withTimeout';
import { clearAsyncStorage, keyValueStore } from '../platform/keyValue';
import { AsyncStorageKeys } from '../config/keys';
import { clearAbTests, getAbTests, saveAbTests } from '../diagnostics/abTests';
import {
  safelyLoginIntercomUser,
  safelyLoginUnidentifiedIntercomUser,
  safelyLogoutIntercomUser,
} from '../diagnostics/chatSession';
import { amplitudeIdentify } from '../diagnostics/events/FmEvents';
import {
  initiateOnDeviceConversionMeasurementWithEmailAddress,
  setFirebaseUser,
} from '../diagnostics/firebase';
import { logError } from '../diagnostics/logError';
import { Braze, BrazeCustomAttributes, markMoment } from '../diagnostics/messaging';
import { localeStore } from '../i18n/localeStore';
import { errorMessages } from '../i18n/messages/errorMessages';
import { realm } from '../models/database';
import { getAllDocs } from '../models/documents/queries';
import { setIconBadge } from '../platform/iconBadge';
import { cancelNotifications } from '../seams/sessionEnd';
import { forgetAccountInMemory, greetAccount, readAccount } from './accountEvents';
import { isWipePending, wipeRecords } from './accountWipe';
import { firstSync } from './firstSync';
import { networkingStore } from './networkingStore';
import { searchStore } from './searchStore';
import { hasOnlyRecordsFromHere, takeRecordsAlong } from './takeRecordsAlong';

/** Registered accounts' user names are the e-mail behind a mark of this length. */
const USER_NAME_MARK = 4;

const ignored = () => undefined;

/** Covers the screen meanwhile. */
const changeAccount = (change: () => Promise<void>) =>
  networkingStore.blockWhile(() => inAccountTurn(change));

/** Asks the user. Who gives no such question has asked already. */
type MayForgetEdits = () => Promise<boolean>;

/** Whether the records here are those of a guest whose session has ended: owners leave their address behind. */
async function wasGuest(): Promise<boolean> {
  const { LAST_USER_ID, LAST_USER_NAME } = AsyncStorageKeys;
  const [id, email] = await Promise.all([LAST_USER_ID, LAST_USER_NAME].map(keyValueStore.getItem));
  return Boolean(id) && !email && !realm().isEmpty() && !(await isWipePending());
}

const withReadableReason = async (wipe: Promise<void>) => {
  try {
    await wipe;
  } catch {
    throw new IntlError(errorMessages.realmDeleteError);
  }
};

/**
 * Who is signed in on this device, and every change of account. The device holds one account's data at a
 * time: nothing of it is removed before the backend has let the next account in.
 */
export class AuthStore {
  /** Empty when signed out. */
  sessionToken = '';
  /** Empty for a guest. After an expired session it still names the last user. */
  loginEmail = '';
  userId = '';
  accountId = '';

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  get isAuthenticated(): boolean {
    return this.sessionToken !== '';
  }

  get isAnonymous(): boolean {
    return this.loginEmail === '';
  }

  /** A guest has no password, so that nobody gets at the documents any more once they are gone from here. */
  private async isFreeToForget(mayForgetEdits: MayForgetEdits = async () => true) {
    const areOnlyHere = this.isAnonymous && getAllDocs().length > 0;
    return !(areOnlyHere || realm().hasUnpushed()) || mayForgetEdits();
  }

  async init(): Promise<void> {
    if (await isWipePending()) {
      await inAccountTurn(async () => {
        // Another tab was at it, and has done it by now.
        if (!(await isWipePending())) return;
        // The app went down in the middle of a change of account.
        await this.clearData();
        await wipeRecords();
      });
    }
    const [token] = await Promise.all([
      getSessionToken(),
      syncStore.getLastSync(),
      this.refreshUsername(),
      readAccount(),
    ]);
    runInAction(() => {
      this.sessionToken = token ?? '';
    });
  }

  /**
   * Gives false if it would cost unsent edits of the last account that the user wants to keep. A guest whose session
   * has ended goes on with everything.
   */
  async createGuestAccount(mayForgetEdits?: MayForgetEdits): Promise<boolean> {
    if (this.sessionToken) return true;
    const isBack = await wasGuest();
    if (!isBack && !(await this.isFreeToForget(mayForgetEdits))) return false;
    await changeAccount(async () => {
      // A sign-up or login may have been ahead.
      if (this.sessionToken) return;
      const { sessionToken } = await backend.createGuestAccount();
      if (!sessionToken) throw new Error('No session token returned by server');
      if (isBack) await takeRecordsAlong();
      else await this.leaveAccount(true);
      await this.setSessionToken(sessionToken);
      Braze.setCustomUserAttribute(BrazeCustomAttributes.IS_GUEST, true);
      void syncStore.sync().catch(ignored);
    });
    return true;
  }

  /**
   * Rejects without having touched anything when the backend refuses or can't be reached. Gives false if it would
   * cost unsent edits of another account that the user wants to keep.
   */
  async login(email: string, password: string, mayForgetEdits?: MayForgetEdits): Promise<boolean> {
    const { session, isSameUser } = await networkingStore.blockWhile(async () => {
      const session = await this.authenticate(email, password);
      return { session, isSameUser: await this.isThisUser(session.sessionToken) };
    });
    if (!isSameUser && !(await this.isFreeToForget(mayForgetEdits))) return false;
    await changeAccount(async () => {
      await this.makeRoom(isSameUser);
      if (session.abTests) await saveAbTests(session.abTests);
      else void logError(new Error('AB Tests not returned by server on login'), 'abtest');
      try {
        await this.setSessionToken(session.sessionToken);
        await firstSync();
      } catch (error) {
        // Signed out, but with e-mail and records in place: the next try picks up from here.
        await this.setSessionToken('').catch(ignored);
        throw error;
      }
    });
    return true;
  }

  /**
   * Goes on with the session of an earlier installation, and does with the records here what a login does. Gives false
   * if it would cost unsent edits of another account that the user wants to keep.
   */
  async takeOver(sessionToken: string, mayForgetEdits: MayForgetEdits): Promise<boolean> {
    const isSameUser = await networkingStore.blockWhile(() => this.isThisUser(sessionToken));
    if (!isSameUser && !(await this.isFreeToForget(mayForgetEdits))) return false;
    await changeAccount(async () => {
      await this.makeRoom(isSameUser);
      await this.setSessionToken(sessionToken);
    });
    return true;
  }

  /**
   * Whether the records here are those of this session's user. The e-mail address can't tell: it may have been changed
   * elsewhere, and a guest whom the backend has registered may not have heard of it.
   */
  private async isThisUser(sessionToken: string): Promise<boolean> {
    // After a restart with an expired session, only the store knows.
    const userId = this.userId || (await keyValueStore.getItem(AsyncStorageKeys.LAST_USER_ID));
    if (!userId) return false;
    const user = await withTimeout(Parse.User.me(sessionToken), COVERED_CALL);
    return user.id === userId;
  }

  private async authenticate(email: string, password: string) {
    const { succeeded, usernameExists, session } = await backend.login(email, password);
    if (!succeeded) {
      throw new IntlError(
        usernameExists ? errorMessages.wrongPassword : errorMessages.noUserEmailFound,
      );
    }
    if (!session?.sessionToken) throw new IntlError(errorMessages.noSessionToken);
    return { ...session, sessionToken: session.sessionToken };
  }

  private async makeRoom(isSameUser: boolean): Promise<void> {
    if (!isSameUser) await this.leaveAccount();
    else if (await isWipePending()) await withReadableReason(wipeRecords());
  }

  /** Makes room for the next account. The records go first, since that also stops a sync that is under way. */
  private leaveAccount(keepAbTests = false): Promise<void> {
    return withReadableReason(wipeRecords(() => this.clearData(keepAbTests)));
  }

  /** Removes the account's traces from memory and from the key-value store, but not its records. */
  async clearData(keepAbTests = false): Promise<void> {
    runInAction(() => {
      this.loginEmail = '';
      this.userId = '';
      this.accountId = '';
    });
    await clearAsyncStorage();
    if (!keepAbTests) await clearAbTests();
    forgetAccountInMemory();
    await clearInstallationId();
    await this.setSessionToken('');
  }

  async setSessionToken(token: string): Promise<void> {
    await this.adopt(token);
    this.announce(token);
  }

  private async adopt(token: string): Promise<void> {
    try {
      await adoptSession(token);
    } catch (error) {
      // Offline, the backend learns of the end later; on this device the session has ended all the same.
      if (token) throw error;
      void logError(error, 'logout-failed');
    }
    // A sync that is still under way asks with the session before, and would fail whoever waits for it.
    if (token) syncStore.forget();
    await this.refreshUsername();
  }

  /** Last, so that nobody sees a session without its user. */
  private announce(token: string): void {
    runInAction(() => {
      this.sessionToken = token;
    });
    if (token) greetAccount();
  }

  async refreshUsername(): Promise<void> {
    const user = await Parse.User.currentAsync();
    if (!user) {
      void safelyLoginUnidentifiedIntercomUser();
      const lastEmail = await keyValueStore.getItem(AsyncStorageKeys.LAST_USER_NAME);
      if (lastEmail) {
        runInAction(() => {
          this.loginEmail = lastEmail;
        });
      }
      return;
    }
    const userName = user.getUsername() ?? '';
    const countryCode: unknown = user.get('countryCode');
    // Known from the first moment, also without a network.
    if (typeof countryCode === 'string') localeStore.setCountryCode(countryCode.toLowerCase());
    runInAction(() => {
      if (userName.includes('@')) this.loginEmail = userName.slice(USER_NAME_MARK);
      if (user.id) {
        this.userId = user.id;
        this.accountId = user.get('account')?.id ?? '';
      }
    });
    if (userName.includes('@'))
      void initiateOnDeviceConversionMeasurementWithEmailAddress(this.loginEmail);
    if (user.id) this.introduceUser(user.id);
  }

  /** Tells the outside services who this is. None of them may hold up a sign-in. */
  private introduceUser(userId: string): void {
    const email = this.loginEmail;
    Braze.changeUser(userId);
    setFirebaseUser(userId).catch(error => logError(error, 'firebase'));
    getAbTests()
      .then(abTests => amplitudeIdentify({ abTests, extraUserProperties: {} }))
      .catch(ignored);
    if (email) {
      void safelyLoginIntercomUser({ userId, email })
        .then(() => localeStore.updateIntercomLanguage())
        .catch(ignored);
    } else {
      void safelyLoginUnidentifiedIntercomUser();
    }
    void keyValueStore.setItem(AsyncStorageKeys.LAST_USER_ID, userId).catch(ignored);
    void keyValueStore.setItem(AsyncStorageKeys.LAST_USER_NAME, email).catch(ignored);
  }

  /** Registers the guest's account. Its documents stay and belong to the registered account from now on. */
  async signUp(email: string, password: string, countryCode?: string): Promise<void> {
    await changeAccount(async () => {
      const guestId = this.userId;
      const { succeeded, usernameExists, session } = await this.register(
        email,
        password,
        countryCode ?? '',
      );
      if (!succeeded) {
        await keyValueStore.removeItem(AsyncStorageKeys.SIGN_UP_ADDRESS);
        throw new IntlError(
          usernameExists ? errorMessages.userAlreadyExists : errorMessages.genericSignUpError,
        );
      }
      if (countryCode) localeStore.setCountryCode(countryCode);
      Braze.setEmail(email);
      markMoment(BrazeCustomAttributes.SIGNED_UP);
      Braze.setCustomUserAttribute(BrazeCustomAttributes.IS_GUEST, false);
      if (!session?.sessionToken) throw new IntlError(errorMessages.noSessionToken);
      await this.adopt(session.sessionToken);
      // The guest's session had ended while the form was open, and the backend has made a new account.
      if (this.userId !== guestId) await takeRecordsAlong();
      await keyValueStore.removeItem(AsyncStorageKeys.SIGN_UP_ADDRESS);
      this.announce(session.sessionToken);
      // The guest's own run, under way or planned, was given up with the guest's session.
      syncStore.syncFireAndForget();
    });
  }

  /**
   * The backend may have registered somebody although its answer got lost. Another try could then only fail: the address
   * is taken.
   */
  private async register(email: string, password: string, countryCode: string) {
    const { SIGN_UP_ADDRESS } = AsyncStorageKeys;
    const wasTried = (await keyValueStore.getItem(SIGN_UP_ADDRESS)) === email;
    await keyValueStore.setItem(SIGN_UP_ADDRESS, email);
    const answer = await backend.signUp(email, password, countryCode).catch(asError);
    const isUnsure = answer instanceof Error || (wasTried && answer.usernameExists);
    const found = isUnsure
      ? await this.findRegistration(email, password).catch(ignored)
      : undefined;
    const reply = found ?? answer;
    if (reply instanceof Error) throw reply;
    return reply;
  }

  private async findRegistration(
    email: string,
    password: string,
  ): Promise<backend.LoginReply | undefined> {
    const { session } = await withTimeout(backend.login(email, password), ARRIVAL_CALL);
    const token = session?.sessionToken;
    // A guest whose session had ended has got a new account, where nothing is yet.
    const isOwn =
      token &&
      ((await this.isThisUser(token)) ||
        (await withTimeout(hasOnlyRecordsFromHere(token), COVERED_CALL)));
    return isOwn ? { succeeded: true, session } : undefined;
  }

  /** Signs out and removes the account's data. What fails doesn't keep the rest from going. */
  async logout(): Promise<void> {
    await changeAccount(async () => {
      searchStore.clearSearch();
      const steps = [
        // The mark first: whatever happens next, the records will not outlive this account.
        () => keyValueStore.setItem(AsyncStorageKeys.WIPE_PENDING, 'true'),
        () => this.clearData(),
        wipeRecords,
        safelyLogoutIntercomUser,
        cancelNotifications,
        () => setIconBadge(0).catch(ignored),
      ];
      const failures: unknown[] = [];
      for (const step of steps) {
        try {
          await step();
        } catch (error) {
          failures.push(error);
        }
      }
      if (failures.length > 0) throw failures[0];
    });
  }
}

export const authStore = new AuthStore();
