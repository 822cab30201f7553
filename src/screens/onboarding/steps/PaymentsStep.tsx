import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Image, StyleSheet, View } from 'react-native';
import paymentMethods from '../../../assets/payments/payment_methods.png';
import { RoundedButton } from '../../../components/buttons';
import { Spacer } from '../../../components/containers';
import { OnboardingLargeSecondaryText, OnboardingTitle, Text } from '../../../components/text';
import { Colors } from '../../../components/theme';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { trackPaymentsCtaEvent } from '../../../payments/accounts/paymentsEvents';
import { openLandingPage } from '../../../payments/accounts/providerPages';
import { setPaymentsRemindMeLater } from '../../../platform/keyValue';
import { StepPage } from './StepPage';
import type { StepProps } from './stepProps';

const feature = 'front-load-payments-onboarding';

const trackPress = (ctaValue: string) =>
  trackPaymentsCtaEvent({ feature, action: 'click', ctaValue, ctaType: 'button' });

/** Invites to set up online payments, or to be reminded of them. */
export function PaymentsStep({ onContinue }: Pick<StepProps, 'onContinue'>) {
  const { formatMessage } = useIntl();
  useEffect(() => {
    void trackEvent({
      name: 'payments-screen',
      meta: { feature, screenAction: 'shown', screen: 'PaymentsOnboardingScreen' },
    });
  }, []);

  const remindLater = () => {
    trackPress('Remind Me Later');
    setPaymentsRemindMeLater();
    onContinue();
  };
  const setUp = async () => {
    trackPress('Next');
    await openLandingPage();
    onContinue();
  };

  return (
    <StepPage
      accessibilityLabel="Payment Screen"
      footer={
        <>
          <RoundedButton accessibilityLabel="Remind Me Later" onPress={remindLater}>
            <Text style={styles.remind}>
              {formatMessage(onboardingMessages.paymentsOnboardingRemindMeLater)}
            </Text>
          </RoundedButton>
          <RoundedButton
            accessibilityLabel="Set Up Online Payments"
            color={Colors.fm_orange}
            style={styles.setUpButton}
            onPress={() => void setUp()}
          >
            <Text style={styles.setUp}>
              {formatMessage(onboardingMessages.setUpOnlinePayments)}
            </Text>
          </RoundedButton>
        </>
      }
    >
      <OnboardingTitle role="heading">
        {formatMessage(onboardingMessages.paymentsPrompt)}
      </OnboardingTitle>
      <Spacer />
      <OnboardingLargeSecondaryText>
        {formatMessage(onboardingMessages.paymentsMessage)}
      </OnboardingLargeSecondaryText>
      <View style={styles.picture}>
        <Image source={paymentMethods} resizeMode="contain" style={styles.whole} />
      </View>
    </StepPage>
  );
}

const styles = StyleSheet.create({
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 24 },
  whole: { maxWidth: '100%' },
  remind: { fontWeight: '500' },
  setUpButton: { backgroundColor: Colors.fm_orange },
  setUp: { color: '#ffffff', fontWeight: '700' },
});
