import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { appMessages } from '../../i18n/messages';
import { CenteredContainer, ScreenBackground } from '../containers';
import { type GlyphName, Icon } from '../icons/Icon';
import { LargeText, Text } from '../text/texts';
import { useTheme } from '../theme/theme';

interface EmptyListContentProps {
  accessibilityLabel?: string;
  emptyListString: string;
  iconName: GlyphName;
  isSyncing?: boolean;
  children?: ReactNode;
}

/** Stands in for a list without rows. */
export function EmptyListContent({
  accessibilityLabel,
  emptyListString,
  iconName,
  isSyncing,
  children,
}: EmptyListContentProps) {
  const intl = useIntl();
  return (
    <ScreenBackground
      // On iPhones nothing inside an accessible view can be reached.
      accessible={!children}
      accessibilityLabel={accessibilityLabel}
      testID={accessibilityLabel}
    >
      <CenteredContainer>
        <Icon name={iconName} type="placeholder" size={iconName === 'search' ? 32 : 96} />
        <Text style={styles.message}>
          {isSyncing ? intl.formatMessage(appMessages.syncing) : emptyListString}
        </Text>
        {children}
      </CenteredContainer>
    </ScreenBackground>
  );
}

interface InvitingContentProps {
  accessibilityLabel?: string;
  heading: string;
  subheading?: string;
  iconName: GlyphName;
  /** The icon's size as a fraction of the window's height. */
  iconScale?: number;
  children?: ReactNode;
}

function Invitation({ heading, subheading, iconName, iconScale = 0.17 }: InvitingContentProps) {
  const { height } = useWindowDimensions();
  return (
    <>
      <Icon name={iconName} type="link" size={height * iconScale} />
      <LargeText bold style={styles.heading}>
        {heading}
      </LargeText>
      {subheading ? <Text style={styles.subheading}>{subheading}</Text> : null}
    </>
  );
}

export function ExpenseEmptyListContent(props: InvitingContentProps) {
  const { background } = useTheme();
  return (
    <View
      // On iPhones nothing inside an accessible view can be reached.
      accessible={!props.children}
      accessibilityLabel={props.accessibilityLabel}
      testID={props.accessibilityLabel}
      style={[styles.block, { backgroundColor: background.screen }]}
    >
      <Invitation {...props} />
      {props.children}
    </View>
  );
}

export const AlternateEmptyListContent = (props: InvitingContentProps) => (
  <ScreenBackground
    accessible
    accessibilityLabel={props.accessibilityLabel}
    testID={props.accessibilityLabel}
  >
    <CenteredContainer style={styles.sides}>
      <Invitation {...props} />
      {props.children}
    </CenteredContainer>
  </ScreenBackground>
);

const styles = StyleSheet.create({
  message: { textAlign: 'center', marginHorizontal: 16, marginTop: 16 },
  block: {
    marginVertical: 'auto',
    flexGrow: 0,
    marginHorizontal: 24,
    paddingVertical: 24,
    alignItems: 'center',
  },
  sides: { marginHorizontal: 24 },
  heading: { textAlign: 'center', marginTop: 25 },
  subheading: { textAlign: 'center', marginTop: 10, width: '85%' },
});
