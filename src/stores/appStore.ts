import { makeAutoObservable, observableRef, runInAction, when } from 'mobx';
import type { IntlShape } from 'react-intl';
import { AppTheme, type Theme } from '../assets/theme/themes';
import { getMinimumAppVersion, saveAccountConsent } from '../backend/endpoints';
import { getInstallationId } from '../platform/installationId';
import { getSessionToken } from '../backend/session';
import { syncStore } from '../backend/sync/syncStore';
import { Env } from '../config/env';
import { keyValueStore } from '../platform/keyValue';
import { AsyncStorageKeys } from '../config/keys';
import { type AbTests, heldAbTests, loadAbTests } from '../diagnostics/abTests';
import { logError } from '../diagnostics/logError';
import { ConsentStatus, ConsentType } from '../domain/consent';
import { onboardingMessages } from '../i18n/messages/onboardingMessages';
import { paywallMessages } from '../i18n/messages/paywallMessages';
import type { RMsg } from '../models/database';
import { fixMsgStatusSending, getMsgsBeingSent } from '../models/messages';
import { isOnlyTab } from '../platform/otherTabs';
import { lateBound } from '../seams/lateBound';
import { greetAccount } from './accountEvents';
import { authStore } from './authStore';
import { isOlderVersion } from './isOlderVersion';

type EmailConsent = {
  intl: IntlShape;
  /** The user's id. */
  consentValue: string;
  /** The address, when it was only just given. */
  updatedConsentValue?: string;
};

const ignored = () => undefined;

/** Tells the user of e-mails that were cut off when the app ended. Answered by the start-up. */
export const cutOffEmailsSeam = lateBound<(emails: readonly RMsg[]) => void>(ignored);

const beganAt = Date.now();

export class AppStore {
  /** Shown on the cover over the screen while it isn't empty. */
  loaderText = '';
  isOutdated = false;
  /** The More sheet of the tab bar is open. */
  shouldShowMoreTabNavigationOptions = false;
  showDevTools = false;
  /** The account's state has been read at least once. */
  initialized = false;
  installationId = '';
  theme: Theme = AppTheme;
  /** Arrived while signed out; followed after the login. */
  deepLinkRedirect: string | undefined = undefined;

  constructor() {
    // The theme is a constant record: observed as a whole, never copied.
    makeAutoObservable(this, { theme: observableRef }, { autoBind: true });
  }

  get abTests(): AbTests {
    return heldAbTests.get();
  }

  async init(): Promise<void> {
    const installationId = await getInstallationId();
    runInAction(() => {
      this.installationId = installationId;
    });
    const [sessionToken, isAlone] = await Promise.all([
      getSessionToken(),
      // Asked while signed out too: from here on, tabs that open later know of this one.
      isOnlyTab(),
      loadAbTests(),
      syncStore.getLastSync(),
      authStore.refreshUsername(),
    ]);
    runInAction(() => {
      authStore.sessionToken = sessionToken ?? '';
    });
    if (sessionToken) {
      // What another tab is just sending has not failed.
      if (isAlone) void this.repairStuckMessages().catch(error => logError(error, 'email'));
      // The stores log their own failures.
      void syncStore.sync().catch(ignored);
      greetAccount();
    }
    runInAction(() => {
      this.initialized = true;
    });
  }

  /** Waits for the first good sync: the backend may know that they arrived, and nobody shall send them twice. */
  private async repairStuckMessages(): Promise<void> {
    // What has left since is still being sent: the account is read anew with each change of the language, for one.
    const stuck = getMsgsBeingSent().filter(
      ({ status }) => (status?.eventTime.getTime() ?? 0) < beganAt,
    );
    if (stuck.length === 0) return;
    const startedAt = Date.now();
    await when(() => syncStore.lastPullTimestamp >= startedAt);
    const cutOff = await fixMsgStatusSending(stuck);
    if (cutOff.length === 0) return;
    syncStore.syncFireAndForget();
    cutOffEmailsSeam.call(cutOff);
  }

  setLoaderText(text: string, onlyInStaging = false): void {
    if (!onlyInStaging || Env.IS_STAGING) this.loaderText = text;
  }

  setShouldShowMoreTabNavigationOptions(isOpen: boolean): void {
    this.shouldShowMoreTabNavigationOptions = isOpen;
  }

  setShowDevTools(isShown: boolean): void {
    this.showDevTools = isShown;
  }

  setTheme(theme: Theme): void {
    this.theme = theme;
  }

  async checkForUpdates(): Promise<void> {
    const isOutdated = isOlderVersion(Env.APP_VERSION, await getMinimumAppVersion());
    runInAction(() => {
      this.isOutdated = isOutdated;
    });
  }

  toggleDebugSyncIndicator(): void {
    syncStore.debugSyncIndicator = !syncStore.debugSyncIndicator;
  }

  /** Sends what the user chose at the consent box, with the very text that they read. */
  async saveEmailConsent({ intl, consentValue, updatedConsentValue }: EmailConsent): Promise<void> {
    const isGiven = (await keyValueStore.getItem(AsyncStorageKeys.ACCOUNT_CONSENT)) === 'true';
    const text = [
      onboardingMessages.consentMessageVisible,
      onboardingMessages.consentMessageHidden,
      paywallMessages.privacyPolicy,
    ].map(message => intl.formatMessage(message));
    const record = (consentType: ConsentType, otherwise: ConsentStatus) => ({
      consentType,
      consentValue,
      consentStatus: isGiven ? ConsentStatus.CONSENT_GIVEN : otherwise,
      consentMessage: `${text.join(' ')}.`,
      ...(updatedConsentValue && { updatedConsentValue }),
    });
    await saveAccountConsent([
      record(ConsentType.EMAIL_PROMOTIONAL, ConsentStatus.CONSENT_NOT_GIVEN),
      record(ConsentType.EMAIL_TRANSACTIONAL, ConsentStatus.CONSENT_IMPLICIT),
    ]);
  }

  /** The onboarding after a sign-up starts from the choice made there, also after a restart. */
  async rememberSignUpConsent(isGiven: boolean): Promise<void> {
    await keyValueStore.setItem(AsyncStorageKeys.SIGN_UP_CONSENT, String(isGiven));
  }

  async getSignUpConsent(): Promise<boolean> {
    return (await keyValueStore.getItem(AsyncStorageKeys.SIGN_UP_CONSENT)) === 'true';
  }

  setDeepLinkRedirect(link?: string): void {
    this.deepLinkRedirect = link;
  }
}

export const app = new AppStore();
