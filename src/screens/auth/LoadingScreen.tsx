import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Image, StyleSheet } from 'react-native';
import logo from '../../assets/app/icon.png';
import { startupFired } from '../../backend/endpoints';
import { localeStore } from '../../i18n/localeStore';
import { app } from '../../stores/appStore';
import { authStore } from '../../stores/authStore';
import { STARTUP_STEP, withTimeout } from '../../backend/withTimeout';
import { OrangeBackground, StatusBar } from '../../components/containers';
import { LargeInverseText } from '../../components/text';
import { flagsmith } from '../../diagnostics/flags';
import { logError } from '../../diagnostics/logError';
import { trackEvent } from '../../diagnostics/trackEvent';
import { appMessages } from '../../i18n/messages/appMessages';
import { handleLaunchWithDeepLink } from '../../navigation/deepLinks/handleDeepLink';
import type { ScreenProps } from '../../navigation/routes';
import { isAndroid } from '../../platform/platformHelpers';
import { getUserIdentifier, identifyFlagUser } from '../../stores/flagIdentity';
import { fixInvoicePaymentsIfNeeded } from '../../stores/legacyPayments';
import { decideFirstScreen, type FirstScreen } from './decideFirstScreen';

const NETWORK_PATIENCE = 3000;
/** The flags take two calls: who this is, and what is switched on for them. */
const FLAGS_PATIENCE = 5000;

async function attempt(step: Promise<unknown>, patience = STARTUP_STEP): Promise<void> {
  try {
    await withTimeout(step, patience);
  } catch (error) {
    void logError(error, 'startup');
  }
}

async function findFirstScreen(): Promise<FirstScreen> {
  await attempt(authStore.init());
  // An account has its country and flags stored already; only somebody new needs the backend's answer.
  if (!authStore.isAuthenticated) await attempt(startupFired, NETWORK_PATIENCE);
  await attempt(app.init());
  await fixInvoicePaymentsIfNeeded().catch((error: unknown) => logError(error, 'migration'));
  if (localeStore.countryCode?.toLowerCase() === 'us') {
    // Who was here before opens on the flags of then; what has changed since shows in place.
    const opensAtOnce = authStore.isAuthenticated && (await flagsmith.hasStored());
    // Nobody else is sent on their way by the flags of whoever was here last.
    if (!opensAtOnce) await attempt(identifyFlagUser(getUserIdentifier(app)), FLAGS_PATIENCE);
  }
  return withTimeout(decideFirstScreen(authStore), STARTUP_STEP).catch(error => {
    void logError(error, 'startup');
    return { name: authStore.isAuthenticated ? 'App' : 'WelcomeV2' } satisfies FirstScreen;
  });
}

export const LoadingScreen = observer(({ navigation }: ScreenProps<'Loading'>) => {
  const intl = useIntl();

  useEffect(() => {
    let isShown = true;
    void findFirstScreen().then(({ name, params }) => {
      // A change of language builds the tree anew, with a loading screen of its own.
      if (!isShown) return;
      if (name === 'App') void trackEvent({ name: 'app-loaded' });
      navigation.navigate(name as 'App', params);
      if (name !== 'Migration') {
        handleLaunchWithDeepLink().catch((error: unknown) => logError(error, 'startup'));
      }
    });
    return () => {
      isShown = false;
    };
  }, [navigation]);

  return (
    <OrangeBackground accessibilityLabel="Loading screen" testID="loadingScreen">
      <StatusBar barStyle="light-content" />
      <Image source={logo} style={styles.logo} accessible={false} />
      {isAndroid() ? (
        <LargeInverseText>{`${intl.formatMessage(appMessages.loading)}...`}</LargeInverseText>
      ) : null}
    </OrangeBackground>
  );
});

const styles = StyleSheet.create({ logo: { width: 120, height: 120, borderRadius: 26 } });
