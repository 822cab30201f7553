import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { StatusBar, StyleSheet } from 'react-native';
import { uploadBackup } from '../../backend/diagnosticUploads';
import { startup } from '../../backend/endpoints';
import { asError, isAccountIdError, isSessionExpiredError } from '../../backend/errors';
import { syncStore } from '../../backend/sync/syncStore';
import { alertError } from '../../components/alerts';
import { InverseLargeButton, Touchable } from '../../components/buttons';
import { OrangeBackground } from '../../components/containers';
import { Icon } from '../../components/icons';
import { useOnceAtATime } from '../../components/onceAtATime';
import {
  InverseLinkText,
  InverseText,
  LargeInverseText,
  OutlineButtonText,
} from '../../components/text';
import { logError } from '../../diagnostics/logError';
import { showIntercomForUser } from '../../diagnostics/supportChat';
import { trackEvent } from '../../diagnostics/trackEvent';
import { localeStore } from '../../i18n/localeStore';
import { settingsMessages } from '../../i18n/messages';
import { navigate, resetToInvoiceList } from '../../navigation/navigationService';
import { legacyInstallation, type LegacySession } from '../../platform/legacyInstallation';
import { uuid } from '../../platform/uuid';
import { authStore } from '../../stores/authStore';
import { fixInvoicePaymentsIfNeeded, setMigrationComplete } from '../../stores/legacyPayments';
import { networkingStore } from '../../stores/networkingStore';
import { confirmLosingEdits } from './confirmLosingEdits';

/** Sends the earlier installation's databases to the backend, as a backup of what is about to be taken over. */
async function backUp({ sessionToken, accountId }: LegacySession): Promise<void> {
  const operation = { id: uuid(), name: 'migration' };
  const note = (meta: object) =>
    void trackEvent({ name: 'timed-operation', meta: { ...operation, ...meta } });
  note({ start: Date.now() });
  try {
    const path = await legacyInstallation.getDatabases();
    if (path) await uploadBackup(path, sessionToken, accountId);
    note({ end: Date.now() });
  } catch (error) {
    note({ end: Date.now(), error: asError(error).message });
    throw error;
  }
}

async function openAccount(): Promise<void> {
  await syncStore.sync(true);
  await setMigrationComplete();
  // It goes on behind the app when it takes long, and begins again at the next start when it fails.
  await fixInvoicePaymentsIfNeeded().catch((error: unknown) => logError(error, 'migration'));
  await localeStore.prepareTexts();
  // Another language builds the screens anew, and they find their own way in.
  if (!localeStore.initLocale()) resetToInvoiceList();
}

const openLogin = (initialEmail?: string) =>
  navigate('WelcomeV2', {
    screen: 'WelcomeLoginV2',
    ...(initialEmail && { params: { initialEmail } }),
  });

/** Gives whether the login stands open instead. */
async function loginAgain(): Promise<boolean> {
  await authStore.setSessionToken('');
  try {
    openLogin((await legacyInstallation.getUserInfo())?.email);
    return true;
  } catch (error) {
    void logError(error, 'migration');
    return false;
  }
}

/** Moves a device over from an earlier installation of the app. */
export function MigrationScreen() {
  const intl = useIntl();
  const hasUploadedBackup = useRef(false);

  const upload = async (session: LegacySession) => {
    if (hasUploadedBackup.current) return;
    await backUp(session);
    hasUploadedBackup.current = true;
  };

  useEffect(() => {
    const backUpInAdvance = async () => {
      const session = await legacyInstallation.getSessionToken();
      if (!session) return;
      await startup(session.sessionToken);
      await upload(session);
    };
    networkingStore
      .blockWhile(backUpInAdvance)
      .catch((error: unknown) => logError(error, 'migration'));
    // Once, when the screen first shows.
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  const migrate = async () => {
    const session = await legacyInstallation.getSessionToken();
    if (!session) {
      openLogin();
      return;
    }
    await networkingStore.blockWhile(() =>
      upload(session).catch((error: unknown) => {
        if (!isAccountIdError(error)) throw error;
        void logError(error, 'migration');
      }),
    );
    const mayForgetEdits = () => confirmLosingEdits(settingsMessages.migrate, intl);
    if (!(await authStore.takeOver(session.sessionToken, mayForgetEdits))) return;
    await networkingStore.blockWhile(openAccount);
  };

  const onMigrate = useOnceAtATime(async () => {
    try {
      await migrate();
    } catch (error) {
      void logError(error, 'migration');
      if (isSessionExpiredError(error) && (await loginAgain())) return;
      const session = await legacyInstallation.getSessionToken().catch(() => undefined);
      alertError(error, intl, undefined, () => void showIntercomForUser(session?.objectId ?? ''));
    }
  });

  return (
    <OrangeBackground accessibilityLabel="migrationScreen" style={styles.screen}>
      <StatusBar barStyle="light-content" />
      <Icon name="logo" size={90} type="inverse" />
      <LargeInverseText style={styles.text}>
        {intl.formatMessage(settingsMessages.migrationTitle)}
      </LargeInverseText>
      <InverseLargeButton accessibilityLabel="Migrate" onPress={() => void onMigrate()}>
        <OutlineButtonText>{intl.formatMessage(settingsMessages.migrate)}</OutlineButtonText>
      </InverseLargeButton>
      <InverseText style={styles.text}>
        {intl.formatMessage(settingsMessages.migrationSubtitle)}
      </InverseText>
      <Touchable accessibilityLabel="Login" onPress={() => openLogin()}>
        <InverseLinkText>{intl.formatMessage(settingsMessages.loginInstead)}</InverseLinkText>
      </Touchable>
    </OrangeBackground>
  );
}

const styles = StyleSheet.create({
  screen: { alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  text: { textAlign: 'center' },
});
