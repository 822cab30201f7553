import type { ComponentRef, Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type GlyphName, NavigationIcon } from '../icons/Icon';
import { useTheme } from '../theme/theme';

interface FabButtonProps {
  ref?: Ref<ComponentRef<typeof View>>;
  small?: boolean;
  iconName: GlyphName;
  accessibilityLabel?: string;
  testID?: string;
  /** "absolute" places it at the bottom right of its parent. */
  position?: 'absolute';
  /** Whether the choices that it opens are there. */
  isExpanded?: boolean;
  onPress?: () => void;
}

export function FabButton({
  ref,
  small,
  iconName,
  accessibilityLabel,
  testID,
  position,
  isExpanded,
  onPress,
}: FabButtonProps) {
  const theme = useTheme();
  const ground = small ? theme.background.white : theme.colorPrimary;
  const pressedGround = small ? theme.background.overlay : theme.colorPrimaryDark;
  const look = (isPressed: boolean) => [
    styles.button,
    small && styles.small,
    !small && position === 'absolute' && styles.bottomRight,
    { backgroundColor: isPressed ? pressedGround : ground },
  ];
  const glyph = (
    <NavigationIcon name={iconName} size={small ? 21 : 24} type={small ? 'primary' : 'inverse'} />
  );
  // Inside a larger touch target it is only a picture of a button.
  if (!onPress) return <View style={look(false)}>{glyph}</View>;
  return (
    <Pressable
      ref={ref}
      role="button"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      aria-expanded={isExpanded}
      onPress={onPress}
      style={({ pressed }) => look(pressed)}
    >
      {glyph}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 56,
    height: 56,
    borderRadius: 28,
    margin: 8,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '1px 2px 6px rgba(0, 0, 0, 0.4)',
  },
  small: { width: 48, height: 48, borderRadius: 24 },
  bottomRight: { position: 'absolute', right: 13, bottom: 10 },
});
