import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from 'react-intl';
import { Touchable } from '../../components/buttons';
import { ArrowLeftIcon } from '../../components/icons';
import { NavBar } from '../../components/lists';
import { OnboardingText } from '../../components/text';
import { titleize } from '../../components/values';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { localeStore } from '../../i18n/localeStore';

interface OnboardingHeaderProps {
  title: string;
  testID?: string;
  skipText?: string;
  onBack?: () => void;
  onSkip?: () => void;
  isSkippable?: boolean;
  withContainer?: boolean;
  backButtonIcon?: ReactNode;
  hideBackButton?: boolean;
}

/** The bar over the pages on which an account is made or opened. */
export function OnboardingHeader({
  title,
  testID,
  skipText,
  onBack,
  onSkip,
  isSkippable,
  withContainer,
  backButtonIcon,
  hideBackButton,
}: OnboardingHeaderProps) {
  const intl = useIntl();
  const skip = () =>
    titleize(intl.formatMessage(onboardingMessages.skip).toLocaleLowerCase(localeStore.locale));
  const bar = (
    <NavBar
      inline
      left={
        hideBackButton ? (
          <View style={styles.side} />
        ) : (
          <Touchable
            accessibilityLabel="Back button"
            testID={testID}
            onPress={onBack}
            hitSlop={12}
            style={styles.side}
          >
            {backButtonIcon ?? <ArrowLeftIcon />}
          </Touchable>
        )
      }
      title={
        <OnboardingText role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </OnboardingText>
      }
      right={
        isSkippable ? (
          <Touchable onPress={onSkip} hitSlop={12}>
            <OnboardingText style={styles.text}>{skipText ?? skip()}</OnboardingText>
          </Touchable>
        ) : (
          <View style={styles.side} />
        )
      }
    />
  );
  return withContainer ? <View style={styles.container}>{bar}</View> : bar;
}

const text = { fontSize: 18, lineHeight: 28 };

const styles = StyleSheet.create({
  side: { minWidth: 24 },
  text,
  title: { ...text, lineHeight: 24, flexShrink: 1, paddingHorizontal: 8, textAlign: 'center' },
  container: {
    backgroundColor: '#ffffff',
    paddingHorizontal: 30,
    borderTopWidth: 1,
    borderColor: '#cbd5e1',
  },
});
