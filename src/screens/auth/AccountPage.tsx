/*
 * Gives the account forms their common frame, a header above a scrolling white column, and the
 * button to submit them. Neither component keeps state: texts, handlers and readiness come from
 * the calling screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RoundedButton } from '../../components/buttons';
import { ScreenScrollView, StatusBar, WhiteSafeArea } from '../../components/containers';
import { InverseText } from '../../components/text';
import { AppTheme, Colors } from '../../components/theme';
import { OnboardingHeader } from '../onboarding/OnboardingHeader';

type Props = {
  /**
   * Never displayed by the page itself: it is both the accessibility label and the testID, while
   * `title` goes to the header.
   */
  label: string;
  title: string;
  onBack: () => void;
  /** The arrow unless given. */
  backIcon?: ReactNode;
  children: ReactNode;
};

/** The white page of the login, sign-up and reset forms. */
export const AccountPage = ({ label, title, onBack, backIcon, children }: Props) => (
  <WhiteSafeArea
    edges={['left', 'right', 'bottom']}
    style={styles.fill}
    accessibilityLabel={label}
    testID={label}
  >
    <StatusBar barStyle="light-content" backgroundColor={AppTheme.colorPrimary} />
    <OnboardingHeader withContainer title={title} onBack={onBack} backButtonIcon={backIcon} />
    <ScreenScrollView style={styles.white} contentContainerStyle={styles.content}>
      <View style={styles.column}>{children}</View>
    </ScreenScrollView>
  </WhiteSafeArea>
);

/**
 * isReady changes the colour and doesn't block onPress, so the handler has to check the form
 * itself before it submits.
 */
type ButtonProps = { label: string; text: string; isReady: boolean; onPress: () => void };

/** Grey while something is missing, but always pressable: pressing shows what. */
export const AccountButton = ({ label, text, isReady, onPress }: ButtonProps) => {
  const color = isReady ? Colors.fm_orange : Colors.slate._400;
  return (
    <RoundedButton
      accessibilityLabel={label}
      testID={label}
      color={color}
      style={{ backgroundColor: color }}
      onPress={onPress}
    >
      <InverseText style={styles.buttonText}>{text}</InverseText>
    </RoundedButton>
  );
};

/**
 * The column takes the width between the paddings up to 480: on a screen 400 wide that is 400 - 2
 * × 30 = 340, on one 800 wide it stops at 480 and is centred.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  white: { backgroundColor: '#ffffff' },
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 30, paddingVertical: 24 },
  column: { width: '100%', maxWidth: 480, gap: 20 },
  buttonText: { fontWeight: '700' },
});
