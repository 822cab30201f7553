import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import logo from '../../../assets/growth/tarnik_logo.png';
import { Button } from '../../../components/buttons';
import { Icon } from '../../../components/icons';
import { Section } from '../../../components/rows';
import { Text } from '../../../components/text';
import { useFlags } from '../../../diagnostics/flags';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { navigate } from '../../../navigation/navigationService';
import {
  getTarnikRewardsBannerClosed,
  setTarnikRewardsBannerClosed,
} from '../../../platform/keyValue';
import { getOS } from '../../../platform/platformHelpers';
import { isInUnitedStates } from './isInUnitedStates';

const tell = (meta: { action: string; status?: string }) =>
  void trackEvent({ name: 'banner', meta: { type: 'tarnik', ...meta, platform: getOS() } });

/** Shown to users in the United States until they close it. */
function useBannerVisibility() {
  const { enabled } = useFlags(['tarnik']).tarnik;
  const [isVisible, setVisible] = useState(false);
  useEffect(() => {
    let isLatest = true;
    const decide = async () => {
      const isClosed = Boolean(await getTarnikRewardsBannerClosed());
      if (isLatest) setVisible(!isClosed && enabled && isInUnitedStates());
    };
    void decide();
    return () => {
      isLatest = false;
    };
  }, [enabled]);
  return [isVisible, setVisible] as const;
}

export function TarnikRewardsBanner() {
  const [isVisible, setVisible] = useBannerVisibility();
  if (!isVisible) return null;
  const dismiss = () => {
    setTarnikRewardsBannerClosed().catch(() => undefined);
    tell({ action: 'dismissed' });
    setVisible(false);
  };
  return (
    <Section testID="TarnikRewardsBanner" style={styles.card}>
      <View style={styles.top}>
        <Image
          source={logo}
          accessibilityLabel="Velmora Tarnik"
          resizeMode="contain"
          style={styles.logo}
        />
        <Icon
          name="close"
          size={12}
          color={slate}
          testID="tarnik-rewards-banner-close-icon"
          accessibilityLabel="Close"
          onPress={dismiss}
          style={styles.close}
        />
      </View>
      <Text style={styles.text}>Earn cash back and learn to grow your business</Text>
      <TarnikRewardsBannerCTA />
    </Section>
  );
}

function TarnikRewardsBannerCTA() {
  useEffect(() => tell({ action: 'viewed' }), []);
  const text = 'Get Started';
  return (
    <Button
      onPress={() => {
        tell({ action: 'CTA pressed', status: text });
        navigate('TarnikWebviewScreen');
      }}
      style={styles.button}
    >
      <Text style={styles.buttonText}>{text}</Text>
    </Button>
  );
}

const slate = '#64748b';

const styles = StyleSheet.create({
  card: { paddingHorizontal: 15, paddingVertical: 23 },
  top: { flexDirection: 'row', justifyContent: 'center' },
  logo: { width: 289, height: 20, maxWidth: '85%' },
  close: { position: 'absolute', top: -10, right: 0, padding: 5 },
  text: { color: slate, lineHeight: 20, marginVertical: 15 },
  button: { borderWidth: 1, borderColor: '#d1d5db', borderRadius: 6 },
  buttonText: { fontWeight: '500', color: '#374151', padding: 2 },
});
