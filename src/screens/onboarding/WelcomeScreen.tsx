import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Image, Linking, StyleSheet, useWindowDimensions, View } from 'react-native';
import logo from '../../assets/app/icon.png';
import { alertError } from '../../components/alerts';
import { RoundedButton } from '../../components/buttons';
import {
  OnboardingV2Background,
  StatusBar,
  WhiteScreenBackground,
} from '../../components/containers';
import { InverseText, LinkText, OnboardingText, SecondaryText, Text } from '../../components/text';
import { Colors } from '../../components/theme';
import { titleizeAll } from '../../components/values';
import { Env } from '../../config/env';
import { trackEvent } from '../../diagnostics/trackEvent';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { paywallMessages } from '../../i18n/messages/paywallMessages';
import { settingsMessages } from '../../i18n/messages/settingsMessages';
import type { ScreenProps } from '../../navigation/routes';
import { confirmLosingEdits } from '../auth/confirmLosingEdits';
import { authStore } from '../../stores/authStore';

const MAX_COLUMN = 480;

/** What somebody new sees first. */
export function WelcomeScreen({ navigation }: ScreenProps<'WelcomeV2'>) {
  const intl = useIntl();
  const column = Math.min(useWindowDimensions().width, MAX_COLUMN);
  const button = { width: column * 0.8 };

  useEffect(() => void trackEvent({ name: 'onboarding-v2-welcome' }), []);

  const signUp = async () => {
    try {
      const mayForgetEdits = () => confirmLosingEdits(settingsMessages.signUp, intl);
      if (!(await authStore.createGuestAccount(mayForgetEdits))) return;
      navigation.navigate('WelcomeSignUpV2');
    } catch (error) {
      alertError(error, intl);
    }
  };
  const open = (page: string) => () => void Linking.openURL(`${Env.FM_PROD_URL}/${page}`);

  return (
    <WhiteScreenBackground
      edges={['left', 'right', 'bottom']}
      accessibilityLabel="Welcome Screen"
      testID="Welcome Screen"
    >
      <StatusBar barStyle="dark-content" backgroundColor="#ffffff" />
      <OnboardingV2Background style={styles.page}>
        <View style={styles.middle}>
          <Image
            source={logo}
            accessible={false}
            resizeMode="contain"
            style={{ width: column * 0.65, height: (column * 0.65) / 2.6 }}
          />
          <OnboardingText style={styles.centred}>
            {intl.formatMessage(onboardingMessages.taglineV2)}
          </OnboardingText>
          <RoundedButton
            accessibilityLabel="Sign Up"
            color={Colors.fm_orange}
            style={[button, { backgroundColor: Colors.fm_orange }]}
            onPress={() => void signUp()}
          >
            <InverseText style={styles.bold}>
              {titleizeAll(intl.formatMessage(settingsMessages.signUp))}
            </InverseText>
          </RoundedButton>
          <RoundedButton
            accessibilityLabel="Login"
            style={button}
            onPress={() => navigation.navigate('WelcomeLoginV2')}
          >
            <Text>{titleizeAll(intl.formatMessage(onboardingMessages.loginSpaced))}</Text>
          </RoundedButton>
        </View>
        <SecondaryText style={[styles.small, styles.centred]}>
          {`${intl.formatMessage(onboardingMessages.agreeingTo)} `}
          <LinkText role="link" style={styles.small} onPress={open('terms')}>
            {intl.formatMessage(paywallMessages.termsOfUse)}
          </LinkText>
          {' & '}
          <LinkText role="link" style={styles.small} onPress={open('privacy')}>
            {intl.formatMessage(paywallMessages.privacyPolicy)}
          </LinkText>
          .
        </SecondaryText>
      </OnboardingV2Background>
    </WhiteScreenBackground>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 0, paddingBottom: 24 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  centred: { textAlign: 'center' },
  bold: { fontWeight: '700' },
  small: { fontSize: 11, lineHeight: 16 },
});
