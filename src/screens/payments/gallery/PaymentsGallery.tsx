import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppTheme, AppThemeV2 } from '../../../assets/theme/themes';
import { HeaderBackButton, HeaderButton } from '../../../components/buttons';
import { Container, ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { KitHosts } from '../../../components/KitHosts';
import { ThemeProvider } from '../../../components/theme';
import { KitPieces } from './KitPieces';

/** Every payments piece on one page, in either theme. For development builds. */
export function PaymentsGallery() {
  const [isRefreshed, setRefreshed] = useState(false);
  const theme = isRefreshed ? AppThemeV2 : AppTheme;
  return (
    <ThemeProvider theme={theme}>
      <ScreenBackground>
        <View style={[styles.header, { backgroundColor: theme.colorPrimary }]}>
          <HeaderBackButton title="Payments" />
          <HeaderButton
            iconName="refresh"
            accessibilityLabel="Switch theme"
            onPress={() => setRefreshed(!isRefreshed)}
          />
        </View>
        <Container>
          <ScreenScrollView>
            <KitPieces />
          </ScreenScrollView>
        </Container>
      </ScreenBackground>
      <KitHosts />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
});
