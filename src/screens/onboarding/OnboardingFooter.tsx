import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { WhiteSafeArea } from '../../components/containers';
import { Dots } from '../../components/floating';
import { titleizeAll } from '../../components/values';
import { appMessages } from '../../i18n/messages/appMessages';
import { ContinueButton } from './ContinueButton';
import { stepColumn } from './steps/StepPage';

interface Props {
  /** One dot for each. */
  routeLength: number;
  currentRouteIndex: number;
  continueDisabled: boolean;
  shouldHideContinueButton?: boolean;
  onContinue: () => void;
}

/** What stands under every question but the last. */
export function OnboardingFooter({
  routeLength,
  currentRouteIndex,
  continueDisabled,
  shouldHideContinueButton = false,
  onContinue,
}: Props) {
  const { formatMessage } = useIntl();
  return (
    <WhiteSafeArea edges={['left', 'right', 'bottom']}>
      <View style={styles.footer}>
        {shouldHideContinueButton ? null : (
          <ContinueButton
            text={titleizeAll(formatMessage(appMessages.continue))}
            disabled={continueDisabled}
            onPress={onContinue}
          />
        )}
        <View style={styles.dots}>
          <Dots orange size={routeLength} offset={currentRouteIndex} />
        </View>
      </View>
    </WhiteSafeArea>
  );
}

const styles = StyleSheet.create({
  footer: { ...stepColumn, maxWidth: 540, paddingHorizontal: 30, paddingTop: 12 },
  dots: { height: 40, justifyContent: 'center' },
});
