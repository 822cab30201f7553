import { StackActions, useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { RefreshControl } from 'react-native';
import { HeaderBackButton, SecondaryButton } from '../../components/buttons';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { Section } from '../../components/rows';
import { useMobileVisualRefresh, useTheme } from '../../components/theme';
import { Env } from '../../config/env';
import { trackEvent } from '../../diagnostics/trackEvent';
import { appMessages, settingsMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { ScreenOptions, ScreenProps } from '../../navigation/routes';
import { paymentsStore } from '../../payments/accounts/paymentsStore';
import { TarnikRewardsBanner } from '../growth/tarnik/TarnikRewardsBanner';
import { DebugSection } from './debug/DebugSection';
import { PaymentsSection } from '../payments/settings/PaymentsSection';
import { AccountSection } from './sections/AccountSection';
import { InfoSection } from './sections/InfoSection';
import { InvoiceSection } from './sections/InvoiceSection';
import { SupportSection } from './sections/SupportSection';
import { useOnLogout } from './useOnLogout';

export const settingsNavigationOptions: ScreenOptions<'SettingsScreen'> = ({
  navigation,
}: ScreenProps<'SettingsScreen'>) => ({
  title: staticIntl.formatMessage(appMessages.settings),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="Settings back"
      // The only screen of its stack: this closes the settings above the tabs.
      onPress={() => navigation.dispatch(StackActions.pop())}
    />
  ),
});

const refreshPayments = () =>
  Promise.allSettled([
    paymentsStore.stripeStore.updateStripeStatus(),
    paymentsStore.paypalStore.updatePaypalStatus(),
    paymentsStore.fmPaymentsStore.loadAccountPaymentMethods(),
  ]);

function LogoutCard() {
  const logout = useIntl().formatMessage(settingsMessages.logout);
  const theme = useTheme();
  return (
    <Section>
      <SecondaryButton color={theme.text.error} accessibilityLabel={logout} onPress={useOnLogout()}>
        {logout}
      </SecondaryButton>
    </Section>
  );
}

export function SettingsScreen() {
  const [isRefreshing, setRefreshing] = useState(false);
  const isRefreshedLook = useMobileVisualRefresh();

  useEffect(() => {
    void trackEvent({ name: 'app-settings' });
  }, []);

  // The answer may have got lost when a provider was connected.
  useFocusEffect(useCallback(() => void refreshPayments(), []));

  const refresh = async () => {
    setRefreshing(true);
    await refreshPayments();
    setRefreshing(false);
  };

  return (
    <ScreenBackground>
      <ScreenScrollView
        refreshControl={
          <RefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />
        }
      >
        <TarnikRewardsBanner />
        <PaymentsSection />
        <SupportSection />
        <InvoiceSection />
        <AccountSection />
        <InfoSection />
        {isRefreshedLook ? <LogoutCard /> : null}
        {Env.IS_STAGING ? <DebugSection /> : null}
      </ScreenScrollView>
    </ScreenBackground>
  );
}
