/*
 * Puts all gallery sections on one page and holds the two choices that steer them, theme and
 * scene. A chosen scene goes to the sample accounts through play and then into React state. The
 * scene's JSON is the key of the lower sections, so a different scene mounts them afresh and
 * resets their local state. A switch of theme leaves the key alone, and with it that state.
 */
import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppTheme, AppThemeV2 } from '../../../assets/theme/themes';
import { HeaderBackButton, HeaderButton } from '../../../components/buttons';
import { Container, ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { KitHosts } from '../../../components/KitHosts';
import { ThemeProvider } from '../../../components/theme';
import { Accounts, firstScene, play } from './Accounts';
import { KitPieces } from './KitPieces';
import { PromptHost, Prompts } from './Prompts';
import { StatusItems } from './StatusItems';
import { Tiles } from './Tiles';

// Runs once, when the module loads, so the accounts are in place before the first render reads
// them.
play(firstScene);

/** Every payments piece on one page, in either theme. For development builds. */
export function PaymentsGallery() {
  const [isRefreshed, setRefreshed] = useState(false);
  const [scene, setScene] = useState(firstScene);
  // Also read directly for the header's colour, since this component stands above the
  // ThemeProvider it renders.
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
            <Accounts
              scene={scene}
              onChange={next => {
                // Comes before setScene, so the sections mounted under the new key find the new
                // accounts from their first render.
                play(next);
                setScene(next);
              }}
            />
            <Prompts />
            <Fragment key={JSON.stringify(scene)}>
              <Tiles />
              <StatusItems />
              <KitPieces />
            </Fragment>
          </ScreenScrollView>
        </Container>
      </ScreenBackground>
      <PromptHost />
      <KitHosts />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
});
