import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { KeyboardRoom } from '../components/containers';
import { AppTheme, AppThemeV2, ThemeProvider, useMobileVisualRefresh } from '../components/theme';
import { IntlRoot } from '../i18n/IntlRoot';
import { onAccountLeft } from '../stores/accountEvents';
import { app } from '../stores/appStore';
import { FlagIdentity } from './FlagIdentity';
import { RootContainer } from './RootContainer';

const queryClient = new QueryClient();
onAccountLeft(() => queryClient.clear());

const ThemeProviderComponent = observer(({ children }: { children: ReactNode }) => {
  const isRefreshed = useMobileVisualRefresh();
  useEffect(() => app.setTheme(isRefreshed ? AppThemeV2 : AppTheme), [isRefreshed]);
  return <ThemeProvider theme={app.theme}>{children}</ThemeProvider>;
});

export const UniversalProvider = () => (
  <QueryClientProvider client={queryClient}>
    <View style={styles.root}>
      <SafeAreaProvider>
        <ThemeProviderComponent>
          <FlagIdentity />
          <IntlRoot>
            <KeyboardRoom>
              <RootContainer />
            </KeyboardRoom>
          </IntlRoot>
        </ThemeProviderComponent>
      </SafeAreaProvider>
    </View>
  </QueryClientProvider>
);

const styles = StyleSheet.create({ root: { flex: 1 } });
