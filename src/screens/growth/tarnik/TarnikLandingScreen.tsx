import { useNavigation } from '@react-navigation/native';
import { useIntl } from 'react-intl';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import illustration from '../../../assets/growth/tarnik_landing.png';
import logo from '../../../assets/growth/fennimar_tarnik_logo.png';
import { handleTarnikErrorAlerts } from '../../../backend/tarnikErrors';
import { FilledButton } from '../../../components/buttons';
import { ScreenSafeBackground } from '../../../components/containers';
import { ExtraBoldText, InverseText, Text } from '../../../components/text';
import { trackButtonTap } from '../../../diagnostics/trackEvent';
import { TarnikBusy } from './TarnikBusy';
import { useGetTarnikEligibilityQuery } from './tarnikEligibility';
import { tarnikHeader } from './tarnikHeader';
import { TarnikWebView } from './TarnikWebView';
import { useTarnikAccess } from './useTarnikAccess';

export const tarnikLandingScreenNavigationOptions = tarnikHeader('Tarnik landing back');

export const TarnikLandingCTA = ({ onPress }: { onPress: () => void }) => (
  <FilledButton onPress={onPress} style={styles.launch}>
    <InverseText>Launch Tarnik</InverseText>
  </FilledButton>
);

/** Tells of the rewards programme, and asks the backend for it only when the user wants it. */
export function TarnikLandingScreen() {
  const intl = useIntl();
  const navigation = useNavigation();
  const hasAccess = useTarnikAccess();
  const { data, isLoading, refetch } = useGetTarnikEligibilityQuery({ enabled: false });

  const launch = async () => {
    void trackButtonTap({ feature: 'tarnik-landing-screen', action: 'Launch Tarnik' });
    const { error } = await refetch();
    // The alert leads back to the settings, which would end whatever the user has gone on to.
    if (error && navigation.isFocused()) handleTarnikErrorAlerts(error, intl);
  };

  if (!hasAccess) return null;
  return (
    <ScreenSafeBackground>
      {data?.url ? (
        <TarnikWebView url={data.url} script={data.script} />
      ) : (
        <>
          <ScrollView style={styles.page} contentContainerStyle={styles.content}>
            <View style={styles.words}>
              <Image
                source={logo}
                accessibilityLabel="Fennimar + Tarnik"
                resizeMode="contain"
                style={styles.logo}
              />
              <ExtraBoldText role="heading" style={styles.heading}>
                Earn cash back and learn to grow your business
              </ExtraBoldText>
              <Text style={styles.line}>
                Get cash back from suppliers like Home Depot with Velmora Tarnik!
              </Text>
            </View>
            <Image source={illustration} resizeMode="contain" style={styles.illustration} />
          </ScrollView>
          <TarnikLandingCTA onPress={() => void launch()} />
          {isLoading ? <TarnikBusy testID="tarnikLandingScreenIndicator" /> : null}
        </>
      )}
    </ScreenSafeBackground>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#ffffff' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-between' },
  words: { width: '80%', maxWidth: 300, marginTop: 50, alignItems: 'center' },
  logo: { width: 314, height: 34, maxWidth: '100%' },
  heading: { fontSize: 24, textAlign: 'center', marginVertical: 20 },
  line: { fontSize: 18, lineHeight: 24, textAlign: 'center', maxWidth: '80%' },
  // On a tablet the picture's full width would push the words off the screen.
  illustration: { width: '100%', maxWidth: 560, height: 'auto', aspectRatio: 1.22 },
  launch: { marginHorizontal: 15, marginVertical: 10 },
});
