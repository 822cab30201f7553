import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlatformValue } from '../../platform/platformHelpers';
import { Text } from '../text/texts';
import { styled } from '../theme/styled';

interface NavBarProps {
  left?: ReactNode;
  title?: ReactNode;
  right?: ReactNode;
  backgroundColor?: string;
  /** Takes its place in the layout instead of lying over the content. */
  inline?: boolean;
}

export const NavBar = ({
  left,
  title,
  right,
  backgroundColor = 'transparent',
  inline,
}: NavBarProps) => (
  <View style={[styles.bar, !inline && styles.floating, { backgroundColor }]}>
    {left}
    {title}
    {right}
  </View>
);

export const Title = styled(Text, theme => ({ fontSize: theme.text.size.extraLarge }));

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: PlatformValue(64, 54),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  floating: { position: 'absolute', top: 0, left: 0, zIndex: 1 },
});
