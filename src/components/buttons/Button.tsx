import { StyleSheet, View } from 'react-native';
import { Touchable, type TouchableProps } from './Touchable';

export interface ButtonProps extends TouchableProps {
  /** Grows to fill its row. */
  flex?: boolean;
  /** Looks as usual, but a press does nothing. */
  inactive?: boolean;
  /** Without padding around the content. */
  compact?: boolean;
}

/** The base of every button. `style` dresses the inner row, not what takes the press. */
export function Button({
  flex,
  inactive,
  compact,
  style,
  onPress,
  children,
  ...touchable
}: ButtonProps) {
  return (
    <Touchable
      hitSlop={4}
      {...touchable}
      aria-disabled={inactive || touchable.disabled || undefined}
      onPress={inactive ? undefined : onPress}
      style={flex && styles.grows}
    >
      <View style={[styles.row, !compact && styles.padded, style]}>{children}</View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  grows: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  padded: { padding: 8 },
});
