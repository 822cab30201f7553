import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { textOf } from '../text/baseText';

export interface BadgeProps {
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  testID?: string;
}

const BadgeLabel = textOf(() => ({
  color: '#ffffff',
  fontSize: 11,
  lineHeight: 14,
  fontWeight: '700',
}));

export const BadgeWithChildren = ({ style, ...props }: BadgeProps & { children?: ReactNode }) => (
  <View {...props} style={[styles.pill, style]} />
);

export const Badge = ({ value = 1, ...props }: BadgeProps & { value?: number | string }) => (
  <BadgeWithChildren {...props}>
    <BadgeLabel>{value}</BadgeLabel>
  </BadgeWithChildren>
);

export const ReminderBadge = ({
  value = '!',
  style,
  ...props
}: BadgeProps & { value?: number | string }) => (
  <View {...props} style={[styles.circle, style]}>
    <BadgeLabel>{value}</BadgeLabel>
  </View>
);

const framed = {
  borderWidth: 1,
  borderColor: '#ffffff',
  alignItems: 'center',
  justifyContent: 'center',
} as const;

const styles = StyleSheet.create({
  pill: {
    ...framed,
    borderRadius: 20,
    paddingVertical: 1,
    paddingHorizontal: 6,
    backgroundColor: '#d60103',
  },
  circle: {
    ...framed,
    width: 18,
    height: 18,
    borderRadius: 18,
    marginRight: 6,
    backgroundColor: '#fd8a07',
  },
});
