import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  OnboardingV2Background,
  Spacer,
  StatusBar,
  WhiteScreenBackground,
} from '../../../components/containers';
import { OnboardingLargeSecondaryText, OnboardingLargeText } from '../../../components/text';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import { Confetti } from '../Confetti';
import { OnboardingButton } from '../OnboardingButton';
import { stepColumn } from './StepPage';
import type { StepProps } from './stepProps';

export function CompleteScreen({ onFinished }: Pick<StepProps, 'onFinished'>) {
  const { formatMessage } = useIntl();
  useEffect(() => void trackEvent({ name: 'onboarding-v2-finish' }), []);
  return (
    <WhiteScreenBackground edges={['left', 'right', 'bottom']} testID="Completed screen">
      <StatusBar barStyle="dark-content" backgroundColor="#ffffff" />
      <OnboardingV2Background style={styles.page}>
        <View style={styles.column}>
          <View style={styles.texts}>
            <OnboardingLargeText bold role="heading">
              {`${formatMessage(onboardingMessages.completedTitle)} 🎉`}
            </OnboardingLargeText>
            <Spacer />
            <OnboardingLargeSecondaryText>
              {formatMessage(onboardingMessages.completedSubtitle)}
            </OnboardingLargeSecondaryText>
          </View>
          <OnboardingButton
            isPrimary
            message={formatMessage(onboardingMessages.createNewInvoice)}
            accessibilityLabel="Create New Invoice Button"
            action={() => onFinished('invoice')}
          />
        </View>
      </OnboardingV2Background>
      <Confetti />
    </WhiteScreenBackground>
  );
}

const styles = StyleSheet.create({
  page: { borderWidth: 0, paddingBottom: 24 },
  column: { ...stepColumn, flex: 1 },
  texts: { flex: 1 },
});
